using System.Numerics;
using Engine;

namespace ContentBuilder;

/// <summary>The terrain of the world map, which is an island. Positions are in squares from the south-western corner.</summary>
public sealed class WorldMapTerrainDefinition
{
    /// <summary>The number of blocks along each side of the map.</summary>
    public int Blocks { get; set; } = 16;

    /// <summary>The number of squares along each side of a block.</summary>
    public int BlockSize { get; set; } = 10;

    /// <summary>Random seed. Another number gives another island with the same properties.</summary>
    public int Seed { get; set; }

    /// <summary>The approximate width of the sea around the island, in squares.</summary>
    public float SeaWidth { get; set; } = 12f;

    /// <summary>Colours of the ground under water, from the shore to the greatest depth.</summary>
    public Color[] DepthColors { get; set; } = [Color.White];

    /// <summary>The climate zones of the island. Each position belongs to the zone with the nearest centre.</summary>
    public ClimateZoneDefinition[] Climates { get; set; } = [new()];

    /// <summary>The rivers and lakes. A river with a single point is a lake.</summary>
    public LandscapePolyline[] Rivers { get; set; } = [];

    /// <summary>The roads. They get bridges where they cross water.</summary>
    public LandscapePolyline[] Roads { get; set; } = [];

    /// <summary>The mountain ranges. The wider a range, the higher it is.</summary>
    public LandscapePolyline[] Mountains { get; set; } = [];

    /// <summary>Names of the house figures in towns: the first stands in the centre, the others at random positions around it.</summary>
    public string[] Houses { get; set; } = [];

    /// <summary>Names of the figures of the farms around the player's city and the towns.</summary>
    public string[] Farms { get; set; } = [];

    public LandscapeProp[] Props { get; set; } = [];

    /// <summary>The type of a square, as scripts receive it; "content/lua/World/Ground.lua" has the same order.</summary>
    public enum WorldMapGroundType { Water, Meadow, Forest, Mountain, Desert, Snow, Marsh }

    public sealed class ClimateZoneDefinition
    {
        public Vector2 At { get; set; }

        public WorldMapGroundType Ground { get; set; } = WorldMapGroundType.Meadow;

        public Color[] Grass { get; set; } = [Color.White];

        /// <summary>Colour of bare earth: roads, shores and the ground in towns.</summary>
        public Color Earth { get; set; } = Color.Parse("#dcc48c");

        /// <summary>Colours of the mountains, from foot to peak.</summary>
        public Color[] Rock { get; set; } = [Color.Parse("#8f9a80"), Color.Parse("#8d8f9a"), Color.Parse("#a9adbb"), Color.White];

        /// <summary>Maximum height of the hills.</summary>
        public float HillHeight { get; set; } = 1.2f;

        /// <summary>The fraction of the land that is covered by woods, from 0 to 1.</summary>
        public float WoodedFraction { get; set; } = 0.3f;

        /// <summary>Names of the figures of the trees. A name that is listed twice is used twice as often.</summary>
        public string[] Trees { get; set; } = [];

        /// <summary>Names of the figures of flowers, stones and other small objects on the ground.</summary>
        public string[] SmallProps { get; set; } = [];
    }
}
