// The sea off a beach. "uv" is the way out from the shore and along it, in units.
void surface(inout Surface s)
{
    float fromShore = uv.x - 1.6 - sin(time * 0.9 + uv.y * 0.05) * 0.7 - noise(uv * vec2(0.1, 0.22)) * 1.6;
    float swell = noise(vec2(pow(max(uv.x, 0.0), 0.6) * 1.5 + time * 0.5, uv.y * 0.05));
    vec3 water = mix(vec3(0.42, 0.70, 0.68), vec3(0.13, 0.40, 0.58), smoothstep(0.0, 45.0, fromShore)) * (0.88 + 0.24 * swell);
    float lace = noise(uv * vec2(1.3, 0.9));
    float foam = max(smoothstep(1.6, 0.2, fromShore + lace), smoothstep(0.72, 0.84, swell + 0.2 * lace - 0.1) * smoothstep(90.0, 10.0, fromShore));
    s.color = mix(mix(water, vec3(0.96, 0.98, 0.98), foam), fog.rgb * vec3(0.62, 0.76, 0.88), smoothstep(150.0, 1800.0, fromShore));
    s.alpha = smoothstep(-1.0, -0.7, fromShore) * (0.8 + 0.2 * smoothstep(0.0, 5.0, fromShore));
}
