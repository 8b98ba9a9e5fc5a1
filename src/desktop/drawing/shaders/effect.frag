in vec4 color;

uniform float spared; // how much is left out of what covers, and half of it of what shines

out vec4 pixel;

void main()
{
    pixel = color * (1.0 - (color.a > 0.0 ? spared : 0.5 * spared));
}
