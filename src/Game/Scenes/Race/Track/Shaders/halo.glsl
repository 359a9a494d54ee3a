#define UPRIGHT
#define FARTHEST_SIDE 32.0
#define FOG_SHARE 0.0
// The glow around a lamp; "uv" runs from -1 to 1.
void surface(inout Surface s)
{
    float near = max(1.0 - length(uv), 0.0);
    s.glow = paint.rgb * near * near * (0.4 + 2.6 * near * paint.r);
    s.alpha = 0.0;
}
