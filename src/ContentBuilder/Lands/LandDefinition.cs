using System.Numerics;
using Engine;

namespace ContentBuilder;

/// <summary>A piece of land as its file describes it. Lengths are in steps; the middle of the land is at 0.</summary>
public sealed class LandDefinition
{
    /// <summary>From west to east and from south to north.</summary>
    public Vector2 Size { get; set; } = new(160f, 120f);

    /// <summary>The width of the ground's faces.</summary>
    public float Grain { get; set; } = 2.5f;

    /// <summary>Another number gives another land of the same kind.</summary>
    public int Seed { get; set; }

    /// <summary>Half the width and half the depth of the level ground in the middle; around it the hills begin.</summary>
    public Vector2 Level { get; set; } = new(40f, 30f);

    /// <summary>If there are any, these are the level ground, in place of the middle.</summary>
    public GroundStroke[] Clearings { get; set; } = [];

    /// <summary>Height of a step at the edge of the level ground. Below 0 the land falls into water there.</summary>
    public float Cliff { get; set; }

    /// <summary>Height of the hills at their foot's distance of 60 steps.</summary>
    public float Hills { get; set; } = 16f;

    /// <summary>Shades of the meadow.</summary>
    public Color[] Grass { get; set; } = [Color.Parse("#86b04c"), Color.Parse("#a9c25c"), Color.Parse("#6c9a48")];

    /// <summary>What the meadow turns into on the heights.</summary>
    public Color Heath { get; set; } = Color.Parse("#87a468");

    /// <summary>Shades of ways, shores and trodden places.</summary>
    public Color[] Earth { get; set; } = [Color.Parse("#cbb07a"), Color.Parse("#b99a66")];

    public Color Water { get; set; } = Color.Parse("#6fbfdc");

    /// <summary>Shades that the water has in place of its one colour.</summary>
    public Color[] Currents { get; set; } = [];

    public GroundStroke[] Ways { get; set; } = [];

    public GroundStroke[] Rivers { get; set; } = [];

    /// <summary>Height of the mountains that stand around the land, too far away to be reached; 0 for none.</summary>
    public float Mountains { get; set; }

    public Prop[] Things { get; set; } = [];

    public Vegetation[] Plants { get; set; } = [];

    /// <summary>Earth without grass, a clearing or a riverbed along a bent line, or around a single point.</summary>
    public sealed class GroundStroke
    {
        public float Width { get; set; } = 3f;

        public Vector2[] Points { get; set; } = [];
    }

    /// <summary>Stands on the ground at a certain place.</summary>
    public sealed class Prop
    {
        /// <summary>A figure of the folder "Scenery".</summary>
        public string Kind { get; set; } = "";

        public Vector2 At { get; set; }

        /// <summary>Degrees to the right.</summary>
        public float Turn { get; set; }

        public float Size { get; set; } = 1f;
    }

    /// <summary>What grows by chance.</summary>
    public sealed class Vegetation
    {
        /// <summary>Figures of the folder "Scenery". A name that stands twice comes twice as often.</summary>
        public string[] Kinds { get; set; } = [];

        public int Count { get; set; }

        /// <summary>How far from the level ground, at least and at most; less than 0 is on it.</summary>
        public Vector2 Distance { get; set; } = new(4f, 200f);

        /// <summary>It grows only north of this. Tall trees between the camera and a battle would hide it.</summary>
        public float NorthOf { get; set; } = float.NegativeInfinity;

        /// <summary>0 grows anywhere, towards 1 in ever fewer and denser groups.</summary>
        public float Grouped { get; set; }

        /// <summary>The smallest and the largest.</summary>
        public Vector2 Size { get; set; } = new(0.8f, 1.3f);
    }
}
