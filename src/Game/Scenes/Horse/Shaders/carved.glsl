// Painted things with a fine shape of their own: clothes, faces.
uniform sampler2D relief; // normal at rest, openness in alpha
uniform float gloss = 0.15;
uniform float shininess = 24.0;
uniform float flesh = 0.0; // 1 for skin

void surface(inout Surface s)
{
    vec4 shape = texture(relief, uv);
    s.color = linear(texture(mainTexture, uv).rgb * color.rgb);
    s.normal = normalize(fromRest(shape.xyz * 2.0 - 1.0));
    s.occlusion = shape.a;
    s.gloss = gloss;
    s.shininess = shininess;
    s.rim = 0.08;

    // Light goes a little way through skin and comes out red where the shade begins.
    float facing = dot(s.normal, sunDirection);
    s.glow = flesh * s.occlusion * s.color * sunLight * vec3(0.42, 0.20, 0.14) * max(0.45 - abs(facing - 0.05), 0.0);
}
