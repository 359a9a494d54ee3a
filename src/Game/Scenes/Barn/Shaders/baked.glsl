#define UNLIT
// Things whose light is painted on their corners: the square root of a quarter of it. Only the sun's shadows are live.
uniform float shade = 0.45;

void surface(inout Surface s)
{
    vec4 texel = texture(mainTexture, uv);
    vec3 light = paint.rgb * paint.rgb * 4.0;
#ifdef TAKES_SHADOWS
    light *= mix(shade, 1.0, sunReaches(1.0));
#endif
    s.color = develop(linear(texel.rgb) * light);
    s.alpha = texel.a * paint.a * color.a;
}
