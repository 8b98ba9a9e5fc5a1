#include "yielding.glsl"

layout(location = 0) in vec3 position;
layout(location = 3) in vec2 limb;
layout(location = 4) in vec2 toMiddle;

uniform mat4 toShadow;
uniform mat4 place;

void main()
{
    vec3 at = (place * vec4(position, 1.0)).xyz;
    gl_Position = toShadow * vec4(yielded(at, (mat3(place) * vec3(toMiddle.x, 0.0, toMiddle.y)).xz / 8.0, limb.x), 1.0);
}
