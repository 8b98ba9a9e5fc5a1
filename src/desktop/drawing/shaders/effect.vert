layout(location = 0) in vec3 position;
layout(location = 1) in vec4 paint; // multiplied by its alpha

uniform mat4 toPicture;

out vec4 color;

void main()
{
    color = paint;
    gl_Position = toPicture * vec4(position, 1.0);
}
