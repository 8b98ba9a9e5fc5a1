// Many figures are drawn with one call. Each has a row of texels: three for the position of each limb, then its tint, its silhouette and
// its alarm.
uniform sampler2D limbs;
uniform int firstRow;

layout(location = 0) in vec3 position;
layout(location = 3) in vec2 limb; // the limb's number, and whether the face is tinted

int row()
{
    return firstRow + gl_InstanceID;
}

mat3x4 limbPlace()
{
    int first = int(limb.x + 0.5) * 3;
    return mat3x4(texelFetch(limbs, ivec2(first, row()), 0), texelFetch(limbs, ivec2(first + 1, row()), 0),
        texelFetch(limbs, ivec2(first + 2, row()), 0));
}
