// The scene's light and haze, shared by the shaders of all solids. Lights are linear.
uniform mat4 toPicture;
uniform mat4 toShadow;
uniform vec3 eye;

uniform vec3 toSun;
uniform vec3 sunLight;
uniform vec3 skyLight;
uniform vec3 equatorLight;
uniform vec3 groundLight;
uniform vec3 toRim;
uniform vec3 rimLight;
uniform vec3 toKey;
uniform vec3 keyLight;
uniform float lampStrength;
uniform float glowStrength;

uniform float snow; // how deep it lies, from 0 to 1
uniform vec3 haze;
uniform vec3 hazeRange; // start, 1 / depth, most
uniform vec2 horizon; // where the haze starts to hide everything, and 1 / depth

// The light of static lamps, seen from above: its root in rgb, and the ground's openness in a.
uniform sampler2D groundMap;
uniform vec4 groundMapPlace; // xz of its corner, 1 / size

uniform int lampCount;
uniform vec4 lampPlaces[3]; // w: 1 / radius^2
uniform vec3 lampLights[3];

vec3 ambientLight(vec3 normal)
{
    return equatorLight + max(normal.y, 0.0) * (skyLight - equatorLight) + max(-normal.y, 0.0) * (groundLight - equatorLight);
}

float hazeAt(vec3 place)
{
    float away = distance(eye, place);
    return max(clamp((away - hazeRange.x) * hazeRange.y, 0.0, hazeRange.z), clamp((away - horizon.x) * horizon.y, 0.0, 1.0));
}

// The sum of several lamps, reduced the more the brighter it is, so that overlapping flashes and flames don't overexpose anything.
vec3 capped(vec3 lampLight)
{
    return lampLight / (1.0 + 0.5 * max(lampLight.r, max(lampLight.g, lampLight.b)));
}

// The place to read in the ground map. For walls it is a little in front of them, so that they get the light that falls there.
vec2 groundMapAt(vec3 place, vec3 normal)
{
    return (place.xz + normal.xz * 0.55 - groundMapPlace.xy) * groundMapPlace.zw;
}

// How much of the ground map's light and shade reaches a place.
vec2 groundMapReach(vec3 place, vec3 normal)
{
    float facing = clamp(normal.y * 0.5 + 0.75, 0.45, 1.0);
    return vec2(facing * clamp(1.25 - place.y * 0.16, 0.0, 1.0) * 4.0 * lampStrength, clamp(1.0 - place.y / 2.4, 0.0, 1.0));
}

// The place in the shadow map, off the surface, so that it doesn't shade itself. The less the surface faces the sun, the further off.
vec3 shadowMapAt(vec3 place, vec3 normal, float bias)
{
    float off = 0.05 + 0.07 * (1.0 - abs(dot(normal, toSun)));
    vec3 seen = (toShadow * vec4(place + normal * off, 1.0)).xyz * 0.5 + 0.5;
    return vec3(seen.xy, seen.z - bias);
}
