in vec4 color;

uniform float spared; // how much fainter the effects are

out vec4 pixel;

void main()
{
    pixel = color * (1.0 - spared);
}
