#define UNLIT
#define THIN
// Straw and grass. Their light is painted on them as on everything else here.
uniform float thickness = 0.01;
uniform float shade = 0.45;

void surface(inout Surface s)
{
    vec3 light = paint.rgb * paint.rgb * 4.0;
#ifdef TAKES_SHADOWS
    light *= mix(shade, 1.0, sunReaches(1.0));
#endif
    s.color = develop(light);
    s.alpha = paint.a;
}
