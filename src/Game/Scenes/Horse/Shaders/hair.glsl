#define SWAYS
// Cards of strands: what lies between the strands is cut out, and light runs across them as it does on a cylinder.
uniform float reach = 1.0; // share of its full length that has grown

void surface(inout Surface s)
{
    float along = uv.y / reach;
    vec4 strands = texture(mainTexture, vec2(uv.x, along));
    if (strands.a < 0.4 || along > 1.0) discard;
    vec3 dye = mix(color.rgb, vec3(0.96, 0.90, 0.78), 0.7 * smoothstep(0.5, 0.8, color.r)); // thin pale hair is lighter than the skin under it
    s.color = linear(strands.rgb * dye * (0.86 + 0.28 * paint.b));
    if (isInside()) s.normal = -s.normal;
    s.occlusion = paint.r * (0.45 + 0.55 * along);
    s.rim = 0.1;

    // Flat within a triangle; the smooth normal keeps a bent card from shining in rings.
    vec3 lie = dFdx(place) * dFdy(uv.x) - dFdy(place) * dFdx(uv.x);
    lie = normalize(lie - s.normal * dot(lie, s.normal));
    float across = dot(lie, normalize(sunDirection + normalize(eye - place)));
    float shine = sqrt(max(1.0 - across * across, 0.0));
    float lit = smoothstep(-0.2, 0.5, dot(s.normal, sunDirection)) * s.occlusion;
    s.glow = sunLight * lit * strands.r * (0.014 * pow(shine, 140.0) + (0.006 + 0.30 * s.color) * pow(shine, 22.0));
}
