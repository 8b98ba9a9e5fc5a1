// Canopies and poles that make way for somebody whom they hide.
uniform int yieldingCount;
uniform vec4 yielding[12]; // the middle of the lowest edge, and how far it has made way
uniform bool showsYielding; // whether canopies that make way are drawn, or all others

const float canopyGlass = 0.3; // the opacity that a canopy keeps

// Moves a corner of the mesh, and returns the opacity that its object keeps: canopies turn to glass, and poles get thin.
float makeWay(inout vec3 at, vec2 middle, float kind)
{
    if (kind != 1.0 && kind != 3.0)
        return 1.0;
    for (int i = 0; i < yieldingCount; i++)
    {
        if (distance(middle, yielding[i].xz) < 0.4)
        {
            float away = yielding[i].w;
            if (kind == 1.0)
                return mix(1.0, canopyGlass, away);
            at = mix(at, yielding[i].xyz, vec3(0.4, 0.0, 0.4) * away);
            return 1.0;
        }
    }
    return 1.0;
}
