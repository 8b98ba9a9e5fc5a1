namespace Grimsquad.Desktop.Drawing;

/// <summary>
/// The shaders for lit solids. Everything that draws with them calls <see cref="Place"/> or <see cref="PlaceScenery"/> first, so that it
/// doesn't depend on what was drawn before.
/// </summary>
internal sealed class SolidProgram(string fragmentFile) : ShaderProgram("solid.vert", fragmentFile)
{
    /// <summary>Sets where and how the next meshes are drawn.</summary>
    public void Place(in Matrix4x4 place, Vector3 tint, float alpha = 1)
    {
        Set("place", place);
        Set("tint", tint);
        Set("alpha", alpha);
    }

    /// <summary>For meshes whose corners already have their places in the world and their final colours.</summary>
    public void PlaceScenery(float alpha = 1) => Place(Matrix4x4.Identity, Vector3.One, alpha);
}
