// Rings on a disc that grows around the origin; they die away as they spread.
void surface(inout Surface s)
{
    float away = length(place.xz), broken = noise(place.xz * 2.5);
    float rings = smoothstep(0.55, 1.0, sin((1.0 - uv.x) * 38.0 + broken * 2.0)) * smoothstep(0.5, 0.95, uv.x);
    s.color = vec3(0.92, 0.98, 1.0);
    s.alpha = rings * (0.25 + 0.5 * broken) * smoothstep(5.5, 1.5, away);
}
