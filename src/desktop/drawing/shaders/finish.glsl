// Converts light to the colour of a pixel.
uniform sampler2D shadowMap;
uniform vec2 pictureSize;
uniform vec3 grade; // saturation, brightness, vignette

// From 0 in shadow to 1 in the sun. Weighing four neighbours by their distance gives shadows smooth edges without steps.
float sunAt(vec3 at)
{
    const float size = 1536.0;
    vec2 texel = at.xy * size - 0.5, share = fract(texel), first = (texel - share + 0.5) / size, last = first + 1.0 / size;
    vec4 nearest = vec4(
        texture(shadowMap, first).r, texture(shadowMap, vec2(last.x, first.y)).r,
        texture(shadowMap, vec2(first.x, last.y)).r, texture(shadowMap, last).r);
    vec4 lit = step(vec4(at.z), nearest);
    vec2 rows = mix(lit.xz, lit.yw, share.x);
    return mix(rows.x, rows.y, share.y);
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
