// Smooths the steps along edges of a finished picture: where the light changes much from corner to corner of a pixel,
// its colour is mixed from places along the edge, never from across it.
uniform sampler2D picture;
out vec4 color;

const float LEAST_CONTRAST = 0.05, LEAST_SHARE = 0.125, LONGEST_REACH = 4.0;

float light(vec3 c) { return dot(c, vec3(0.3, 0.59, 0.11)); }

float lightAt(int x, int y) { return light(texelFetch(picture, ivec2(x, y), 0).rgb); }

vec3 pairAt(vec2 uv, vec2 away) { return 0.5 * (texture(picture, uv - away).rgb + texture(picture, uv + away).rgb); }

void main()
{
    ivec2 size = textureSize(picture, 0), here = ivec2(gl_FragCoord.xy);
    ivec2 low = max(here - 1, 0), high = min(here + 1, size - 1);
    vec4 middle = texelFetch(picture, here, 0);
    float m = light(middle.rgb), a = lightAt(low.x, low.y), b = lightAt(high.x, low.y), c = lightAt(low.x, high.y), d = lightAt(high.x, high.y);
    float darkest = min(m, min(min(a, b), min(c, d))), brightest = max(m, max(max(a, b), max(c, d)));

    vec2 edge = vec2(c + d - a - b, a + c - b - d);
    edge /= min(abs(edge.x), abs(edge.y)) + 0.03 * (a + b + c + d) + 0.01;
    edge = clamp(edge, -2.0 * LONGEST_REACH, 2.0 * LONGEST_REACH) / vec2(size);
    vec2 uv = gl_FragCoord.xy / vec2(size);
    vec3 near = pairAt(uv, edge / 6.0), wide = 0.5 * (near + pairAt(uv, edge / 2.0));

    // A light that none of the corners has comes from beyond the end of the edge.
    float w = light(wide);
    vec3 smoothed = w < darkest || w > brightest ? near : wide;
    color = vec4(brightest - darkest < max(LEAST_CONTRAST, brightest * LEAST_SHARE) ? middle.rgb : smoothed, middle.a);
}
