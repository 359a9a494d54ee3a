#define UNLIT
// Shown in its own colours whatever the light.
void surface(inout Surface s)
{
    vec4 texel = texture(mainTexture, uv) * color * paint;
    s.color = texel.rgb;
    s.alpha = texel.a;
}
