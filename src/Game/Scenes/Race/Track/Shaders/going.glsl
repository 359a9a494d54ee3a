// The track. MOWN adds the stripes of turf, WET the water that stands in mud.
uniform float blur = 0.0;

void surface(inout Surface s)
{
    vec3 ground = texture(mainTexture, uv, blur).rgb;
    float streak = texture(mainTexture, uv * vec2(0.5, 0.04), blur * 0.5).a;
#ifdef MOWN
    float tone = 0.9 + 0.34 * streak + 0.105 * stripes(uv.y);
#else
    float tone = 0.79 + 0.5 * streak;
#endif
    vec3 lit = lightOnGround(), light = linear(ground * paint.rgb * tone) * lit;
#ifdef WET
    float graze = 1.0 - normalize(eye - place).y;
    float water = smoothstep(0.75, 0.56, streak * 0.5 + ground.r * 1.7);
    light += (0.06 + 0.94 * water * water) * graze * graze * graze * lit * vec3(0.15, 0.145, 0.135);
#endif
    s.color = develop(light);
}
