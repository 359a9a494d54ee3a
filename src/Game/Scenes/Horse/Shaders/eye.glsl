// A wet ball that mirrors the bright sky above a dark ground.
void surface(inout Surface s)
{
    s.color = linear(texture(mainTexture, uv).rgb);
    vec3 away = normalize(place - eye), mirrored = reflect(away, s.normal);
    float edge = 1.0 - max(dot(s.normal, -away), 0.0);
    float window = smoothstep(0.35, 0.55, mirrored.y) * smoothstep(0.95, 0.80, mirrored.y);
    s.glow = skyLight * (0.05 + 0.6 * edge * edge * edge) * (0.25 * smoothstep(-0.1, 0.2, mirrored.y) + window);
    s.gloss = 14.0;
    s.shininess = 260.0;
}
