#define UPRIGHT
#define FARTHEST_SIDE 1.0
// Spectators. Each cheers once the excitement passes the x of his normal, and jumps to a beat that its z gives.
uniform float excitement = 0.0;

void surface(inout Surface s)
{
    float cheers = step(normal.x, 0.02 + excitement * 0.85), beat = time * (4.0 + 3.0 * normal.z) + normal.z * 40.0;
    vec2 moved = vec2(0.0007 * sin(beat * 0.2), cheers * (0.5 + 0.012 * abs(sin(beat))));
    vec4 texel = texture(mainTexture, uv + moved);
    if (texel.a < 0.45 || fract((uv.y + moved.y) * 4.0) < 0.035) discard;
    s.color = seen(linear(texel.rgb * paint.rgb) * (skyLight * 0.75 + sunLight * 0.36) * lamplight(paint.a));
}
