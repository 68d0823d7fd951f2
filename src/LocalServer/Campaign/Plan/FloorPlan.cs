using System.Numerics;
using Engine;

namespace Floors;

/// <summary>
/// The nodes and duties of a floor, read from "content/floors". The server's rules use it, and the content builder passes it to the
/// scripts.
/// </summary>
internal sealed record FloorPlan(int Number, string[] Name, Vector2 Start, FloorNode[] Nodes, FloorDuty[] Duties)
{
    /// <summary>Reads a floor from its file. The file's name is the floor's number.</summary>
    /// <exception cref="DataFormatException">The file does not describe a floor.</exception>
    public static FloorPlan Read(string name, DataNode file) => new(
        int.TryParse(name, out var number) ? number : throw file.Error("a floor's file is called after its number"),
        file["Name"].Read<string[]>(), file["Start"].Read<Vector2>(),
            file["Nodes"].Read<FloorNode[]>(), file["Duties"].Read<FloorDuty[]>());

    public FloorNode? FindNode(int id) => Array.Find(Nodes, node => node.Id == id);

    /// <summary>Returns the jail or airship whose timed run includes this monster; null if there is none.</summary>
    public FloorNode? FindRunStarter(FloorNode monster) => Array.Find(Nodes, node => node.Monsters.Contains(monster.Id));
}
