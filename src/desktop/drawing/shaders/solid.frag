#include "scene.glsl"
#include "finish.glsl"
#ifdef CLEARED
#include "clearing.glsl"
#endif

in float cover;
in vec3 softLight;
in vec3 sunShare;
in vec3 albedo;
in vec3 shadowAt;
in vec4 groundAt;
in vec4 worldAt;

out vec4 pixel;

void main()
{
#ifdef CLEARED
    float whole = solidity(worldAt.xyz);
    if (isSolid != (whole >= 1.0))
        discard;
    whole = mix(glass, 1.0, whole);
#else
    const float whole = 1.0;
#endif
    vec4 ground = texture(groundMap, groundAt.xy);
    // Transparent solids don't take the shade of the ground behind them.
    float open = mix(1.0, ground.a, groundAt.w * cover);
    vec3 light = softLight * open + sunShare * sunAt(shadowAt) * (0.5 + 0.5 * open) + albedo * ground.rgb * ground.rgb * groundAt.z;
    vec3 lamps = vec3(0.0);
    for (int i = 0; i < lampCount; i++)
    {
        vec3 toLamp = lampPlaces[i].xyz - worldAt.xyz;
        float reach = max(1.0 - dot(toLamp, toLamp) * lampPlaces[i].w, 0.0);
        lamps += lampLights[i] * reach * reach;
    }
    light += (albedo + 0.015) * capped(lamps);
    pixel = vec4(finish(mix(light, haze, worldAt.w)), 1.0) * (whole * cover);
}
