/*
 * Turns each quad that InterfaceRenderer uploads into pixels, with one instance per quad and no
 * data per corner. The vertex stage spreads the quad over two triangles and hands its shape on
 * unchanged; the fragment stage works out how much of each pixel is covered and scales the
 * premultiplied colour by that. Locations 0 to 7 must keep the order and sizes of
 * InterfaceRenderer's attribute table, and the uniforms are looked up by name, so a change here
 * needs the same change there.
 */
namespace Grimsquad.Desktop.UserInterface;

/// <summary>The one pair of shaders for boxes, shadows, letters, icons and pictures. Edges are smooth without multisampling.</summary>
internal static class InterfaceShader
{
    /// <summary>
    /// Corners come from gl_VertexID alone: 0 and 3 are bottom left, 2 and 4 top right. The quad
    /// grows by a margin while box keeps the true size: with a half width of 20 and a softness of
    /// -8, the margin is 9, so share reaches 1.45 and place 29. After clamping to the clip, share
    /// is computed again, or gradients and atlas coordinates would be squeezed into what is left.
    /// Turned quads can't be clamped that way, so the fragment stage discards their pixels outside.
    /// Colours arrive as 0 to 1, but flags as raw 0 to 255.
    /// </summary>
    public const string Vertex = """
        #version 330 core
        layout(location = 0) in vec2 center;
        layout(location = 1) in vec4 axes; // from the centre to the right side and to the top
        layout(location = 2) in vec2 shape; // radius; outline, or below 0 softness
        layout(location = 3) in vec4 source;
        layout(location = 4) in vec4 clip;
        layout(location = 5) in vec4 startColor;
        layout(location = 6) in vec4 endColor;
        layout(location = 7) in vec4 flags; // kind, sideways, grey, cut

        uniform vec2 screen;

        out vec2 place; // in pixels from the centre; of a stencil, in the atlas
        out vec4 color;
        flat out vec4 box; // half its width and height, radius, outline or softness
        flat out ivec3 look; // kind, grey, turned
        flat out vec4 window;
        out vec2 fromCenter; // in pixels
        flat out float sweep; // the share that shows, clockwise from the top

        void main()
        {
            vec2 corner = vec2(gl_VertexID == 1 || gl_VertexID == 2 || gl_VertexID == 4, gl_VertexID == 2 || gl_VertexID == 4 || gl_VertexID == 5) * 2.0 - 1.0;
            vec2 halfSize = vec2(length(axes.xy), length(axes.zw));
            bool isStencil = flags.x == 1.0, isTurned = axes.y != 0.0 || axes.z != 0.0;
            float margin = isStencil ? 0.0 : max(-shape.y, 0.0) + 1.0; // room for the soft edge
            vec2 share = corner * (halfSize + margin) / halfSize;
            vec2 at = center + axes.xy * share.x + axes.zw * share.y;
            if (!isTurned)
            {
                // Clip here, so that the fragment shader doesn't have to.
                at = clamp(at, clip.xy, clip.zw);
                share = (at - center) / vec2(axes.x, axes.w);
            }
            place = isStencil ? mix(source.xy, source.zw, share * 0.5 + 0.5) : share * halfSize;
            color = mix(startColor, endColor, clamp(flags.y > 0.0 ? share.x * 0.5 + 0.5 : 0.5 - share.y * 0.5, 0.0, 1.0));
            color.rgb *= color.a;
            box = vec4(halfSize, min(shape.x, min(halfSize.x, halfSize.y)), shape.y);
            look = ivec3(flags.xz, isTurned);
            window = clip;
            fromCenter = share * halfSize;
            sweep = 1.0 - flags.w / 255.0;
            gl_Position = vec4(at / screen * 2.0 - 1.0, 0.0, 1.0);
        }
        """;

    /// <summary>
    /// The distance to the rounded edge is negative inside. An outline of 2 keeps only distances
    /// from -2 to 0; a softness of -8 fades from full at -8 to nothing at 8, which the vertex
    /// stage's margin has room for. fwidth stays ahead of the branches, as derivatives are
    /// undefined where neighbouring pixels part ways. Up to half a turn, the sweep keeps what lies
    /// within both lines, beyond that what lies within either: 0.25 leaves the upper right quarter.
    /// Rank runs from 0 to 15, so colours shift by less than half a step of 1/255.
    /// </summary>
    public const string Fragment = """
        #version 330 core
        in vec2 place;
        in vec4 color;
        flat in vec4 box;
        flat in ivec3 look;
        flat in vec4 window;
        in vec2 fromCenter;
        flat in float sweep;

        uniform sampler2D atlas;
        uniform sampler2D picture;

        out vec4 result; // multiplied by its alpha

        void main()
        {
            vec2 beyond = abs(place) - box.xy + box.z;
            float distance = length(max(beyond, 0.0)) + min(max(beyond.x, beyond.y), 0.0) - box.z;
            distance = box.w > 0.0 ? abs(distance + box.w * 0.5) - box.w * 0.5 : distance;
            float cover = clamp(0.5 - distance / (1.0 + max(-box.w * 2.0 - 1.0, 0.0)), 0.0, 1.0);
            cover = box.w < 0.0 ? cover * cover * (3.0 - 2.0 * cover) : cover;
            vec4 paint = color;
            vec4 slope = fwidth(color);

            if (look.x == 1)
                cover = textureLod(atlas, place, 0.0).r;
            if (look.x == 2)
                paint *= textureLod(picture, place / box.xy * 0.5 + 0.5, 0.0);
            if (sweep < 1.0)
            {
                // Keep what is between two lines from the centre: one points up, the other turns like the hand of a clock.
                float angle = sweep * 6.2831853;
                float within = sin(angle) * fromCenter.y - cos(angle) * fromCenter.x;
                cover *= clamp(sweep <= 0.5 ? min(fromCenter.x, within) : max(fromCenter.x, within) + 1.0, 0.0, 1.0);
            }
            if (look.y == 1)
                paint.rgb = vec3(dot(paint.rgb, vec3(0.3, 0.59, 0.11)));
            if (look.z == 1 && (any(lessThan(gl_FragCoord.xy, window.xy)) || any(greaterThan(gl_FragCoord.xy, window.zw))))
                discard;
            result = paint * cover;
            if (slope.r + slope.g + slope.b + slope.a > 0.00001)
            {
                // Long gradients would show stripes, so each of 16 neighbouring pixels is rounded a little differently. The alpha needs
                // more of that, because what shines through is rounded, too.
                int y = int(gl_FragCoord.y), other = int(gl_FragCoord.x) ^ y;
                int rank = (other & 1) * 8 + (y & 1) * 4 + (other & 2) + (y >> 1 & 1);
                result += (float(rank) / 16.0 - 0.47) / 255.0 * vec4(1.0, 1.0, 1.0, -2.0) * cover;
            }
        }
        """;
}
