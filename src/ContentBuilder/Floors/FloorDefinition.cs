using System.Numerics;
using Engine;
using Floors;

namespace ContentBuilder;

/// <summary>The definition of a dungeon floor: its nodes and duties, its terrain and its environment.</summary>
internal sealed class FloorDefinition
{
    /// <summary>The end of the error message about a floor, node or duty that has a text in only one language.</summary>
    public const string MissingLanguageError = "needs each text in English and in Chinese, as [\"Toll\", \"过路费\"]";

    private readonly DataNode file;

    /// <summary>Reads the definition of a dungeon floor from its file.</summary>
    /// <exception cref="DataFormatException">The file does not define a valid floor.</exception>
    public FloorDefinition(SourceFile source)
    {
        (file, DisplayPath) = (source.ReadData(), source.DisplayPath);
        file.AllowOnly("Name", "Start", "Nodes", "Duties", nameof(Land), nameof(Scene));
        (Plan, Land, Scene) =
            (FloorPlan.Read(source.Name, file), LandDefinition.Read(file[nameof(Land)]), file[nameof(Scene)].Read<FloorEnvironment>());
        TerrainSampler = new TerrainSampler(Land);
        if (LacksLanguage(Plan.Name))
            throw file["Name"].Error($"the floor {MissingLanguageError}");
    }

    public string DisplayPath { get; }

    public FloorPlan Plan { get; }

    /// <summary>The floor's terrain and plants. The army can walk only on the terrain's clearings.</summary>
    public LandDefinition Land { get; }

    public TerrainSampler TerrainSampler { get; }

    public FloorEnvironment Scene { get; }

    public static bool LacksLanguage(string[]? text) => text is not null && text.Length != TextKeyCheck.Languages.Length;

    public DataFormatException Error(string problem) => file.Error(problem);

    public DataFormatException Error(FloorNode node, string problem) =>
        file["Nodes"].Items[Array.IndexOf(Plan.Nodes, node)].Error($"node {node.Id} {problem}");

    public DataFormatException Error(FloorDuty duty, string problem) =>
        file["Duties"].Items[Array.IndexOf(Plan.Duties, duty)].Error($"duty {duty.Id} {problem}");

    /// <summary>The environment of a floor: what it has in addition to its terrain.</summary>
    public sealed class FloorEnvironment
    {
        public SceneEnvironment Atmosphere { get; set; } = new();

        /// <summary>Rotation of the sunlight around the x, y and z axes, in degrees.</summary>
        public Vector3 SunRotation { get; set; } = new(50f, 40f, 0f);

        public Color SunColor { get; set; } = Color.White;

        public float SunBrightness { get; set; } = 0.75f;

        /// <summary>Colour of ground that is too steep for grass.</summary>
        public Color RockColor { get; set; } = Color.Parse("#8d8a80");

        /// <summary>Whether the floor's water glows, which turns it into lava.</summary>
        public bool HasGlowingWater { get; set; }

        /// <summary>
        /// Name of a visual effect that fills the air, such as "Animation/effect/AirOfSummer"; null for none. It is made for an area of 32
        /// by 32 units, and repeated over the whole floor.
        /// </summary>
        public string? AirEffect { get; set; }

        /// <summary>The floor's bridges over water. Each runs straight from its first point to its last.</summary>
        public LandDefinition.LandscapePolyline[] Bridges { get; set; } = [];
    }
}
