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
    // The sky shines back from the darkest things too, or they would be holes in the picture.
    float up = 0.5 + 0.5 * s.normal.y;
    s.glow = skyLight * (s.occlusion * (0.008 + 0.05 * up * up) * max(1.0 - 14.0 * s.color.r, 0.0));
}
