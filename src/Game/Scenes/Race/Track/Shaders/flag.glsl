// A flag with a pale chevron, which waves within its rectangle.
void surface(inout Surface s)
{
    float wave = uv.x * 7.0 - time * 5.0 + place.z * 0.1;
    float down = (uv.y - uv.x * (0.13 + 0.08 * sin(wave))) / 0.78;
    if (down < 0.0 || down > 1.0) discard;
    vec3 cloth = abs(uv.x - 0.6 + abs(down - 0.5) * 0.7) < 0.11 ? vec3(0.85) : paint.rgb;
    s.color = seen(linear(cloth * (0.9 + 0.12 * cos(wave))) * (skyLight + sunLight * 0.35) * lamplight(paint.a));
}
