namespace Grimsquad.Desktop.UserInterface;

/// <summary>The one pair of shaders for boxes, shadows, letters, icons and pictures. Edges are smooth without multisampling.</summary>
internal static class InterfaceShader
{
    public const string Vertex = """
        #version 330 core
        layout(location = 0) in vec2 center;
        layout(location = 1) in vec4 axes; // from the centre to the right side and to the top
        layout(location = 2) in vec2 shape; // radius; outline, or below 0 softness
        layout(location = 3) in vec4 source;
        layout(location = 4) in vec4 clip;
        layout(location = 5) in vec4 startColor;
        layout(location = 6) in vec4 endColor;
        layout(location = 7) in vec4 flags; // kind, sideways, grey

        uniform vec2 screen;

        out vec2 place; // in pixels from the centre
        out vec2 texel;
        out vec4 color;
        flat out vec2 halfSize;
        flat out vec3 edge; // radius, outline, softness
        flat out vec4 window;
        flat out vec2 look; // kind, grey

        void main()
        {
            vec2 corner = vec2(gl_VertexID == 1 || gl_VertexID == 2 || gl_VertexID == 4, gl_VertexID == 2 || gl_VertexID == 4 || gl_VertexID == 5) * 2.0 - 1.0;
            halfSize = vec2(length(axes.xy), length(axes.zw));
            float margin = flags.x == 1.0 ? 0.0 : max(-shape.y, 0.0) + 1.0; // room for the soft edge
            place = corner * (halfSize + margin);
            vec2 share = place / halfSize;
            texel = mix(source.xy, source.zw, share * 0.5 + 0.5);
            color = mix(startColor, endColor, clamp(flags.y > 0.0 ? share.x * 0.5 + 0.5 : 0.5 - share.y * 0.5, 0.0, 1.0));
            edge = vec3(min(shape.x, min(halfSize.x, halfSize.y)), max(shape.y, 0.0), max(-shape.y, 0.0));
            window = clip;
            look = flags.xz;
            gl_Position = vec4((center + axes.xy * share.x + axes.zw * share.y) / screen * 2.0 - 1.0, 0.0, 1.0);
        }
        """;

    public const string Fragment = """
        #version 330 core
        in vec2 place;
        in vec2 texel;
        in vec4 color;
        flat in vec2 halfSize;
        flat in vec3 edge;
        flat in vec4 window;
        flat in vec2 look;

        uniform sampler2D atlas;
        uniform sampler2D picture;

        out vec4 result; // multiplied by its alpha

        void main()
        {
            if (any(lessThan(gl_FragCoord.xy, window.xy)) || any(greaterThan(gl_FragCoord.xy, window.zw)))
                discard;
            vec4 paint = vec4(color.rgb, 1.0);
            float cover;
            if (look.x == 1.0)
            {
                cover = texture(atlas, texel).r;
            }
            else
            {
                vec2 beyond = abs(place) - halfSize + edge.x;
                float distance = length(max(beyond, 0.0)) + min(max(beyond.x, beyond.y), 0.0) - edge.x;
                if (edge.z > 0.0)
                {
                    cover = smoothstep(0.0, 1.0, 0.5 - distance / (2.0 * edge.z));
                }
                else
                {
                    if (edge.y > 0.0)
                        distance = abs(distance + edge.y * 0.5) - edge.y * 0.5;
                    cover = clamp(0.5 - distance, 0.0, 1.0);
                }
                if (look.x == 2.0)
                    paint *= texture(picture, texel);
            }
            if (look.y > 0.0)
                paint.rgb = vec3(dot(paint.rgb, vec3(0.3, 0.59, 0.11)));
            result = paint * color.a * cover;
        }
        """;
}
