// Canopies and trees that make way for somebody whom they hide. Their shadows do the same.
uniform int yieldingCount;
uniform vec4 yielding[6]; // the middle of the lowest edge, and how far it has made way

// Returns where a corner is now. Canopies shrink to nothing, and trees to bushes.
vec3 yielded(vec3 at, vec2 toMiddle, float kind)
{
    if (kind != 1.0 && kind != 3.0)
        return at;
    for (int i = 0; i < yieldingCount; i++)
    {
        if (distance(at.xz + toMiddle, yielding[i].xz) < 0.4)
            return mix(at, yielding[i].xyz, yielding[i].w * (kind == 1.0 ? vec3(1.0) : vec3(0.56, 0.72, 0.56)));
    }
    return at;
}
