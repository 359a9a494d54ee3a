// Things in the colour of their corners. DISTANT ones turn blue before they melt into the fog.
const vec3 LAMP = vec3(1.0, 0.66, 0.3);

void surface(inout Surface s)
{
    vec3 tone = paint.rgb, glow = vec3(0.0);
#if defined(SIGN)
    tone = texture(mainTexture, uv, -0.5).rgb;
    glow = linear(tone) * (0.2 + 0.8 * darkness * (1.0 - paint.a));
#elif defined(FOLIAGE)
    vec4 texel = texture(mainTexture, uv, -1.2);
    tone = mix(texel.rgb, tone, texel.a) * (1.08 + 0.06 * s.normal.y);
    s.normal = s.normal * 0.6 + vec3(0.0, 0.35, 0.0);
#elif defined(FACADE)
    vec4 texel = texture(mainTexture, uv);
    tone *= texel.rgb;
    glow = LAMP * texel.a * darkness * 2.5;
#elif defined(LAND)
    // "uv" says how likely snow and woods are here; the grain decides where they end.
    float grain = texture(mainTexture, (place.xz + place.yy * vec2(1.3, -1.7)) / 230.0, -1.0).a;
    grain += 0.4 * texture(mainTexture, vec2(place.x + place.z, place.y * 1.6) / 45.0).a - 0.2;
    float strata = texture(mainTexture, vec2((place.x + place.z) / 1500.0, place.y / 70.0), -1.0).a;
    tone *= 0.68 + 0.6 * grain + 1.1 * (strata - 0.5) * (1.0 - s.normal.y);
    tone = mix(tone, vec3(0.11, 0.18, 0.12) * (0.3 + 1.4 * grain), smoothstep(-0.07, 0.07, uv.y - grain));
    tone = mix(tone, vec3(0.78, 0.8, 0.85), smoothstep(-0.03, 0.03, uv.x - grain));
#elif defined(WINDOW)
    glow = LAMP * darkness * 0.7;
#endif
    s.color = seen(linear(tone) * lightTowards(s.normal) + glow);
#ifdef DISTANT
    vec3 haze = fog.rgb * mix(vec3(0.5, 0.66, 0.86), vec3(0.4), darkness);
    s.color = mix(s.color, haze, 1.0 - exp(-distance(eye, place) * fog.a * fog.a * 130.0)) + glow * 0.11;
#endif
}
