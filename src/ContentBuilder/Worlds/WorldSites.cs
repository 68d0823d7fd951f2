using System.Numerics;
using Engine;

namespace ContentBuilder;

/// <summary>A place that the server knows. The land is made level for it.</summary>
/// <param name="At">Its middle.</param>
/// <param name="Radius">How far the level ground reaches.</param>
/// <param name="Source">Where it is written.</param>
internal sealed record WorldSite(Vector2 At, float Radius, DataNode Source);

/// <summary>The places of "server/world.json".</summary>
internal sealed class WorldSites(DataNode file)
{
    private const float HomeRadius = 3f;
    private const float TownRadius = 2.6f;
    private const float LairRadius = 1.5f;

    public WorldSite Home { get; } = Read(file["home"], HomeRadius);

    public WorldSite[] Towns { get; } = [.. file["towns"].Items.Select(town => Read(town["at"], TownRadius))];

    public WorldSite[] Lairs { get; } = [.. file["lairs"].Items.Select(lair => Read(lair, LairRadius))];

    public IEnumerable<WorldSite> Settlements => Towns.Prepend(Home);

    public IEnumerable<WorldSite> All => Settlements.Concat(Lairs);

    private static WorldSite Read(DataNode place, float radius) => new(place.Read<Vector2>(), radius, place);
}
