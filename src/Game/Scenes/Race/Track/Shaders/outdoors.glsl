#define UNLIT
// Stands before every shader of the racecourse. They fill most of the picture, so they work out the little light they need themselves.
// The alpha of "paint" is how much floodlight reaches the place at night.
vec3 lightTowards(vec3 side)
{
    return (mix(groundLight, skyLight, 0.5 + 0.5 * side.y) + sunLight * (0.1 + 0.9 * max(dot(side, sunDirection), 0.0))) * lamplight(paint.a);
}

vec3 lightOnGround()
{
    float sun = sunDirection.y;
#ifdef TAKES_SHADOWS
    sun *= sunReaches(1.0);
#endif
    return (skyLight + sunLight * sun) * lamplight(paint.a);
}

// On the screen. What the floodlights do not reach is background, by day too.
vec3 seen(vec3 light) { return throughHaze(develop(light), 1.0 - paint.a); }

// From -1 to 1 and back once a unit, with sharp edges that fade where they would flicker.
float stripes(float at)
{
    float width = fwidth(at) * 4.0 + 0.1;
    return clamp((abs(fract(at) - 0.5) * 4.0 - 1.0) / width, -1.0, 1.0) * clamp(2.0 - width, 0.0, 1.0);
}

