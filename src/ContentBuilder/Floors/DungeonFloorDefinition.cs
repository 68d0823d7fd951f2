using System.Numerics;
using Engine;
using Floors;

namespace ContentBuilder;

/// <summary>The definition of a dungeon floor: its nodes and duties, its terrain and its environment.</summary>
internal sealed class DungeonFloorDefinition
{
    /// <summary>The end of the error message about a floor, node or duty that has a text in only one language.</summary>
    public const string MissingLanguageError = "needs each text in English and in Chinese, as [\"Toll\", \"过路费\"]";

    private readonly DataFileNode file;

    /// <summary>Reads the definition of a dungeon floor from its file.</summary>
    /// <exception cref="DataFileFormatException">The file does not define a valid floor.</exception>
    public DungeonFloorDefinition(SourceFile source)
    {
        (file, DisplayPath) = (source.ReadData(), source.DisplayPath);
        file.AllowOnly("Name", "Start", "Nodes", "Duties", nameof(Land), nameof(Scene));
        Plan = DungeonNodeAndDutyDefinitions.Read(source.Name, file);
        Land = LandscapeDefinition.Read(file[nameof(Land)]);
        Scene = file[nameof(Scene)].Read<DungeonEnvironmentDefinition>();
        TerrainSampler = new TerrainSampler(Land);
        if (LacksLanguage(Plan.Name))
            throw file["Name"].Error($"the floor {MissingLanguageError}");
    }

    public string DisplayPath { get; }

    public DungeonNodeAndDutyDefinitions Plan { get; }

    /// <summary>The floor's terrain and plants. The army can walk only on the terrain's clearings.</summary>
    public LandscapeDefinition Land { get; }

    public TerrainSampler TerrainSampler { get; }

    public DungeonEnvironmentDefinition Scene { get; }

    public static bool LacksLanguage(string[]? text) => text is not null && text.Length != TextKeyCheck.Languages.Length;

    public DataFileFormatException Error(string problem) => file.Error(problem);

    public DataFileFormatException Error(DungeonNode node, string problem) =>
        file["Nodes"].Items[Array.IndexOf(Plan.Nodes, node)].Error($"node {node.Id} {problem}");

    public DataFileFormatException Error(DungeonDuty duty, string problem) =>
        file["Duties"].Items[Array.IndexOf(Plan.Duties, duty)].Error($"duty {duty.Id} {problem}");

    /// <summary>The environment of a floor: what it has in addition to its terrain.</summary>
    public sealed class DungeonEnvironmentDefinition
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
        public LandscapePolyline[] Bridges { get; set; } = [];
    }
}
