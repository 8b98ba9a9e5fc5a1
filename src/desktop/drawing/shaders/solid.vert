#include "scene.glsl"

layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec4 paint; // a: 1 less its glow
layout(location = 3) in vec2 limb; // y: whether it takes on the tint

uniform mat4 place;
uniform vec3 tint;
uniform float snow; // how deep it lies, from 0 to 1

uniform float alpha;
// xz of the place that nothing may hang over, and whether there is one; how far it reaches, where all is covered again, and what is left within.
uniform vec3 clearing;
const float clearFrom = 4.0, clearTo = 8.0, leastCover = 0.14;

out float cover;
out vec3 softLight;
out vec3 sunShare;
out vec3 albedo;
out vec3 shadowAt;
out vec4 groundAt; // place in the map, reach of its light and of its shade
out vec4 worldAt; // w: haze

void main()
{
    vec3 at = (place * vec4(position, 1.0)).xyz;
    vec3 facing = normalize(mat3(place) * normal);
    vec3 color = paint.rgb * mix(vec3(1.0), tint, limb.y);
    float glow = 1.0 - paint.a;
    color = mix(color, vec3(0.74, 0.81, 0.94), snow * (1.0 - glow) * smoothstep(0.3, 0.9, facing.y) * 0.75);

    albedo = color * color;
    softLight = albedo * (ambientLight(facing) + glow * glowStrength + 0.35 * rimLight * max(dot(facing, toRim), 0.0));
    sunShare = albedo * sunLight * max(dot(facing, toSun), 0.0) * (1.0 - glow);
    shadowAt = shadowMapAt(at, facing, 0.0007);
    groundAt = vec4(groundMapAt(at, facing), groundMapReach(at, facing) * vec2(1.0 - glow, 1.0));
    worldAt = vec4(at, hazeAt(at));
    cover = alpha;
    if (clearing.z > 0.0)
    {
        vec2 hidden = at.xz + (at.xz - eye.xz) * at.y / (eye.y - at.y);
        cover *= max(smoothstep(clearFrom, clearTo, distance(hidden, clearing.xy)), leastCover);
    }
    gl_Position = toPicture * vec4(at, 1.0);
}
