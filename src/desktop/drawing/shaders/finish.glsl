// Converts light to the colour of a pixel.
uniform sampler2DShadow shadowMap;
uniform vec2 pictureSize;
uniform vec3 grade; // saturation, brightness, vignette

// From 0 in shadow to 1 in the sun. The map weighs four neighbours for each place, so these two places together give shadows an edge of two
// to three texels, without steps.
float sunAt(vec3 at)
{
    vec3 aside = vec3(0.5 / vec2(textureSize(shadowMap, 0)), 0.0);
    return 0.5 * (texture(shadowMap, at - aside) + texture(shadowMap, at + aside));
}

// Converts light to a colour. Very bright light approaches full strength but keeps its hue, so that nothing is overexposed.
// WorldRenderer.BehindAll computes the same for the colour behind the world.
vec3 finish(vec3 light)
{
    vec3 color = sqrt(light * (1.0 + light * 0.12) / (1.0 + light * 0.62));
    color = mix(vec3(dot(color, vec3(0.3, 0.59, 0.11))), color, grade.x);
    color /= 1.0 + max(max(color.r, max(color.g, color.b)) - 0.92, 0.0);
    vec2 fromMiddle = gl_FragCoord.xy / pictureSize - 0.5;
    return color * (grade.y - grade.z * dot(fromMiddle, fromMiddle));
}
