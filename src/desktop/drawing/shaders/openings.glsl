// Round windows in scenery that hides somebody. Windows near each other merge. Houses are open there, and lower things turn to glass. Glass
// needs two passes: first all that is solid, and the glass once everything behind it has been drawn.
uniform int pass; // 0: everything, 1: only what is solid, 2: only the glass
uniform float glass; // the opacity inside windows
uniform float edge; // the width of their soft edge in metres
uniform int windowCount;
uniform vec4 windows[6]; // the middle of a person, and the radius of his window

// In metres: scenery below the kerb and beside the person stays, and windows merge within this distance.
const float kerb = 0.35, beside = 0.1, merging = 0.8;

// Metres from a place to the line of sight through another one
float passing(vec3 at, vec3 place)
{
    vec3 way = at - eye, sight = place - eye;
    return distance(way * (dot(sight, sight) / dot(way, sight)), sight);
}

// Returns how solid the scenery is: 0 inside a window, more towards its edge, and 1 elsewhere.
float opened(vec3 at)
{
    float outside = 100.0;
    for (int i = 0; i < windowCount; i++)
    {
        float before = dot(windows[i].xz - at.xz, normalize(windows[i].xz - eye.xz));
        float away = before > beside && at.y > kerb
            ? max(passing(at, windows[i].xyz) - windows[i].w, beside + edge - before) : 100.0;
        float joined = max(merging - abs(outside - away), 0.0) / merging;
        outside = min(outside, away) - joined * joined * merging * 0.25;
    }
    return smoothstep(0.0, edge, outside);
}
