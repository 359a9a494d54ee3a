#define UNLIT
#define UPRIGHT
#define FARTHEST_SIDE 32.0
// Trees whose light and shade are painted; the weather only dims and tints them. Alpha of "paint": how much lamplight reaches them at night.
void surface(inout Surface s)
{
    vec4 texel = texture(mainTexture, uv);
    if (texel.a < 0.45) discard;
    s.color = develop(linear(texel.rgb * paint.rgb) * (skyLight * 0.8 + sunLight * 0.45) * lamplight(paint.a));
}
