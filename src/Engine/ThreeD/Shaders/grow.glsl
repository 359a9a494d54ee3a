// Widens what is painted in a picture into the gaps beside it, so that coarse meshes find colour there.
uniform float stepX = 0.0;
uniform float stepY = 0.0;

void surface(inout Surface s)
{
    vec4 texel = texture(mainTexture, uv);
    if (texel.a < 0.5)
    {
        vec4 sum = vec4(0.0);
        for (int y = -1; y <= 1; y++)
            for (int x = -1; x <= 1; x++)
            {
                vec4 beside = texture(mainTexture, uv + vec2(x * stepX, y * stepY));
                sum += beside.a < 0.5 ? vec4(0.0) : vec4(beside.rgb, 1.0);
            }
        texel = sum.a > 0.0 ? vec4(sum.rgb / sum.a, 1.0) : vec4(0.0);
    }
    s.color = linear(texel.rgb);
    s.alpha = texel.a;
}
