using System.Numerics;
using Engine;

namespace ContentBuilder;

/// <summary>The definition of a landscape. Lengths are in world units; the centre of the landscape is at 0.</summary>
public sealed class LandscapeDefinition
{
    /// <summary>Reads the definition of a landscape and checks its values.</summary>
    /// <exception cref="DataFileFormatException">A value has the wrong type, or does not result in a valid landscape.</exception>
    public static LandscapeDefinition Read(DataFileNode file)
    {
        var landscape = file.Read<LandscapeDefinition>();
        if (landscape.Size.X <= 0f || landscape.Size.Y <= 0f)
            throw file[nameof(Size)].Error($"\"{nameof(Size)}\" must be greater than 0 in both directions");
        if (landscape.FaceSize <= 0f)
            throw file[nameof(FaceSize)].Error($"\"{nameof(FaceSize)}\" must be greater than 0");
        if (Array.FindIndex(landscape.Plants, plants => plants.Kinds.Length == 0) is >= 0 and var unknown)
            throw file[nameof(Plants)].Items[unknown].Error($"plants need \"{nameof(VegetationScatterSettings.Kinds)}\"");
        (string, LandscapePolyline[])[] all =
            [(nameof(Clearings), landscape.Clearings), (nameof(Paths), landscape.Paths), (nameof(Rivers), landscape.Rivers)];
        foreach (var (name, polylines) in all)
            if (Array.FindIndex(polylines, polyline => polyline.Points.Length == 0) is >= 0 and var empty)
                throw file[name].Items[empty].Error($"this needs \"{nameof(LandscapePolyline.Points)}\"");
        return landscape;
    }

    /// <summary>Size from west to east and from south to north.</summary>
    public Vector2 Size { get; set; } = new(160f, 120f);

    /// <summary>Width of the triangles of the ground. A smaller width gives the ground a finer shape.</summary>
    public float FaceSize { get; set; } = 2.5f;

    /// <summary>Random seed for terrain and plants. Another number gives another landscape with the same properties.</summary>
    public int Seed { get; set; }

    /// <summary>Half the width and half the depth of the level ground in the centre. The hills begin around it.</summary>
    public Vector2 Level { get; set; } = new(40f, 30f);

    /// <summary>
    /// Areas of level ground, each a wide line through its points. If there are any, they replace the level rectangle in the centre
    /// (<see cref="Level"/>).
    /// </summary>
    public LandscapePolyline[] Clearings { get; set; } = [];

    /// <summary>Height by which the land rises at the edge of the level ground. If negative, the land falls into water there.</summary>
    public float CliffHeight { get; set; }

    /// <summary>Height of the hills at a distance of 60 units from the level ground. They continue to rise beyond it.</summary>
    public float HillHeight { get; set; } = 16f;

    /// <summary>Colours between which the grass varies.</summary>
    public Color[] Grass { get; set; } = [Color.Parse("#86b04c"), Color.Parse("#a9c25c"), Color.Parse("#6c9a48")];

    /// <summary>Colour that gradually replaces the colours of the grass at greater heights.</summary>
    public Color UplandGrass { get; set; } = Color.Parse("#87a468");

    /// <summary>Colours between which the ground of paths and shores varies.</summary>
    public Color[] Earth { get; set; } = [Color.Parse("#cbb07a"), Color.Parse("#b99a66")];

    public Color Water { get; set; } = Color.Parse("#6fbfdc");

    /// <summary>Colours between which the surface of the water varies. If empty, all water has the colour <see cref="Water"/>.</summary>
    public Color[] WaterColors { get; set; } = [];

    public LandscapePolyline[] Paths { get; set; } = [];

    public LandscapePolyline[] Rivers { get; set; } = [];

    /// <summary>Maximum height of the mountains around the landscape, which are only a background; 0 for none.</summary>
    public float MountainHeight { get; set; }

    public LandscapeProp[] Props { get; set; } = [];

    public VegetationScatterSettings[] Plants { get; set; } = [];
}

/// <summary>A path, a clearing or a river, along a curve or around a single point.</summary>
public sealed class LandscapePolyline
{
    public float Width { get; set; } = 3f;

    public Vector2[] Points { get; set; } = [];
}

/// <summary>An object at a fixed position on the ground.</summary>
public sealed class LandscapeProp
{
    /// <summary>The name of the object's figure in the folder "figures/Scenery", such as "birch".</summary>
    public string Kind { get; set; } = "";

    public Vector2 At { get; set; }

    /// <summary>Rotation around the vertical axis in degrees, clockwise as seen from above.</summary>
    public float Rotation { get; set; }

    public float Size { get; set; } = 1f;
}

/// <summary>Plants at random positions.</summary>
public sealed class VegetationScatterSettings
{
    /// <summary>Names of figures in the folder "Scenery". A name that is listed twice is used twice as often.</summary>
    public string[] Kinds { get; set; } = [];

    public int Count { get; set; }

    /// <summary>Minimum and maximum distance of the plants from the edge of the level ground; negative on the level ground.</summary>
    public Vector2 Distance { get; set; } = new(4f, 200f);

    /// <summary>The plants grow only north of this z coordinate, so that no tall trees stand between the camera and a battle.</summary>
    public float NorthOf { get; set; } = float.NegativeInfinity;

    /// <summary>
    /// How much the plants keep together, from 0 to 1. At 0 they grow anywhere; the higher the value, the
    /// fewer and denser their groups.
    /// </summary>
    public float Clustering { get; set; }

    /// <summary>Minimum and maximum size.</summary>
    public Vector2 Size { get; set; } = new(0.8f, 1.3f);
}
