#define UNLIT
#define FOG_SHARE 0.0
// The dome melts into the fog at the horizon, where the ground does too. Fog that begins far away lies lower.
void surface(inout Surface s)
{
    float height = clamp((place.y - eye.y) / distance(place, eye), 0.0, 1.0);
    float haze = fog.a > 0.0 ? exp(-height * (fogStart > 0.0 ? 45.0 : 14.0)) : 0.0;
    s.color = mix(texture(mainTexture, uv).rgb, fog.rgb, haze);
}
