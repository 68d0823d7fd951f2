/*
 * Builds an OpenGL program from a vertex and a fragment source embedded in the assembly, and sets
 * its uniforms. The constructor lets Read assemble both sources, then has rlgl compile and link
 * them. Each setter finds its uniform through LocationOf, which caches locations by name. OpenGL
 * writes uniforms to the program in use, so Use has to come before Set and SetTexture.
 */
using System.Numerics;
using System.Text;
using Raylib_cs;

namespace Desktop;

/// <summary>A shader from the folder "Shaders", compiled with the given preprocessor symbols.</summary>
internal sealed unsafe class ShaderProgram : IDisposable
{
    private readonly uint id;
    private readonly Dictionary<string, int> locations = [];

    public ShaderProgram(string name, params string[] symbols)
    {
        var vertex = Read($"{name}.vert", symbols);
        var fragment = Read($"{name}.frag", symbols);
        fixed (byte* vertexText = vertex, fragmentText = fragment)
            id = Rlgl.LoadShaderCode((sbyte*)vertexText, (sbyte*)fragmentText);
        // A failure can come back as 0 or as rlgl's own default shader, so both ids are rejected.
        if (id == 0 || id == Rlgl.GetShaderIdDefault())
            throw new InvalidOperationException($"The shader \"{name}\" could not be compiled; the lines above say why.");
    }

    public void Use() => Rlgl.EnableShader(id);

    public void Set(string name, float value) => Set(name, &value, ShaderUniformDataType.Float);

    public void Set(string name, Vector2 value) => Set(name, &value, ShaderUniformDataType.Vec2);

    public void Set(string name, Vector3 value) => Set(name, &value, ShaderUniformDataType.Vec3);

    public void Set(string name, Vector4 value) => Set(name, &value, ShaderUniformDataType.Vec4);

    /// <summary>Sets a matrix that the shader uses. It is transposed, since the shader multiplies it from the left.</summary>
    public void Set(string name, Matrix4x4 value) => Rlgl.SetUniformMatrix(LocationOf(name), Matrix4x4.Transpose(value));

    /// <summary>Binds a texture to a texture slot, and makes the shader's sampler of this name read that slot.</summary>
    public void SetTexture(string name, int slot, uint texture)
    {
        // The sampler holds the slot's number, not the texture's id. EnableTexture binds to the
        // active slot, so the slot has to be chosen first.
        Set(name, &slot, ShaderUniformDataType.Int);
        Rlgl.ActiveTextureSlot(slot);
        Rlgl.EnableTexture(texture);
    }

    public void Dispose() => Rlgl.UnloadShaderProgram(id);

    private void Set(string name, void* value, ShaderUniformDataType type) => Rlgl.SetUniform(LocationOf(name), value, (int)type, 1);

    private int LocationOf(string name)
    {
        if (locations.TryGetValue(name, out var location))
            return location;
        // The C side reads up to a zero byte, hence the appended one. A uniform that the linked
        // program lacks gives -1, which is cached too and which OpenGL ignores.
        fixed (byte* text = Encoding.ASCII.GetBytes(name + '\0'))
            return locations[name] = Rlgl.GetLocationUniform(id, (sbyte*)text);
    }

    private static byte[] Read(string file, string[] symbols)
    {
        using var stream = typeof(ShaderProgram).Assembly.GetManifestResourceStream(file)
            ?? throw new FileNotFoundException($"The program contains no shader file \"{file}\".");
        // GLSL wants the version before all else, so the shader files must leave it out. With the
        // symbol FOG, the second line is "#define FOG".
        var source = new StringBuilder("#version 330\n");
        foreach (var name in symbols)
            source.Append($"#define {name}\n");
        source.Append(new StreamReader(stream).ReadToEnd()).Append('\0');
        return Encoding.ASCII.GetBytes(source.ToString());
    }
}
