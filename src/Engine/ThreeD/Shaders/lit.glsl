// Plain painted things. "paint" is the colour of the corners.
uniform float gloss = 0.1;
uniform float shininess = 24.0;

void surface(inout Surface s)
{
    vec4 texel = texture(mainTexture, uv) * color;
    s.color = linear(texel.rgb * paint.rgb);
    s.alpha = texel.a * paint.a;
    s.gloss = gloss;
    s.shininess = shininess;
    if (isInside()) s.normal = -s.normal;
}
