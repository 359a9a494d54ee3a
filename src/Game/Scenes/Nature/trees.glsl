#define UNLIT
#define UPRIGHT
#define FARTHEST_SIDE 32.0
// Trees whose light and shade are painted; the weather only dims and tints them. The alpha of "paint" is how much
// lamplight reaches them at night; the less, the more they belong to the hazy background.
void surface(inout Surface s)
{
    vec4 texel = texture(mainTexture, uv);
    if (texel.a < 0.45) discard;
    s.color = develop(linear(texel.rgb * paint.rgb) * (skyLight * 0.8 + sunLight * 0.45) * lamplight(paint.a));
    s.color = throughHaze(s.color, 1.0 - paint.a);
}
