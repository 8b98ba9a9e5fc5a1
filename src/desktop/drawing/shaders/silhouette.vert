#include "limbs.glsl"

layout(location = 1) in vec3 normal;

uniform mat4 toPicture;
uniform vec3 eye;
// In metres; what is grown or shifted is lighter and makes the edge.
uniform float grown;
uniform vec3 shift;

out vec4 color;

// So far must something stand before a figure to hide it: the ground and the kerb at its feet don't.
const float slack = 0.45;

void main()
{
    vec4 paint = texelFetch(limbs, ivec2(37, row()), 0);
    color = grown + dot(shift, shift) > 0.0 ? mix(paint, vec4(1.0, 0.95, 0.85, 1.0) * min(paint.a * 1.2, 1.0), 0.6) : paint;
    mat3x4 limbAt = limbPlace();
    vec3 at = vec4(position, 1.0) * limbAt + normalize(vec4(normal, 0.0) * limbAt) * grown + shift;
    at += normalize(eye - at) * slack;
    // Those without one fall out of the picture.
    gl_Position = paint.a > 0.0 ? toPicture * vec4(at, 1.0) : vec4(2.0, 2.0, 2.0, 1.0);
}
