#include "limbs.glsl"

uniform mat4 toPicture;
uniform vec3 eye;
// In metres. Shifted figures form the edge.
uniform vec3 shift;
uniform vec4 edge; // its colour, and in a how much of it is mixed in
uniform float strength; // the edge's opacity, as a share of the silhouette's

out vec4 color;

// In metres. Only things this far in front of a figure hide it, not the ground and the kerb at its feet.
uniform float slack;

void main()
{
    vec4 paint = texelFetch(limbs, ivec2(37, row()), 0);
    color = dot(shift, shift) > 0.0 ? mix(paint, vec4(edge.rgb, 1.0) * min(paint.a * strength, 1.0), edge.a) : paint;
    vec3 at = vec4(position, 1.0) * limbPlace() + shift;
    at += normalize(eye - at) * slack;
    // Figures without a silhouette are moved out of the picture.
    gl_Position = paint.a > 0.0 ? toPicture * vec4(at, 1.0) : vec4(2.0, 2.0, 2.0, 1.0);
}
