// Clear water that streams past a swimmer at the origin. From a low angle it mirrors the sky, but not over the swimmer: his legs should show.
void surface(inout Surface s)
{
    vec2 flow = place.xz - vec2(0.0, time * 1.3);
    float away = length(place.xz * vec2(1.0, 0.6));
    float chop = noise(flow * 1.7) * 0.65 + noise(flow * 4.3 + time * 0.8) * 0.35;
    float wave = chop + 0.22 * sin(away * 6.0 - time * 6.3 + chop * 4.0) * smoothstep(6.5, 1.0, away);
    float graze = 1.0 - normalize(eye - place).y;
    float mirror = smoothstep(0.45, 0.85, wave) * graze * smoothstep(1.2, 5.5, away);
    float foam = smoothstep(0.62, 0.8, noise(flow * 7.0) * 0.45 + chop * 0.3 + 0.36 * smoothstep(1.3, 0.5, away) * smoothstep(-0.2, -1.6, place.z));
    float shade = 0.75 + 0.25 * chop;
    s.color = mix(mix(vec3(0.13, 0.50, 0.58) * shade, vec3(0.70, 0.87, 0.96), mirror), vec3(0.95, 0.98, 1.0), foam * 0.6);
    s.alpha = min(0.62 + 0.3 * mirror + 0.3 * foam, 1.0);
}
