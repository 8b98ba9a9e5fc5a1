in vec4 color;

uniform float spared; // how much fainter covering effects are; glowing ones are fainter by half of it

out vec4 pixel;

void main()
{
    pixel = color * (1.0 - (color.a > 0.0 ? spared : 0.5 * spared));
}
