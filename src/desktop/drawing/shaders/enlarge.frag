uniform sampler2D picture;
uniform vec2 pictureSize; // of the enlarged picture

out vec4 pixel;

void main()
{
    pixel = texture(picture, gl_FragCoord.xy / pictureSize);
}
