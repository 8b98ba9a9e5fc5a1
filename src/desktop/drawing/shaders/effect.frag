in vec4 color;

uniform float spared; // how much is left out of what covers

out vec4 pixel;

void main()
{
    pixel = color.a > 0.0 ? color * (1.0 - spared) : color;
}
