using System.Numerics;
using Engine;

namespace ContentBuilder;

/// <summary>The world map as its file describes it: an island. Places count in squares from the south-western corner.</summary>
public sealed class WorldDefinition
{
    /// <summary>Blocks along each side.</summary>
    public int Blocks { get; set; } = 16;

    /// <summary>Squares along each side of a block.</summary>
    public int BlockSize { get; set; } = 10;

    /// <summary>Another number gives another world of the same kind.</summary>
    public int Seed { get; set; }

    /// <summary>About how wide the sea around the island is.</summary>
    public float Sea { get; set; } = 12f;

    /// <summary>Shades of the ground from the shore down into the deep.</summary>
    public Color[] Depths { get; set; } = [Color.White];

    /// <summary>Each place has the climate whose middle is nearest.</summary>
    public ClimateZone[] Climates { get; set; } = [new()];

    /// <summary>One with a single point is a lake.</summary>
    public LandDefinition.GroundStroke[] Rivers { get; set; } = [];

    /// <summary>They get bridges where they cross water.</summary>
    public LandDefinition.GroundStroke[] Roads { get; set; } = [];

    /// <summary>The wider a range, the higher.</summary>
    public LandDefinition.GroundStroke[] Mountains { get; set; } = [];

    /// <summary>What towns are built of: the first stands in the middle, the others around it by chance.</summary>
    public string[] Houses { get; set; } = [];

    /// <summary>What lies around them.</summary>
    public string[] Farms { get; set; } = [];

    public LandDefinition.Prop[] Things { get; set; } = [];

    /// <summary>What scripts learn of a square; "content/lua/World/Ground.lua" has the same order.</summary>
    public enum Ground { Water, Meadow, Forest, Mountain, Desert, Snow, Marsh }

    public sealed class ClimateZone
    {
        public Vector2 At { get; set; }

        public Ground Ground { get; set; } = Ground.Meadow;

        public Color[] Grass { get; set; } = [Color.White];

        /// <summary>Roads, shores and trodden places.</summary>
        public Color Earth { get; set; } = Color.Parse("#dcc48c");

        /// <summary>Shades of the mountains from their feet to their peaks.</summary>
        public Color[] Rock { get; set; } = [Color.Parse("#8f9a80"), Color.Parse("#8d8f9a"), Color.Parse("#a9adbb"), Color.White];

        /// <summary>Their height.</summary>
        public float Hills { get; set; } = 1.2f;

        /// <summary>How much of the land is wood, 0 to 1.</summary>
        public float Woods { get; set; } = 0.3f;

        /// <summary>What the woods consist of. A name that stands twice comes twice as often.</summary>
        public string[] Trees { get; set; } = [];

        /// <summary>What is strewn over the open land.</summary>
        public string[] Litter { get; set; } = [];
    }
}
