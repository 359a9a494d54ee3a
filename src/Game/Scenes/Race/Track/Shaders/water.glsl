// A lake that mirrors the sky, and along its shore, where "paint" is dark, the trees.
void surface(inout Surface s)
{
    float ripples = noise(place.xz * vec2(0.25, 0.12) + time * 0.25);
    vec3 sky = fog.rgb * vec3(0.55, 0.7, 0.83), shore = fog.rgb * vec3(0.16, 0.27, 0.24);
    s.color = mix(shore, sky, paint.r * (0.75 + 0.35 * ripples));
}
