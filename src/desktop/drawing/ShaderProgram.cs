/*
 * Builds one GPU program from two embedded shader texts and sets its uniforms by name. The
 * constructor expands includes, compiles both texts and then scans them for uniform declarations,
 * which fill the table that every setter looks names up in. Setters change the program in use, so
 * call Use first.
 */
using System.Text;
using Raylib_cs;

namespace Grimsquad.Desktop.Drawing;

/// <summary>A vertex and a fragment shader from the folder "shaders", and the values of their uniforms.</summary>
internal unsafe class ShaderProgram : IDisposable
{
    private readonly string _files;
    private readonly uint _id;

    /// <summary>The places of all uniforms that the shaders declare; -1 if the driver left one out because nothing reads it.</summary>
    private readonly Dictionary<string, int> _places = [];

    public ShaderProgram(string vertexFile, string fragmentFile)
    {
        _files = $"{vertexFile} and {fragmentFile}";
        var (vertexText, fragmentText) = (ReadWithIncludes(vertexFile), ReadWithIncludes(fragmentFile));
        // GLSL wants the version before any other code, so it is added here and the shader files
        // must not bring their own.
        fixed (byte* vertex = Encode("#version 330 core\n" + vertexText), fragment = Encode("#version 330 core\n" + fragmentText))
            _id = Rlgl.LoadShaderCode((sbyte*)vertex, (sbyte*)fragment);
        // When compiling fails, raylib may hand back its default shader instead of 0.
        if (_id == 0 || _id == Rlgl.GetShaderIdDefault())
            throw new InvalidOperationException($"This system's graphics driver doesn't accept the shaders {_files}.");
        foreach (string line in (vertexText + fragmentText).Split('\n'))
        {
            // "uniform vec4 lamps[8];" splits into "uniform", "vec4", "lamps" and so on, which
            // yields "lamps". Declarations must start their line, with single spaces and one name
            // each.
            if (line.Split(' ', ';', '[') is ["uniform", _, var name, ..])
            {
                fixed (byte* text = Encode(name))
                    _places[name] = Rlgl.GetLocationUniform(_id, (sbyte*)text);
            }
        }
    }

    public void Use() => Rlgl.EnableShader(_id);

    public void Set(string name, int value) => Rlgl.SetUniform(PlaceOf(name), &value, (int)ShaderUniformDataType.Int, 1);
    public void Set(string name, float value) => Rlgl.SetUniform(PlaceOf(name), &value, (int)ShaderUniformDataType.Float, 1);
    public void Set(string name, Vector2 value) => Rlgl.SetUniform(PlaceOf(name), &value, (int)ShaderUniformDataType.Vec2, 1);
    public void Set(string name, Vector3 value) => Rlgl.SetUniform(PlaceOf(name), &value, (int)ShaderUniformDataType.Vec3, 1);
    public void Set(string name, Vector4 value) => Rlgl.SetUniform(PlaceOf(name), &value, (int)ShaderUniformDataType.Vec4, 1);

    // Raylib expects matrices by columns.
    public void Set(string name, in Matrix4x4 value) => Rlgl.SetUniformMatrix(PlaceOf(name), Matrix4x4.Transpose(value));

    public void Set(string name, ReadOnlySpan<Vector3> values)
    {
        // The length counts vectors, not floats.
        fixed (Vector3* first = values)
            Rlgl.SetUniform(PlaceOf(name), first, (int)ShaderUniformDataType.Vec3, values.Length);
    }

    public void Set(string name, ReadOnlySpan<Vector4> values)
    {
        fixed (Vector4* first = values)
            Rlgl.SetUniform(PlaceOf(name), first, (int)ShaderUniformDataType.Vec4, values.Length);
    }

    /// <summary>Binds a texture to a slot.</summary>
    public void SetTexture(string name, int slot, uint texture)
    {
        // The slot must be chosen before the texture is bound. The sampler then gets the slot's
        // number, not the texture's id.
        Rlgl.ActiveTextureSlot(slot);
        Rlgl.EnableTexture(texture);
        Set(name, slot);
    }

    public void Dispose() => Rlgl.UnloadShaderProgram(_id);

    private int PlaceOf(string name)
    {
        if (_places.TryGetValue(name, out int place))
            return place;
        // Storing -1 limits this message to once per name. OpenGL ignores values set at -1.
        Log.Error($"The shaders {_files} have no uniform \"{name}\".");
        return _places[name] = -1;
    }

    /// <summary>
    /// The native side reads up to the zero byte.
    /// </summary>
    private static byte[] Encode(string text) => Encoding.ASCII.GetBytes(text + '\0');

    private static string ReadWithIncludes(string file)
    {
        const string Include = "#include \"";
        using var stream = typeof(ShaderProgram).Assembly.GetManifestResourceStream(file)
            ?? throw new FileNotFoundException($"There is no shader \"{file}\" in the program.");
        using var reader = new StreamReader(stream);
        var text = new StringBuilder();
        // Cuts off the prefix and the closing quote, so nothing may follow that quote. Includes
        // may nest, but not in a circle.
        while (reader.ReadLine() is { } line)
            text.Append(line.StartsWith(Include, StringComparison.Ordinal) ? ReadWithIncludes(line[Include.Length..^1]) : line)
                .Append('\n');
        return text.ToString();
    }
}
