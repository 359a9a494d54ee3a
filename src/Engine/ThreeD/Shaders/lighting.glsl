// The colour stage of every 3D shader, around a "surface" function that each shader brings along.
in vec3 place;
in vec3 normal;
in vec2 uv;
in vec4 paint;
#ifdef SKINNED
in vec4 turn;
#endif
#ifdef NEEDS_REST
in vec3 rest;
#endif
out vec4 pixel;

uniform sampler2D mainTexture;
uniform vec4 color;
uniform vec3 eye;
uniform float time;
uniform bool isMirrored; // front faces then wind the other way round

uniform vec3 skyLight;
uniform vec3 groundLight;
uniform vec3 sunDirection;
uniform vec3 sunLight;
uniform vec4 fog; // colour as it is seen, then density
uniform float fogStart;
uniform float darkness;

#ifdef LAMPS
uniform int lampCount;
uniform vec4 lampPlace[4]; // a direction towards the light, or with w = 1 its place
uniform vec4 lampLight[4]; // colour, then reach
#endif

#ifdef TAKES_SHADOWS
in vec3 inSunView;
uniform sampler2D shadowMap;
#endif

struct Surface
{
    vec3 color;      // linear
    float alpha;
    vec3 normal;
    float occlusion;
    float gloss;     // strength of the highlight
    float shininess; // its sharpness
    float rim;       // light that grazes fine hair or cloth
    vec3 glow;       // added as it is
    vec3 sheen;      // colour of the highlight
};

#if defined(CARDS) || defined(FLAT)
bool isInside() { return false; }
#else
bool isInside() { return gl_FrontFacing == isMirrored; }
#endif

vec3 linear(vec3 seen) { return seen * seen; }

// The colour of a packed texture: brightness in alpha, two tints, and how much too strong these are.
vec3 unpackColor(vec4 texel)
{
    vec2 tint = (texel.rg - 128.0 / 255.0) / (texel.b * 31.0 / 8.0 + 1.0);
    float dark = texel.a - tint.y;
    return vec3(dark + tint.x, texel.a + tint.y, dark - tint.x);
}

float hash(vec2 p) { p = fract(p * vec2(0.1031, 0.1030)); p += dot(p, p.yx + 33.33); return fract((p.x + p.y) * p.x * 57.31); }

float noise(vec2 p)
{
    vec2 i = floor(p), f = fract(p);
    f = f * f * (3.0 - 2.0 * f);
    return mix(mix(hash(i), hash(i + vec2(1, 0)), f.x), mix(hash(i + vec2(0, 1)), hash(i + vec2(1, 1)), f.x), f.y);
}

#ifdef FLAT
vec3 fromRest(vec3 direction) { return direction; }
#elif defined(SKINNED)
// Turns a direction of the model at rest into the world, as the bones have turned the skin here.
vec3 fromRest(vec3 direction) { vec4 q = normalize(turn); return direction + 2.0 * cross(q.xyz, cross(q.xyz, direction) + q.w * direction); }
#endif

#ifdef TAKES_SHADOWS
float sunReaches(float facing)
{
    if (any(greaterThan(abs(inSunView - 0.5), vec3(0.5)))) return 1.0;
    float depth = inSunView.z - 0.0010 - 0.0022 * (1.0 - facing);
    vec2 texel = 1.0 / vec2(textureSize(shadowMap, 0));
    vec2 at = inSunView.xy / texel - 0.5, part = fract(at), corner = (floor(at) + 0.5) * texel;
    vec4 lit = vec4(
        step(depth, texture(shadowMap, corner).r),
        step(depth, texture(shadowMap, corner + vec2(texel.x, 0.0)).r),
        step(depth, texture(shadowMap, corner + vec2(0.0, texel.y)).r),
        step(depth, texture(shadowMap, corner + texel).r));
#ifdef SOFT_SHADOWS
    vec4 sides = vec4(
        step(depth, texture(shadowMap, corner - vec2(texel.x, 0.0)).r),
        step(depth, texture(shadowMap, corner + vec2(2.0 * texel.x, 0.0)).r),
        step(depth, texture(shadowMap, corner + vec2(-texel.x, texel.y)).r),
        step(depth, texture(shadowMap, corner + vec2(2.0 * texel.x, texel.y)).r));
    float low = mix(sides.x + lit.x + lit.y, lit.x + lit.y + sides.y, part.x);
    float high = mix(sides.z + lit.z + lit.w, lit.z + lit.w + sides.w, part.x);
    return mix(low, high, part.y) / 3.0;
#else
    return mix(mix(lit.x, lit.y, part.x), mix(lit.z, lit.w, part.x), part.y);
#endif
}
#endif

