#include "scene.glsl"
#include "limbs.glsl"

layout(location = 1) in vec3 normal;
layout(location = 2) in vec4 paint; // a: 1 - its glow

uniform vec3 foremost; // the place of the foremost highlighted figure
uniform float gloom; // how dark the crowd around it is, from 0 to 1
uniform vec3 lift; // extra light for highlighted figures
uniform float calm; // how much bright light is reduced, from 0 to 1
uniform float clear; // how much of what is behind the leader shows through him
uniform float ahead; // from 0 at its own depth to 1 in front of everything

// The light on figures that are about to strike: they glow, nearly white above, so that it also shows on red clothes
const vec3 warning = vec3(1.0, 0.06, 0.1), hottest = vec3(1.5, 0.75, 0.6);
const vec3 sickly = vec3(0.08, 0.12, 0.08); // what black cloth reflects in the dark, or it would disappear

// Each face has a single colour, so everything but the shadow is computed here.
flat out vec3 softLight;
flat out vec3 sunShare;
out vec3 shadowAt;
flat out float cover; // 1 for solid figures, less if something shows through

void main()
{
    mat3x4 limbAt = limbPlace();
    vec4 tintAndFlash = texelFetch(limbs, ivec2(36, row()), 0);
    vec3 at = vec4(position, 1.0) * limbAt;
    vec3 facing = normalize(vec4(normal, 0.0) * limbAt);
    vec3 color = paint.rgb * mix(vec3(1.0), tintAndFlash.rgb, limb.y);
    // Below 0 this isn't a flash, but the paleness of a dead figure, which takes on the colour of the ground.
    float dead = max(-tintAndFlash.a, 0.0);
    vec3 dust = mix(vec3(0.4, 0.4, 0.48), vec3(0.62, 0.7, 0.84), snow * smoothstep(-0.9, 0.5, facing.y));
    // Some of its own colour stays, so that not all bodies are alike.
    color = mix(color, mix(dust * 0.85, vec3(dot(color, vec3(0.3, 0.59, 0.11))), 0.25), dead * 0.88) * (1.0 - 0.12 * dead);
    vec3 state = texelFetch(limbs, ivec2(38, row()), 0).xyz;
    float alarm = state.x; // how strongly it warns of its blow, from 0 to 1
    float infected = state.y; // 1 for living enemies, else 0
    float seenThrough = state.z; // how much of what is behind it shows through
    cover = (1.0 - clear) * (1.0 - seenThrough);
    float away = distance(at.xz, foremost.xz);
    vec3 albedo = color * color;
    float glow = 1.0 - paint.a;

    vec4 ground = textureLod(groundMap, groundMapAt(at, facing), 0.0);
    vec2 reach = groundMapReach(at, facing);
    vec3 lit = ground.rgb * ground.rgb * reach.x;
    // How dark the ground at a living enemy is, from 0 to 1. The darker, the more light he gets, also on black cloth.
    float darkness = infected * clamp(1.5 - 1.6 * dot(skyLight + sunLight * toSun.y + lit, vec3(0.3, 0.59, 0.11)), 0.0, 1.0);

    // In the dark, cloth gets as much light as by day, and the more of it the purer its colour is, because players know each kind of enemy
    // by that. Pale skin has enough light, and black cloth has no colour.
    float strongest = max(albedo.r, max(albedo.g, albedo.b));
    vec3 hue = albedo / max(strongest, 0.001);
    float purity = 1.0 - min(hue.r, min(hue.g, hue.b)), blackness = max(1.0 - 10.0 * strongest, 0.0);
    float need = darkness * clamp(min(1.0 - blackness, 1.6 - 2.4 * strongest), 0.0, 1.0), richness = need * purity * purity;
    vec3 vivid = albedo * (1.0 + 0.6 * need + 1.3 * richness) * mix(vec3(1.0), hue, 0.8 * richness) + sickly * darkness * blackness;

    float rim = max(dot(facing, toRim), 0.0);
    // The darker it is, the stronger is the key light, and with it the pale rim that lifts figures off the ground.
    vec3 light = albedo * (ambientLight(facing) + glow * glowStrength)
        + (rimLight + (0.6 + 1.4 * darkness) * keyLight * (1.0 - dead)) * rim * rim * (1.0 - 0.8 * dead);
    // Giants are hit all the time, and would always be pale.
    light += max(tintAndFlash.a, 0.0) * vec3(0.9, 0.75, 0.6) * (1.0 - 0.7 * calm);
    // Street lamps would overexpose pale skin, and make the dead stand out.
    light = light * mix(1.0, ground.a, reach.y) + albedo * lit * (1.0 - glow) * mix(0.75, 0.45, dead);
    vec3 lamps = vec3(0.0);
    for (int i = 0; i < lampCount; i++)
    {
        vec3 toLamp = lampPlaces[i].xyz - at;
        float square = dot(toLamp, toLamp);
        float near = max(1.0 - square * lampPlaces[i].w, 0.0);
        lamps += lampLights[i] * near * near * (0.55 + 0.75 * max(dot(facing, toLamp) * inversesqrt(square), 0.0));
    }
    light += albedo * capped(lamps);
    // Giants are darker than the people and the ground around them, but pale where the ground itself is dark.
    float dimming = calm * (1.0 - 0.7 * darkness);
    light *= mix(1.0, 0.42 / (1.0 + 0.8 * max(light.r, max(light.g, light.b))), dimming);

    // Haze hides living enemies less than the ground around them.
    float hidden = hazeAt(at) * (1.0 - 0.8 * infected);
    // Added after all shading, so that it also shows on black cloth.
    light += (vivid + 0.02) * (keyLight * (1.0 - dead) * (1.0 - 0.9 * dimming) + lift)
        * (0.3 + 0.7 * max(dot(facing, toKey), 0.0));
    // The crowd around the foremost figure is darker.
    float pressed = 1.0 - gloom * (1.0 - 0.6 * darkness) * (1.0 - alarm) * (1.0 - smoothstep(1.7, 3.0, away));
    vec3 heat = mix(warning * (0.5 + 0.5 * max(dot(facing, toKey), 0.0)), hottest, smoothstep(0.2, 1.0, facing.y));
    light = mix(light, heat, 0.4 * alarm * (1.0 - 0.6 * calm));
    softLight = mix(light * pressed, haze, hidden);
    sunShare = pressed * (1.0 - 0.4 * calm) * albedo * sunLight * max(dot(facing, toSun), 0.0) * (1.0 - glow) * (1.0 - hidden);
    shadowAt = shadowMapAt(at, facing, 0.0024);
    gl_Position = toPicture * vec4(at, 1.0);
    gl_Position.z = mix(gl_Position.z, -gl_Position.w, ahead);
}
