in vec4 color;

// In pixels: the width of a stripe and its gap. Stripes tell hidden people from paint on what hides them. 0 fills the shape.
uniform float stripe;

out vec4 pixel;

void main()
{
    bool isGap = stripe > 0.0 && fract((gl_FragCoord.x + gl_FragCoord.y) / stripe) > 0.5;
    pixel = isGap ? color * 0.35 : color;
}
