// The horse's skin. White markings lie over the coat, so that horses of one coat still differ.
uniform sampler2D relief;   // normal at rest, openness in alpha
uniform sampler2D markings; // along the face, off its middle, up the leg, and whether it is a foreleg
uniform vec4 stockings;     // height of the white: fore right, fore left, hind right, hind left
uniform vec4 blaze;         // where it starts, its half width at the forehead and at the nose, where it ends
uniform float gloss = 0.5;
uniform float wetness = 0.0;
uniform float muscles = 1.0; // how much of the fine relief shows; above 1 it is exaggerated

void surface(inout Surface s)
{
    vec4 shape = texture(relief, uv);
    vec4 at = texture(markings, uv);
    float height = at.z * 0.8;
    vec2 pair = uv.y < 0.5 ? stockings.xz : stockings.yw; // the left side fills the texture's other half
    float top = at.w > 0.5 ? pair.x : pair.y;
    float white = top > 0.0 ? smoothstep(0.006, -0.006, height - top) : 0.0;
    float along = at.x * 0.65, off = at.y * 0.12;
    float towardsEnd = max(min(along - blaze.x, blaze.w - along), 0.0);
    float width = mix(blaze.y, blaze.z, smoothstep(0.18, 0.50, along)) * sqrt(min(towardsEnd / 0.028, 1.0));
    white = max(white, smoothstep(0.0035, -0.0035, off - width) * smoothstep(-0.004, 0.004, along - blaze.x) * smoothstep(0.004, -0.004, along - blaze.w));

    vec3 coat = unpackColor(texture(mainTexture, uv));
    coat.g += 0.05 * (coat.r - coat.b); // sunlight makes browns redder than they are
    coat *= 0.62 + 0.38 * smoothstep(0.08, 0.72, coat.r);
    coat = mix(coat, vec3(0.89, 0.87, 0.84), white * 0.97);
    bool isHoof = height < 0.092;
    if (isHoof) coat = mix(vec3(0.29, 0.25, 0.22), vec3(0.66, 0.57, 0.46), smoothstep(0.35, 0.75, coat.b)) * (0.90 + 0.20 * noise(vec2(height * 170.0, 0.5)));
    float dark = isHoof ? 0.0 : smoothstep(0.42, 0.12, max(coat.r, coat.b));
    coat *= mix(vec3(1.0), vec3(0.70, 0.66, 0.63), dark); // no horse is black: its coat is a very deep brown
    coat *= 1.0 - 0.22 * smoothstep(0.55, 0.90, coat.b); // sunlight would burn white to a flat patch
    s.color = linear(coat * (1.0 - 0.2 * wetness));
    s.normal = normalize(mix(normal, fromRest(shape.xyz * 2.0 - 1.0), muscles));
    s.occlusion = shape.a;
    s.rim = 0.30 + 0.10 * dark;

    // Groomed hair lies down and backwards; light runs across it in bands that follow the muscles.
    float onLeg = smoothstep(0.78, 0.60, height);
    vec3 lie = fromRest(normalize(vec3(0.0, -0.45 - onLeg, -0.9 * (1.0 - onLeg))));
    lie = normalize(lie - s.normal * dot(lie, s.normal));
    float across = dot(lie, normalize(sunDirection + normalize(eye - place)));
    float band = pow(max(1.0 - across * across, 0.0), 7.0);
    s.gloss = isHoof ? 0.12 : gloss * (0.25 + (0.8 + 0.4 * dark) * band) * (0.55 + 0.9 * noise(uv * 1500.0)) * (0.95 - 0.1 * min(coat.r, 0.5));
    s.shininess = 40.0 + 60.0 * wetness;

    // Light that has passed through the hair comes back in the coat's own colour.
    vec3 tint = mix(vec3(1.0), coat / max(max(coat.r, coat.b), 0.02), 0.8 - 0.6 * wetness);
    s.sheen = tint * tint;

    // Black hair has no colour to set against the sky's: what it mirrors of a blue one would turn the horse to slate.
    vec3 dome = mix(skyLight, vec3(1.02, 1.0, 0.96) * dot(skyLight, vec3(0.33)), 0.9 * dark);

    // A groomed coat mirrors the sky, softly.
    vec3 away = normalize(place - eye);
    float graze = 1.0 + dot(s.normal, away);
    float sky = smoothstep(0.1, 0.9, reflect(away, s.normal).y);
    s.glow = dome * tint * sky * s.occlusion * gloss * (0.028 + 0.03 * coat.r + (0.15 - 0.05 * dark) * graze * graze * graze);

    // What a dark coat swallows of the light, its hairs' tips give back, warmer from the ground than from the sky. Without it the side that
    // lies in the shade would be a hole in the picture.
    float up = 0.5 + 0.5 * s.normal.y, inShade = 1.0 - 0.7 * max(dot(s.normal, sunDirection), 0.0);
    vec3 around = mix(groundLight * vec3(1.3, 1.0, 0.75), dome, smoothstep(0.15, 0.75, up));
    s.glow += dark * inShade * s.occlusion * around * (0.012 + 0.036 * up * up * up + 0.025 * graze * graze);
}
