#define SWAYS
// Cards of strands: what lies between the strands is cut out, and light runs across them as it does on a cylinder.
uniform float reach = 1.0; // share of its full length that has grown

void surface(inout Surface s)
{
    float along = uv.y / reach;
    vec4 strands = texture(mainTexture, vec2(uv.x, along));
    if (strands.a < 0.4 || along > 1.0) discard;
    float pale = smoothstep(0.45, 0.8, color.r);
    vec3 dye = mix(color.rgb * vec3(1.04, 1.0, 0.95), vec3(0.87, 0.81, 0.70), 0.7 * pale); // thin pale hair is lighter than the skin under it
    float free = smoothstep(0.0, 0.22, along); // roots grow side by side: only further down a card shows its own shade
    float tone = mix(0.76, strands.r * (0.86 + 0.28 * paint.b), 0.35 + 0.65 * free) * (0.66 + 0.28 * pale);
    // Light shines through pale hair: what lies deeper is golden, where dark hair only gets darker.
    s.color = linear(dye * tone) * mix(vec3(1.0), vec3(1.22, 1.02, 0.74), pale * clamp(1.8 * (0.85 - tone), 0.0, 1.0));
    s.occlusion = mix(paint.r * (0.45 + 0.55 * along), 1.0, 0.15 + 0.35 * pale);
    s.rim = 0.1;

    // A card of the far side, seen past the edge of the mane, is lit like that edge. Turned right round it would be a dark line.
    vec3 towardsEye = normalize(eye - place);
    s.normal = normalize(s.normal - towardsEye * min(1.2 * dot(s.normal, towardsEye), 0.0));

    // Flat within a triangle; the smooth normal keeps a bent card from shining in rings.
    vec3 lie = dFdx(place) * dFdy(uv.x) - dFdy(place) * dFdx(uv.x);
    lie = normalize(lie - s.normal * dot(lie, s.normal));
    float across = dot(lie, normalize(sunDirection + towardsEye));
    float shine = sqrt(max(1.0 - across * across, 0.0));
    float lit = smoothstep(-0.2, 0.5, dot(s.normal, sunDirection)) * s.occlusion;
    s.glow = sunLight * lit * strands.r * (0.014 * pow(shine, 140.0) + (0.006 + (0.30 - 0.20 * pale) * s.color) * pow(shine, 22.0));
}
