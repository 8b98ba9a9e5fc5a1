#include "finish.glsl"

flat in vec3 softLight;
flat in vec3 sunShare;
in vec3 shadowAt;
flat in float cover;

out vec4 pixel;

void main()
{
    pixel = vec4(finish(softLight + sunShare * sunAt(shadowAt)), 1.0) * cover;
}
