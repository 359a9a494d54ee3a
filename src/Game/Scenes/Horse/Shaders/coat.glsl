// The horse's skin. White markings lie over the coat, so that horses of one coat still differ.
uniform sampler2D relief;   // normal at rest, openness in alpha
uniform sampler2D markings; // along the face, off its middle, up the leg, and whether it is a foreleg
uniform vec4 stockings;     // height of the white: fore right, fore left, hind right, hind left
uniform vec4 blaze;         // where it starts, its half width at the forehead and at the nose, where it ends
uniform float gloss = 0.5;

void surface(inout Surface s)
{
    vec4 shape = texture(relief, uv);
    vec4 place = texture(markings, uv);
    float height = place.z * 0.8;
    vec2 pair = uv.y < 0.5 ? stockings.xz : stockings.yw; // the left side fills the texture's other half
    float top = place.w > 0.5 ? pair.x : pair.y;
    float white = smoothstep(0.006, -0.006, height - top);
    float along = place.x * 0.65, off = place.y * 0.12;
    float width = mix(blaze.y, blaze.z, smoothstep(0.18, 0.50, along));
    white = max(white, smoothstep(0.0035, -0.0035, off - width) * smoothstep(-0.004, 0.004, along - blaze.x) * smoothstep(0.004, -0.004, along - blaze.w));

    vec3 coat = texture(mainTexture, uv).rgb;
    bool isHoof = height < 0.092;
    coat = mix(coat, isHoof ? vec3(0.66, 0.57, 0.46) : vec3(0.89, 0.87, 0.84), white * 0.97);
    s.color = linear(coat);
    s.normal = normalize(fromRest(shape.xyz * 2.0 - 1.0));
    s.occlusion = shape.a;
    s.gloss = isHoof ? 0.12 : gloss;
    s.rim = 0.30;
}
