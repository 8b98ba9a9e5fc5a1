// Cars and the like turn to glass where they hide the player. That needs two passes: first all that is solid, and the glass once everything
// behind it has been drawn.
uniform bool isSolid; // whether this is the first pass
uniform vec4 clearing; // the middle of the player, and the radius

const float glass = 0.36; // its opacity

// In metres: scenery below the kerb and beside the player stays, and the width of the glass's soft edge.
const float kerb = 0.35, beside = 0.1, edge = 0.5;

// How solid the glass stays before his legs and his ring, which would otherwise seem to be on top of the car.
const float beforeLegs = 0.25;

// Returns how solid the scenery is: 0 for glass, more towards its edge, and 1 elsewhere.
float solidity(vec3 at)
{
    vec3 way = at - eye, sight = clearing.xyz - eye;
    float before = dot(clearing.xz - at.xz, normalize(clearing.xz - eye.xz));
    if (before <= beside || at.y <= kerb)
        return 1.0;
    vec3 off = way * (dot(sight, sight) / dot(way, sight)) - sight; // from his middle to what is seen here beside him, in metres
    float legs = beforeLegs * smoothstep(0.1, 0.45, -off.y);
    return max(legs, smoothstep(0.0, edge, max(length(off) - clearing.w, beside + edge - before)));
}
