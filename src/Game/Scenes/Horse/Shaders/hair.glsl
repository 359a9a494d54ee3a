#define SWAYS
// Cards of strands: what lies between the strands is cut out.
void surface(inout Surface s)
{
    vec4 strands = texture(mainTexture, uv);
    if (strands.a < 0.4) discard;
    s.color = linear(strands.rgb * color.rgb * (0.86 + 0.28 * paint.b));
    if (isInside()) s.normal = -s.normal;
    s.occlusion = paint.r * (0.45 + 0.55 * uv.y);
    s.gloss = 0.45;
    s.shininess = 18.0;
    s.rim = 0.25;
}
