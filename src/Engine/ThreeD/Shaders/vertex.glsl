// The corner stage of every 3D shader. Defines choose the form: SKINNED, INSTANCED, CARDS or none;
// SHADOW writes depth only, FLAT paints a surface into an area of a picture.
layout(location = 0) in vec3 vertexPosition;
layout(location = 1) in vec4 vertexNormal;
layout(location = 2) in vec2 vertexUv;
layout(location = 3) in vec4 vertexPaint;

uniform mat4 viewProjection;

#ifdef SKINNED
layout(location = 4) in vec4 vertexBones;
layout(location = 5) in vec4 vertexWeights;
// A dual quaternion per bone, already turned into the world; "stand" moves and scales the whole model.
uniform vec4 bones[MAX_BONES * 2];
uniform vec4 stand;
// The resting skin grows by "swellBy" around swell.xyz, and ever less up to a distance of 1 / swell.w.
uniform vec4 swell;
uniform vec4 swellBy;
#elif defined(INSTANCED)
layout(location = 6) in vec4 instanceX;
layout(location = 7) in vec4 instanceY;
layout(location = 8) in vec4 instanceZ;
#elif defined(CARDS)
// Cards that face the camera: place and size, the way they are drawn out and their turn, their colour.
layout(location = 6) in vec4 card;
layout(location = 7) in vec4 streak;
layout(location = 8) in vec4 cardPaint;
uniform vec3 viewRight;
uniform vec3 viewUp;
uniform vec3 viewEye;
#else
uniform mat4 model;
#endif

#ifdef THIN
// Stalks and threads on their middle line. They face the camera and are never thinner than a pixel: what they lack in
// width they lose in strength, so that they fade in the distance instead of breaking into dots.
uniform vec3 viewEye;
uniform float pixelSize; // at a distance of 1
uniform float thickness;
#endif

#ifdef UPRIGHT
// Standing cards that turn to the camera: trees, people. Their corners lie on their middle line; FARTHEST_SIDE is the width of a side of 1.
uniform vec3 viewEye;
#endif

#ifdef SWAYS
uniform vec4 breeze; // where the air moves and how strongly, then the time
#endif

#ifndef SHADOW
uniform vec4 uvArea; // scale, offset
out vec3 place;
out vec3 normal;
out vec2 uv;
out vec4 paint;
#ifdef SKINNED
out vec4 turn;
#endif
#ifdef NEEDS_REST
out vec3 rest;
#endif
#ifdef TAKES_SHADOWS
uniform mat4 sunView;
out vec3 inSunView;
#endif
#endif

vec3 rotate(vec4 q, vec3 v) { return v + 2.0 * cross(q.xyz, cross(q.xyz, v) + q.w * v); }

#ifdef FLAT
uniform vec4 area; // left, top, width, height in shares of the picture

void main()
{
    vec2 at = area.xy + vertexUv * area.zw;
    gl_Position = vec4(at.x * 2.0 - 1.0, 1.0 - at.y * 2.0, 0.0, 1.0);
    place = vec3(0.0);
    normal = vec3(0.0, 0.0, 1.0);
    uv = vertexUv * uvArea.xy + uvArea.zw;
    paint = vertexPaint;
#ifdef NEEDS_REST
    rest = vec3(0.0);
#endif
}
#else
void main()
{
#ifdef SKINNED
    ivec4 b = ivec4(vertexBones) * 2;
    vec4 w = vertexWeights;
    vec4 r = bones[b.x] * w.x + bones[b.y] * w.y + bones[b.z] * w.z + bones[b.w] * w.w;
    vec4 d = bones[b.x + 1] * w.x + bones[b.y + 1] * w.y + bones[b.z + 1] * w.z + bones[b.w + 1] * w.w;
    float norm = inversesqrt(dot(r, r));
    r *= norm;
    d *= norm;
    vec3 away = vertexPosition - swell.xyz;
    float within = max(0.0, 1.0 - dot(away, away) * swell.w * swell.w);
    vec3 p = rotate(r, vertexPosition + away * swellBy.xyz * within * within) + 2.0 * (r.w * d.xyz - d.w * r.xyz + cross(r.xyz, d.xyz));
    p = p * stand.w + stand.xyz;
    vec3 n = rotate(r, vertexNormal.xyz);
#elif defined(INSTANCED)
    vec4 v = vec4(vertexPosition, 1.0);
    vec3 p = vec3(dot(instanceX, v), dot(instanceY, v), dot(instanceZ, v));
    vec3 n = vec3(dot(instanceX.xyz, vertexNormal.xyz), dot(instanceY.xyz, vertexNormal.xyz), dot(instanceZ.xyz, vertexNormal.xyz));
#elif defined(CARDS)
    vec3 across = viewRight, along = viewUp;
    if (dot(streak.xyz, streak.xyz) > 0.0)
    {
        across = normalize(cross(streak.xyz, card.xyz - viewEye));
        along = streak.xyz / card.w;
    }
    vec2 turned = mat2(cos(streak.w), sin(streak.w), -sin(streak.w), cos(streak.w)) * vertexPosition.xy;
    vec3 p = card.xyz + (across * turned.x + along * turned.y) * card.w;
    vec3 n = vec3(0.0, 1.0, 0.0);
#else
    vec3 p = (model * vec4(vertexPosition, 1.0)).xyz;
    vec3 n = mat3(model) * vertexNormal.xyz;
#endif

#ifdef SWAYS
    float beat = breeze.w + vertexPaint.b * 6.3;
    p += vertexPaint.g * (breeze.xyz + 0.35 * length(breeze.xyz) * vec3(sin(beat * 2.1), 0.6 * sin(beat * 3.3 + 1.0), sin(beat * 2.7 + 2.0)));
#endif

#ifdef UPRIGHT
    p.xz += normalize(vec2(p.z - viewEye.z, viewEye.x - p.x)) * vertexNormal.w * FARTHEST_SIDE;
#endif

#ifdef THIN
    vec3 away = p - viewEye;
    float least = pixelSize * length(away);
    p += normalize(cross(n, away)) * vertexNormal.w * max(thickness, least);
#endif

    gl_Position = viewProjection * vec4(p, 1.0);

#ifndef SHADOW
    place = p;
    normal = n;
    uv = vertexUv * uvArea.xy + uvArea.zw;
#ifdef CARDS
    paint = cardPaint;
#else
    paint = vertexPaint;
#endif
#ifdef THIN
    paint.a *= min(thickness / least, 1.0);
#endif
#ifdef SKINNED
    turn = r;
#endif
#ifdef NEEDS_REST
    rest = vertexPosition;
#endif
#ifdef TAKES_SHADOWS
    inSunView = (sunView * vec4(p, 1.0)).xyz * 0.5 + 0.5;
#endif
#endif
}
#endif
