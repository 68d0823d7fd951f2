using System.Numerics;
using Engine;
using Floors;

namespace ContentBuilder;

/// <summary>A floor of the dungeon as its file describes it: what happens there, and what it looks like.</summary>
internal sealed class FloorDefinition
{
    /// <summary>What a node, a duty or a floor needs whose text lacks a language.</summary>
    public const string BothLanguages = "needs each text in English and in Chinese, as [\"Toll\", \"过路费\"]";

    private readonly DataNode file;

    /// <exception cref="DataFormatException">The file is no floor.</exception>
    public FloorDefinition(SourceFile source)
    {
        (file, Place) = (source.ReadData(), source.Place);
        file.AllowOnly("Name", "Start", "Nodes", "Duties", nameof(Land), nameof(Scene));
        (Plan, Land, Scene) =
            (FloorPlan.Read(source.Name, file), file[nameof(Land)].Read<LandDefinition>(), file[nameof(Scene)].Read<Setting>());
        TerrainSampler = new TerrainSampler(Land);
        if (LacksLanguage(Plan.Name))
            throw file["Name"].Error($"the floor {BothLanguages}");
    }

    public string Place { get; }

    public FloorPlan Plan { get; }

    /// <summary>The army walks on its clearings.</summary>
    public LandDefinition Land { get; }

    public TerrainSampler TerrainSampler { get; }

    public Setting Scene { get; }

    public static bool LacksLanguage(string[]? text) => text is not null && text.Length != TextKeyCheck.Languages.Length;

    public DataFormatException Error(string problem) => file.Error(problem);

    public DataFormatException Error(FloorNode node, string problem) =>
        file["Nodes"].Items[Array.IndexOf(Plan.Nodes, node)].Error($"node {node.Id} {problem}");

    public DataFormatException Error(FloorDuty duty, string problem) =>
        file["Duties"].Items[Array.IndexOf(Plan.Duties, duty)].Error($"duty {duty.Id} {problem}");

    /// <summary>What a floor has beyond a land.</summary>
    public sealed class Setting
    {
        public SceneEnvironment Look { get; set; } = new();

        /// <summary>How the sun is turned, in degrees.</summary>
        public Vector3 Sun { get; set; } = new(50f, 40f, 0f);

        public Color Sunlight { get; set; } = Color.White;

        public float Brightness { get; set; } = 0.75f;

        /// <summary>Of steep ground.</summary>
        public Color Rock { get; set; } = Color.Parse("#8d8a80");

        /// <summary>The water shines by itself: it is lava.</summary>
        public bool Glows { get; set; }

        /// <summary>An effect that hangs over the whole floor, drawn for a patch of 32 by 32 steps.</summary>
        public string? Air { get; set; }

        /// <summary>Where the army walks over water: each from one point to another.</summary>
        public LandDefinition.GroundStroke[] Bridges { get; set; } = [];
    }
}
