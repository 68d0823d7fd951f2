using System.Numerics;
using Engine;

namespace ContentBuilder;

/// <summary>A site on the world map: the player's city, a town or a lair. The terrain is levelled for it.</summary>
/// <param name="At">The centre.</param>
/// <param name="Radius">The radius of the level ground.</param>
/// <param name="Source">Its entry in the file, for error messages.</param>
internal sealed record WorldMapSite(Vector2 At, float Radius, DataFileNode Source);

/// <summary>Reads the positions of the sites from "server/world.json".</summary>
internal sealed class WorldMapSitePositions(DataFileNode file)
{
    private const float HomeRadius = 3f;
    private const float TownRadius = 2.6f;
    private const float LairRadius = 1.5f;

    public WorldMapSite Home { get; } = Read(file["home"], HomeRadius);

    public WorldMapSite[] Towns { get; } = [.. file["towns"].Items.Select(town => Read(town["at"], TownRadius))];

    public WorldMapSite[] Lairs { get; } = [.. file["lairs"].Items.Select(lair => Read(lair, LairRadius))];

    /// <summary>The sites where people live: the player's city and all towns.</summary>
    public IEnumerable<WorldMapSite> Settlements => Towns.Prepend(Home);

    public IEnumerable<WorldMapSite> All => Settlements.Concat(Lairs);

    private static WorldMapSite Read(DataFileNode place, float radius) => new(place.Read<Vector2>(), radius, place);
}
