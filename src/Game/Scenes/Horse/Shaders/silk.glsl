// A pattern in three shares, each shown in its team colour.
uniform sampler2D _SwapTex;  // base, crest and trim from top to bottom
uniform sampler2D _Lightmap; // openness
uniform sampler2D _Bumpmap;  // normal at rest
uniform float _Shininess = 0.4;
uniform float _Glossiness = 0.1;

void surface(inout Surface s)
{
    vec3 shares = texture(mainTexture, uv).rgb;
    shares /= max(shares.r + shares.g + shares.b, 0.01);
    vec3 dye = shares.r * texture(_SwapTex, vec2(0.5, 1.0 / 6.0)).rgb + shares.g * texture(_SwapTex, vec2(0.5, 0.5)).rgb + shares.b * texture(_SwapTex, vec2(0.5, 5.0 / 6.0)).rgb;
    s.color = linear(dye) * 0.92 + 0.008;
    s.normal = normalize(fromRest(texture(_Bumpmap, uv).xyz * 2.0 - 1.0));
    s.occlusion = texture(_Lightmap, uv).r;
    s.gloss = 0.15 + _Shininess;
    s.shininess = 14.0 + 60.0 * _Glossiness;
    s.rim = 0.35 * _Shininess + 0.05;
}
