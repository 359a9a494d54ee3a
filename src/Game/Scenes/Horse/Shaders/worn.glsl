// Cloth and leather laid on the horse; the corners' red says how open they lie.
uniform float gloss = 0.1;

void surface(inout Surface s)
{
    s.color = linear(texture(mainTexture, uv).rgb * color.rgb);
    s.occlusion = paint.r;
    s.gloss = gloss;
    s.shininess = 30.0;
    if (isInside()) s.normal = -s.normal;
}
