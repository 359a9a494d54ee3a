#define FOG_SHARE 0.0
// A painted shadow: it takes away the sun's share of the light, whatever the weather. LEAFY ones have the outline of a tree.
void surface(inout Surface s)
{
    float sun = sunLight.g * sunDirection.y;
    s.color = vec3(0.01, 0.03, 0.07);
    s.alpha = 0.6 * sun / (sun + skyLight.g) * (1.0 - 0.4 * darkness);
#ifdef LEAFY
    s.alpha *= texture(mainTexture, uv).a;
#endif
}
