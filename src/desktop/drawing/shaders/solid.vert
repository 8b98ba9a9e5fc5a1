#include "scene.glsl"
#include "yielding.glsl"

layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec4 paint; // a: 1 - its glow
layout(location = 3) in vec2 limb; // x: 255 if no shadow falls on it, 1 or 3 for what makes way; y: whether it takes on the tint
layout(location = 4) in vec2 toMiddle; // in eighths of a metre

uniform mat4 place;
uniform vec3 tint;
uniform float alpha;
uniform vec3 wornLight; // extra light for what people wear and hold
uniform float indoors; // 1 inside a lowered house, where the ground map's shade doesn't fall

out float cover;
out vec3 softLight;
out vec3 sunShare;
out vec3 albedo;
out vec3 shadowAt;
out vec4 groundAt; // place in the map, reach of its light and of its shade
out vec4 worldAt; // w: haze

// Snow stays whiter than what it covers, with a touch of blue, at all times of the day.
vec3 bleached(vec3 light, float share)
{
    return mix(light, dot(light, vec3(0.3, 0.59, 0.11)) * vec3(0.84, 0.98, 1.22), share);
}

void main()
{
    vec3 at = (place * vec4(position, 1.0)).xyz;
    vec3 middle = at + mat3(place) * vec3(toMiddle.x, 0.0, toMiddle.y) / 8.0;
    float whole = makeWay(at, middle.xz, limb.x);
    vec3 facing = normalize(mat3(place) * normal);
    vec3 color = paint.rgb * mix(vec3(1.0), tint, limb.y);
    float glow = 1.0 - paint.a;
    float cold = snow * (1.0 - glow) * smoothstep(0.3, 0.9, facing.y);
    color = mix(color, vec3(0.72, 0.79, 0.86), cold * 0.82);
    // The sun stays warm and the shade is deep, or a snowy street would be a single pale plane.
    float white = min(1.6 * cold, 1.0);

    albedo = color * color;
    vec3 ambient = bleached(ambientLight(facing), 0.5 * white) * (1.0 - 0.3 * white);
    softLight = albedo * (ambient + glow * glowStrength + 0.35 * rimLight * max(dot(facing, toRim), 0.0)
        + wornLight * (0.3 + 0.7 * max(dot(facing, toKey), 0.0)));
    sunShare = albedo * bleached(sunLight, 0.3 * white) * max(dot(facing, toSun), 0.0) * (1.0 - glow);
    shadowAt = shadowMapAt(at, facing, limb.x > 254.0 ? 2.0 : 0.0007);
    groundAt = vec4(groundMapAt(at, facing), groundMapReach(at, facing) * vec2(1.0 - glow, 1.0 - indoors));
    // Lamps would overexpose bright snow, so it gets less of their light.
    albedo *= mix(1.0, 0.48 / (1.0 + 2.5 * dot(softLight + sunShare, vec3(0.3, 0.59, 0.11))), white);
    worldAt = vec4(at, hazeAt(at));
    cover = alpha * whole;
    // What belongs to the other pass lies behind the camera.
    gl_Position = showsYielding == whole < 1.0 ? toPicture * vec4(at, 1.0) : vec4(0.0, 0.0, -2.0, 1.0);
}
