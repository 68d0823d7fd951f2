/*
 * Builds small figure sources in a temporary "figures" area and checks either the meshes, nodes
 * and clips of the resulting bundle or the text of the error. The constructor writes a shared
 * part, body.part, which a figure takes over with "use body". xUnit creates a new instance per
 * test case, so files written by one case are not seen by another. IsSeenFromOutside supports the
 * first test by checking the winding of a triangle.
 */
using System.Numerics;
using Engine;
using Xunit;

public sealed class FigureBuildTests : ContentFolder
{
    /// <summary>
    /// "both" asks for a mirrored twin: ArmR at 1 2 0 also yields ArmL at -1 2 0. The test of the
    /// built figure depends on these numbers, so change them together.
    /// </summary>
    public FigureBuildTests() : base("figures") => Write("parts/body.part", """
        color coat team
        node Bip
        node ArmR in Bip at 1 2 0 turn 0 0 90 both
        node Sword in ArmR at 0 0 1
        part Bip coat box 1 2 1
        part ArmR #ff8000 box 0.2 1 0.2 both
        part Sword #ffffff sheet 0 0 1 0 0 1
        clip Wave 2
        move ArmR turn 0 0 0 0  50 40 0 0 both
        event 25 OnSkillName int 3 text steel
        """);

    [Fact]
    public void Figures_are_built_with_colors_mirrored_parts_and_clips()
    {
        // The figure adjusts what it uses: it gives the coat another color and shortens Wave from
        // 2 to 1.
        Write("Monster/guard.figure", "use body\ncolor coat team#808080 # a darker shade\nclip Wave 1");
        Build();
        using var game = new Game();
        var guard = OpenBundle("figures/monster").Load<Template>("assets/resources/model/monster/guard.glb")!.Instantiate();
        var model = guard.Get<ModelRenderer>()!;
        Assert.Equal(["Bip", "ArmR", "ArmL"], model.Meshes.Select(p => p.Node.Name)); // the sword is part of the arm
        Assert.Equal(new Vector3(-1f, 2f, 0f), guard.Child("Bip/ArmL")!.LocalPosition);
        // Mirroring turns the 90 degrees of ArmR into -90, which reads as 270.
        Assert.Equal(270f, guard.Child("Bip/ArmL")!.LocalEulerAngles.Z, 0.01f);

        var (coat, arm) = (model.Meshes[0].Mesh, model.Meshes[1].Mesh);
        // The highest byte of Rgba is alpha. A "team" color such as the coat is built with alpha
        // 0, while the plain color of the arm keeps 255.
        Assert.All(coat.Vertices, v => Assert.Equal(0u, v.Rgba >> 24));
        Assert.All(arm.Vertices, v => Assert.Equal(255u, v.Rgba >> 24));
        Assert.All(coat.Indices.Chunk(3), t => Assert.True(IsSeenFromOutside(coat, t)));

        var clip = Assert.Single(model.Model!.Clips);
        // The event at 25 lands at 0.25 because the figure set the length of the clip to 1.
        Assert.Equal(("Wave", 1f, new AnimationEvent(0.25f, "OnSkillName", "steel", 3)), (clip.Name, clip.Length, clip.Events[0]));
    }

    [Theory]
    [InlineData("node A\npart A red box 1 1 1", "(2): there is no colour \"red\"")]
    [InlineData("node A\n\npart B #ffffff box 1 1 1", "(3): there is no node \"B\"")]
    [InlineData("node A\npart A #ffffff box 1 1 high", "(2): expected a size, not \"high\"")]
    [InlineData("use body\nmove Bip turn 0 0 0", "(2): expected a time and three numbers, but the line ends")]
    [InlineData("use nobody", "(1): there is no file \"nobody.part\"")]
    [InlineData("use body\nuse arms", "(1): \"arms.part\" includes itself", "parts/legs.part")]
    public void Invalid_figures_are_reported_with_their_line(string source, string error, string file = "Monster/guard.figure")
    {
        Write("parts/legs.part", "use arms");
        Write("parts/arms.part", "\nuse legs");
        Write("Monster/guard.figure", source);
        Assert.StartsWith($"content/figures/{file}{error}", ErrorsOfBuild());
    }

    [Fact]
    public void Imported_models_are_fully_validated()
    {
        Write("Monster/guard.figure", "node Bip\npart Bip #ffffff box 1 2 1");
        Build();
        var bytes = ZipFileReader.ReadFile($"{Output}/pkg/res/figures/monster.bundle/Assets/resources/Model/Monster/guard.glb")!;
        // The "../" leaves the "figures" area, so a model built from a figure comes back as an
        // imported one.
        Write("../resources/Model/sound.glb", bytes);
        Assert.True(Build());

        // The binary data follows the file header and the JSON chunk; each of the two chunks has a header of its own.
        var data = 12 + 8 + BitConverter.ToInt32(bytes, 12) + 8;
        // Overwrites the first number of the binary data and leaves the lengths intact, so the
        // file can still be taken apart and the error has to come from checking the values.
        BitConverter.TryWriteBytes(bytes.AsSpan(data), float.NaN);
        Write("../resources/Model/damaged.glb", bytes);
        Assert.StartsWith("content/resources/Model/damaged.glb", ErrorsOfBuild());
    }

    /// <summary>
    /// The cross product of two edges gives the side from which the corners run in order. It must
    /// agree with the stored normal and point away from the centre of the mesh; the second
    /// condition suits convex shapes such as the box of the coat.
    /// </summary>
    private static bool IsSeenFromOutside(Mesh mesh, int[] triangle)
    {
        var a = mesh.Vertices[triangle[0]];
        var b = mesh.Vertices[triangle[1]];
        var c = mesh.Vertices[triangle[2]];
        var outwards = Vector3.Cross(b.Position - a.Position, c.Position - a.Position);
        return Vector3.Dot(outwards, a.Normal) > 0f && Vector3.Dot(outwards, a.Position - mesh.Bounds.Centre) > 0f;
    }
}
