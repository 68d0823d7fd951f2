using System.Numerics;
using Engine;

namespace Floors;

/// <summary>
/// What happens on a floor, as "content/floors" tells it. The server plays by it, and the builder hands it to the scripts.
/// </summary>
internal sealed record FloorPlan(int Number, string[] Name, Vector2 Start, FloorNode[] Nodes, FloorDuty[] Duties)
{
    /// <summary>The file is called after the floor's number.</summary>
    /// <exception cref="DataFormatException">It is no floor.</exception>
    public static FloorPlan Read(string name, DataNode file) => new(
        int.TryParse(name, out var number) ? number : throw file.Error("a floor's file is called after its number"),
        file["Name"].Read<string[]>(), file["Start"].Read<Vector2>(),
            file["Nodes"].Read<FloorNode[]>(), file["Duties"].Read<FloorDuty[]>());

    public FloorNode? FindNode(int id) => Array.Find(Nodes, node => node.Id == id);

    /// <summary>The jail or the airship whose run a monster belongs to.</summary>
    public FloorNode? FindRunStarter(FloorNode monster) => Array.Find(Nodes, node => node.Monsters.Contains(monster.Id));
}
