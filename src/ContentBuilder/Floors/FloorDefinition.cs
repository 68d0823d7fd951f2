using System.Numerics;
using Engine;
using Floors;

namespace ContentBuilder;

/// <summary>The definition of a dungeon floor: its nodes and duties, its terrain and its environment.</summary>
internal sealed class FloorDefinition
{
    /// <summary>The end of the error message for a node, duty or floor with a text that lacks a language.</summary>
    public const string MissingLanguageError = "needs each text in English and in Chinese, as [\"Toll\", \"过路费\"]";

    private readonly DataNode file;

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

    /// <summary>The terrain. The army can walk on its clearings.</summary>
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
        public SceneEnvironment Look { get; set; } = new();

        /// <summary>Rotation of the sun in degrees.</summary>
        public Vector3 Sun { get; set; } = new(50f, 40f, 0f);

        public Color Sunlight { get; set; } = Color.White;

        public float Brightness { get; set; } = 0.75f;

        /// <summary>Colour of steep ground.</summary>
        public Color Rock { get; set; } = Color.Parse("#8d8a80");

        /// <summary>Whether the water glows, for lava.</summary>
        public bool Glows { get; set; }

        /// <summary>An effect that is repeated over the whole floor. It is made for an area of 32 by 32 units.</summary>
        public string? Air { get; set; }

        /// <summary>Bridges over water, each from its first point to its last.</summary>
        public LandDefinition.LandscapePolyline[] Bridges { get; set; } = [];
    }
}
