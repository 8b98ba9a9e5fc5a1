layout(location = 0) in vec3 position;

uniform mat4 toShadow;
uniform mat4 place;

void main()
{
    gl_Position = toShadow * (place * vec4(position, 1.0));
}
