// Cars and the like turn to glass where they hide the player. That needs two passes: first all that is solid, and the glass once everything
// behind it has been drawn.
uniform bool isSolid; // whether this is the first pass
uniform vec4 clearing; // the middle of the player, and the radius

const float glass = 0.36; // its opacity

// In metres: scenery below the kerb and beside the player stays, and the width of the glass's soft edge.
const float kerb = 0.35, beside = 0.1, edge = 0.5;

// Returns how solid the scenery is: 0 for glass, more towards its edge, and 1 elsewhere.
float solidity(vec3 at)
{
    vec3 way = at - eye, sight = clearing.xyz - eye;
    float before = dot(clearing.xz - at.xz, normalize(clearing.xz - eye.xz));
    if (before <= beside || at.y <= kerb)
        return 1.0;
    float passing = distance(way * (dot(sight, sight) / dot(way, sight)), sight); // metres from here to the line of sight
    return smoothstep(0.0, edge, max(passing - clearing.w, beside + edge - before));
}
