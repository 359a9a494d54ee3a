#define UNLIT
#define FOG_SHARE 0.0
// Light that hangs in the air. A camera that comes near, or stands in it, looks through.
void surface(inout Surface s)
{
    s.glow = paint.rgb * paint.a * texture(mainTexture, uv).a * smoothstep(9.0, 19.0, distance(eye, place));
    s.alpha = 0.0;
}
