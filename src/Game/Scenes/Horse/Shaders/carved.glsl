// Painted things with a fine shape of their own: clothes, faces.
uniform sampler2D relief; // normal at rest, openness in alpha
uniform float gloss = 0.15;
uniform float shininess = 24.0;

void surface(inout Surface s)
{
    vec4 shape = texture(relief, uv);
    s.color = linear(texture(mainTexture, uv).rgb * color.rgb);
    s.normal = normalize(fromRest(shape.xyz * 2.0 - 1.0));
    s.occlusion = shape.a;
    s.gloss = gloss;
    s.shininess = shininess;
    s.rim = 0.08;
}
