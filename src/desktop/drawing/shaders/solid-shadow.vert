#include "yielding.glsl"

layout(location = 0) in vec3 position;
layout(location = 3) in vec2 limb;
layout(location = 4) in vec2 toMiddle;

uniform mat4 toShadow;

void main()
{
    gl_Position = toShadow * vec4(placed(position, toMiddle, limb.x), 1.0);
}
