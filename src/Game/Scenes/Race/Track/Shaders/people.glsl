#define UPRIGHT
#define FARTHEST_SIDE 1.0
// Spectators. Each cheers once the excitement passes the x of his normal, and jumps to a beat that its z gives.
// Its y tells whether he stands under the open sky: in the rain he then wears a coat. The picture has four bands: at rest, cheering, and both in the rain.
uniform float excitement = 0.0;
uniform float rain = 0.0;

void surface(inout Surface s)
{
    float cheers = step(normal.x, 0.02 + excitement * 0.85), beat = time * (4.0 + 3.0 * normal.z) + normal.z * 40.0;
    vec2 moved = vec2(0.0007 * sin(beat * 0.2), cheers * (0.25 + 0.006 * abs(sin(beat))) + 0.5 * step(0.5, rain * normal.y));
    vec4 texel = texture(mainTexture, uv + moved);
    if (texel.a < 0.45 || fract((uv.y + moved.y) * 8.0) < 0.035) discard;
    texel.rgb = mix(texel.rgb, vec3(0.16, 0.18, 0.22), 0.45 * rain * (1.0 - normal.y));
    s.color = seen(linear(texel.rgb * paint.rgb) * (skyLight * 0.75 + sunLight * 0.36) * lamplight(paint.a));
}
