// Things in the colour of their corners. DISTANT ones turn blue before they melt into the fog.
const vec3 LAMP = vec3(1.0, 0.66, 0.3);

void surface(inout Surface s)
{
    vec3 tone = paint.rgb, glow = vec3(0.0);
#if defined(SIGN)
    tone = texture(mainTexture, uv, -0.5).rgb;
    glow = linear(tone) * (0.2 + 0.8 * darkness * (1.0 - paint.a));
#elif defined(FOLIAGE)
    vec4 texel = texture(mainTexture, uv);
    tone = mix(texel.rgb, tone, texel.a) * (0.95 + 0.15 * s.normal.y);
#elif defined(FACADE)
    vec4 texel = texture(mainTexture, uv);
    tone *= texel.rgb;
    glow = LAMP * texel.a * darkness * 2.5;
#elif defined(WINDOW)
    glow = LAMP * darkness * 0.7;
#endif
    s.color = develop(linear(tone) * lightTowards(s.normal) + glow);
#ifdef DISTANT
    vec3 haze = fog.rgb * mix(vec3(0.66, 0.78, 0.9), vec3(0.55), darkness);
    s.color = mix(s.color, haze, 1.0 - exp(-distance(eye, place) * fog.a * 0.36));
#endif
}
