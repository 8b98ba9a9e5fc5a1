// Smooths edges: where the neighbours' brightness differs, it mixes colours along the edge.
uniform sampler2D picture;
uniform vec2 pictureSize;

out vec4 pixel;

float brightness(vec3 color)
{
    return dot(color, vec3(0.299, 0.587, 0.114));
}

float brightnessAt(ivec2 offset)
{
    ivec2 at = clamp(ivec2(gl_FragCoord.xy) + offset, ivec2(0), ivec2(pictureSize) - 1);
    return brightness(texelFetch(picture, at, 0).rgb);
}

void main()
{
    vec4 own = texelFetch(picture, ivec2(gl_FragCoord.xy), 0);
    float middle = brightness(own.rgb);
    float a = brightnessAt(ivec2(-1, -1)), b = brightnessAt(ivec2(1, -1)), c = brightnessAt(ivec2(-1, 1)), d = brightnessAt(ivec2(1, 1));
    float darkest = min(middle, min(min(a, b), min(c, d)));
    float brightest = max(middle, max(max(a, b), max(c, d)));

    // A loop that runs once or never, not a condition: software renderers can only skip loops.
    int edges = brightest - darkest < max(0.05, brightest * 0.13) ? 0 : 1;
    for (int i = 0; i < edges; i++)
    {
        vec2 pixelSize = 1.0 / pictureSize;
        vec2 at = gl_FragCoord.xy * pixelSize;
        vec2 along = vec2((c + d) - (a + b), (a + c) - (b + d));
        float least = min(abs(along.x), abs(along.y)) + max((a + b + c + d) * 0.03, 0.008);
        along = clamp(along / least, -6.0, 6.0) * pixelSize;

        own = 0.5 * (texture(picture, at - along * 0.25) + texture(picture, at + along * 0.25));
    }
    pixel = own;
}
