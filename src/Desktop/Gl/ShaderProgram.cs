using System.Numerics;
using System.Text;
using Raylib_cs;

namespace Desktop;

/// <summary>A shader of the folder "Shaders", built with the given switches.</summary>
internal sealed unsafe class ShaderProgram : IDisposable
{
    private readonly uint id;
    private readonly Dictionary<string, int> locations = [];

    public ShaderProgram(string name, params string[] switches)
    {
        var vertex = Read($"{name}.vert", switches);
        var fragment = Read($"{name}.frag", switches);
        fixed (byte* vertexText = vertex, fragmentText = fragment)
            id = Rlgl.LoadShaderCode((sbyte*)vertexText, (sbyte*)fragmentText);
        if (id == 0 || id == Rlgl.GetShaderIdDefault())
            throw new InvalidOperationException($"The shader \"{name}\" does not build on this machine; see the lines above.");
    }

    public void Use() => Rlgl.EnableShader(id);

    public void Set(string name, float value) => Set(name, &value, ShaderUniformDataType.Float);

    public void Set(string name, Vector2 value) => Set(name, &value, ShaderUniformDataType.Vec2);

    public void Set(string name, Vector3 value) => Set(name, &value, ShaderUniformDataType.Vec3);

    public void Set(string name, Vector4 value) => Set(name, &value, ShaderUniformDataType.Vec4);

    /// <summary>The shader multiplies it from the left, so it is handed over turned.</summary>
    public void Set(string name, Matrix4x4 value) => Rlgl.SetUniformMatrix(Place(name), Matrix4x4.Transpose(value));

    /// <summary>Puts a texture on a slot and tells the shader.</summary>
    public void SetTexture(string name, int slot, uint texture)
    {
        Set(name, &slot, ShaderUniformDataType.Int);
        Rlgl.ActiveTextureSlot(slot);
        Rlgl.EnableTexture(texture);
    }

    public void Dispose() => Rlgl.UnloadShaderProgram(id);

    private void Set(string name, void* value, ShaderUniformDataType type) => Rlgl.SetUniform(Place(name), value, (int)type, 1);

    private int Place(string name)
    {
        if (locations.TryGetValue(name, out var slot))
            return slot;
        fixed (byte* text = Encoding.ASCII.GetBytes(name + '\0'))
            return locations[name] = Rlgl.GetLocationUniform(id, (sbyte*)text);
    }

    private static byte[] Read(string file, string[] switches)
    {
        using var stream = typeof(ShaderProgram).Assembly.GetManifestResourceStream(file)
            ?? throw new FileNotFoundException($"The program holds no shader \"{file}\".");
        var source = new StringBuilder("#version 330\n");
        foreach (var name in switches)
            source.Append($"#define {name}\n");
        source.Append(new StreamReader(stream).ReadToEnd()).Append('\0');
        return Encoding.ASCII.GetBytes(source.ToString());
    }
}
