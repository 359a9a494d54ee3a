#define SWAYS
// Cards of strands: what lies between the strands is cut out, and light runs across them as it does on a cylinder.
void surface(inout Surface s)
{
    vec4 strands = texture(mainTexture, uv);
    if (strands.a < 0.4) discard;
    s.color = linear(strands.rgb * color.rgb * (0.86 + 0.28 * paint.b));
    if (isInside()) s.normal = -s.normal;
    s.occlusion = paint.r * (0.45 + 0.55 * uv.y);
    s.rim = 0.1;

    vec3 along = normalize(dFdx(place) * dFdy(uv.x) - dFdy(place) * dFdx(uv.x));
    float across = dot(along, normalize(sunDirection + normalize(eye - place)));
    float shine = sqrt(max(1.0 - across * across, 0.0));
    float lit = smoothstep(-0.2, 0.5, dot(s.normal, sunDirection)) * s.occlusion;
    s.glow = sunLight * lit * strands.r * (0.014 * pow(shine, 140.0) + (0.006 + 0.30 * s.color) * pow(shine, 22.0));
}
