#include "scene.glsl"

layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec4 paint; // a: 1 less its glow
layout(location = 3) in vec2 limb; // y: whether it takes on the tint

uniform mat4 place;
uniform vec3 tint;
uniform float snow; // how deep it lies, from 0 to 1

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
    gl_Position = toPicture * vec4(at, 1.0);
}
