// A swallow-tailed flag with a pale hoist, which waves within its rectangle.
void surface(inout Surface s)
{
    float wave = uv.x * 7.0 - time * 5.0 + place.z * 0.1;
    float down = (uv.y - uv.x * (0.13 + 0.08 * sin(wave))) / 0.78;
    float fromMiddle = abs(down - 0.5);
    if (fromMiddle > 0.5 - 0.12 * uv.x || uv.x > 0.72 + fromMiddle * 0.75) discard;
    vec3 cloth = uv.x < 0.2 ? vec3(0.8) : paint.rgb;
    s.color = seen(linear(cloth * (0.9 + 0.12 * cos(wave))) * (skyLight + sunLight * 0.35) * lamplight(paint.a));
}
