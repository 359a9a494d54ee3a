// Grass. "uv" counts the mowing stripes and says how strongly they show.
uniform float blur = 0.0;

void surface(inout Surface s)
{
    vec3 grass = texture(mainTexture, place.xz / 13.0, blur).rgb;
    float patches = texture(mainTexture, place.zx / 110.0, blur).a;
    float tone = 0.84 + 0.32 * patches + 0.07 * uv.y * stripes(uv.x);
    s.color = seen(linear(grass * paint.rgb * tone) * lightOnGround());
}
