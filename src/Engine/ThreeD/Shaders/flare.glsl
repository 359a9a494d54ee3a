#define UNLIT
#define FOG_SHARE 0.0
// Adds its light to what lies behind instead of covering it.
void surface(inout Surface s)
{
    vec4 texel = texture(mainTexture, uv);
    s.glow = paint.rgb * paint.a * texel.a;
    s.alpha = 0.0;
}