vec3 highlight(Surface s, vec3 towardsLight, vec3 towardsEye)
{
    float shine = max(dot(s.normal, normalize(towardsLight + towardsEye)), 0.0);
#ifdef SIMPLE
    shine *= shine;
    shine *= shine;
    return s.sheen * (s.gloss * 0.13 * shine * shine);
#endif
    float sharp = pow(shine, s.shininess), wide = pow(shine, s.shininess * 0.3);
    return s.gloss * (0.10 * sharp + 0.056 * wide) * (0.55 * s.sheen + 1.5 * s.color);
}

vec3 lightOn(Surface s)
{
    vec3 towardsEye = normalize(eye - place);
    vec3 light = mix(groundLight, skyLight, 0.5 + 0.5 * s.normal.y) * s.occlusion;
    vec3 result = vec3(0.0);
    float graze = 1.0 - max(dot(s.normal, towardsEye), 0.0);
    graze *= graze;

    float facing = max(dot(s.normal, sunDirection), 0.0);
#ifdef TAKES_SHADOWS
    if (facing > 0.0) facing *= sunReaches(facing);
#endif
    light += sunLight * facing * (0.6 + 0.4 * s.occlusion);
    result += sunLight * facing * highlight(s, sunDirection, towardsEye);

#ifdef LAMPS
    for (int i = 0; i < lampCount; i++)
    {
        vec3 way = lampPlace[i].w > 0.0 ? lampPlace[i].xyz - place : lampPlace[i].xyz;
        vec3 direction = normalize(way);
        float reach = lampPlace[i].w > 0.0 ? max(1.0 - length(way) / lampLight[i].w, 0.0) : 1.0;
        vec3 strength = lampLight[i].rgb * max(dot(s.normal, direction), 0.0) * reach * reach;
        light += strength * (0.6 + 0.4 * s.occlusion);
        result += strength * (highlight(s, direction, towardsEye) + s.rim * s.sheen * min(graze * graze, 0.2) * 1.7);
    }
#endif

    result += s.rim * graze * graze * skyLight * s.occlusion * (0.25 + 0.75 * clamp(s.normal.y + 0.4, 0.0, 1.0));
    return result + s.color * light + s.glow;
}

// What is left of the light at night where lamps give this share of it; the rest is moonlight.
vec3 lamplight(float share) { return mix(vec3(1.0), mix(vec3(0.05, 0.075, 0.15), vec3(1.0), share), darkness); }

// From light to screen colours: soft in the highlights, rich in the shadows.
vec3 develop(vec3 light)
{
    light *= 0.78;
    return sqrt(clamp(light * (2.51 * light + 0.03) / (light * (2.43 * light + 0.59) + 0.14), 0.0, 1.0));
}

vec3 throughFog(vec3 seen, float share) { return mix(seen, fog.rgb, 1.0 - exp(-max(distance(eye, place) - fogStart, 0.0) * fog.a * share)); }

// Haze that begins at the camera, whatever the fog does: it sets a background off from what plays before it.
vec3 throughHaze(vec3 seen, float share)
{
    float thickness = distance(eye, place) * fog.a * fog.a * 900.0;
    return mix(seen, fog.rgb * mix(vec3(0.8, 0.86, 0.9), vec3(0.62), darkness), share * thickness / (1.0 + 2.2 * thickness));
}

#ifndef FOG_SHARE
#define FOG_SHARE 1.0
#endif

//SURFACE

void main()
{
    Surface s = Surface(vec3(1.0), 1.0, normalize(normal), 1.0, 0.0, 24.0, 0.0, vec3(0.0), vec3(1.0));
    surface(s);
#ifdef FLAT
    pixel = vec4(sqrt(s.color * (0.35 + 0.65 * s.occlusion)), s.alpha);
#elif defined(UNLIT)
    pixel = vec4(throughFog(s.color, FOG_SHARE) * s.alpha + s.glow, s.alpha);
#else
    pixel = vec4(throughFog(develop(lightOn(s)), FOG_SHARE) * s.alpha, s.alpha);
#endif
}
