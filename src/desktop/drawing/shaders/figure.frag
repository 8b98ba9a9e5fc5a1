#include "finish.glsl"

flat in vec3 softLight;
flat in vec3 sunShare;
in vec3 shadowAt;

uniform float clear; // how much of what is behind shows through

out vec4 pixel;

void main()
{
    pixel = vec4(finish(softLight + sunShare * sunAt(shadowAt)), 1.0) * (1.0 - clear);
}
