#define SIMPLE
// Large plain things without any shine: grass, walls, hedges.
void surface(inout Surface s)
{
    vec4 texel = texture(mainTexture, uv) * color;
    s.color = linear(texel.rgb * paint.rgb);
    s.alpha = texel.a * paint.a;
    if (isInside()) s.normal = -s.normal;
}
