uniform mat4 place;

// Canopies and poles that make way for somebody whom they hide. Their shadows do the same.
uniform int yieldingCount;
uniform vec4 yielding[12]; // the middle of the lowest edge, and how far it has made way

// Returns where a corner of the mesh is now. Canopies shrink to the middle of their lowest edge, and poles get thin.
// toMiddle is in eighths of a metre.
vec3 placed(vec3 position, vec2 toMiddle, float kind)
{
    vec3 at = (place * vec4(position, 1.0)).xyz;
    if (kind != 1.0 && kind != 3.0)
        return at;
    vec2 middle = at.xz + (mat3(place) * vec3(toMiddle.x, 0.0, toMiddle.y)).xz / 8.0;
    for (int i = 0; i < yieldingCount; i++)
    {
        if (distance(middle, yielding[i].xz) < 0.4)
        {
            float away = yielding[i].w;
            if (kind == 3.0)
                return mix(at, yielding[i].xyz, vec3(0.4, 0.0, 0.4) * away);
            // It shrinks evenly, so that no flat crown lies on the ground for a moment.
            return mix(at, yielding[i].xyz, away);
        }
    }
    return at;
}
