#define SIMPLE
// Things far away, in a picture that holds their colours with the shade of their folds.
void surface(inout Surface s)
{
    vec4 texel = texture(mainTexture, uv);
#ifdef CARD
    if (texel.a < 0.4) discard;
    if (isInside()) s.normal = -s.normal;
#endif
    s.color = linear(texel.rgb);
    s.occlusion = paint.r;
    s.gloss = 0.5;
}
