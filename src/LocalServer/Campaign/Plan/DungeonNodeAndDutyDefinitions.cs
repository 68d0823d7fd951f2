using System.Numerics;
using Engine;

namespace Floors;

/// <summary>
/// The nodes and duties of a floor, read from "content/floors". The server's rules use them, and the content builder passes them to the
/// scripts.
/// </summary>
internal sealed record DungeonNodeAndDutyDefinitions(int Number, string[] Name, Vector2 Start, DungeonNode[] Nodes, DungeonDuty[] Duties)
{
    /// <summary>Reads a floor from its file. The file's name is the floor's number.</summary>
    /// <exception cref="DataFileFormatException">The file does not describe a floor.</exception>
    public static DungeonNodeAndDutyDefinitions Read(string name, DataFileNode file) => new(
        int.TryParse(name, out var number) ? number : throw file.Error("a floor's file is called after its number"),
        file["Name"].Read<string[]>(), file["Start"].Read<Vector2>(),
        file["Nodes"].Read<DungeonNode[]>(), file["Duties"].Read<DungeonDuty[]>());

    public DungeonNode? FindNode(int id) => Array.Find(Nodes, node => node.Id == id);

    /// <summary>Returns the jail or airship whose timed run includes this monster; null if there is none.</summary>
    public DungeonNode? FindRunStarter(DungeonNode monster) => Array.Find(Nodes, node => node.Monsters.Contains(monster.Id));
}
