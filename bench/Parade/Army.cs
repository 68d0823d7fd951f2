/*
 * Sets up one side of the parade: four troops, their soldiers, effects and banners, all in one
 * colour. Muster makes a troop, then places its soldiers around the troop's middle in world space;
 * they are not its children, and each Soldier follows through the Troop and Place given to him
 * here. The keys of Troops are the names under which the orders script finds them.
 */
using System.Numerics;
using Engine;

namespace Bench;

/// <summary>Four troops of ninety soldiers under one colour.</summary>
internal sealed class Army
{
    private const int Ranks = 6;
    private const int Files = 15;

    private readonly Material colours = new();
    private readonly Quaternion facing;
    private readonly ParadeContent content;

    public Army(ParadeContent content, Color colour, float side)
    {
        this.content = content;
        colours.SetColor("_TeamColor", colour);
        // The army at negative x is turned by 90 degrees and the other by -90, so they stand
        // opposed. It must be set before the first Muster, which reads it.
        facing = Angles.FromEuler(new Vector3(0f, side < 0f ? 90f : -90f, 0f));
        Troops = new Dictionary<string, Troop>
        {
            ["footmen"] = Muster("footman", new Vector3(side * 20f, 0f, -15.5f), 1.95f, 2.1f),
            ["riders"] = Muster("cavalry", new Vector3(side * 21f, 0f, 15.5f), 2.0f, 3.3f),
            ["archers"] = Muster("archer", new Vector3(side * 38f, 0f, -15.5f), 1.95f, 2.1f, "arrows"),
            ["mages"] = Muster("firemage", new Vector3(side * 42f, 0f, 15.5f), 2.0f, 2.2f, "firebolts"),
        };
    }

    public Dictionary<string, Troop> Troops { get; }

    private Troop Muster(string kind, Vector3 middle, float besides, float behind, string? shots = null)
    {
        var troop = new SceneObject(kind) { Position = middle, Rotation = facing }.Add<Troop>();
        troop.Dust = AddEffect(troop, "dust", 0f);
        troop.Shots = shots is null ? null : AddEffect(troop, shots, -42f);
        var figure = content.Figure($"Monster/{kind}");
        for (var i = 0; i < Ranks * Files; i++)
        {
            // Centred on the troop: 15 files give steps of -7 to 7, six ranks 2.5 to -2.5. With
            // spacings of 1.95 and 2.1, soldier 0 stands at (-13.65, 0, 5.25).
            var place = new Vector3((i % Files - (Files - 1) / 2f) * besides, 0f, ((Ranks - 1) / 2f - i / Files) * behind);
            place += new Vector3(Game.Current.Random.Range(-0.2f, 0.2f), 0f, Game.Current.Random.Range(-0.2f, 0.2f));
            var soldier = Place(figure, troop.Owner.ToWorld(place)).Add<Soldier>();
            (soldier.Troop, soldier.Place) = (troop, place);
        }
        // The banner gets no Soldier, so it stays behind when the troop moves off.
        Place(content.Figure("Scenery/banner"), troop.Owner.ToWorld(new Vector3(-besides * Files / 2f - 1f, 0f, behind * Ranks / 2f)));
        return troop;
    }

    private ParticleSystem AddEffect(Troop troop, string name, float rise)
    {
        var effect = content.Find<Template>($"effects/{name}.template").Instantiate(troop.Owner);
        (effect.LocalPosition, effect.LocalEulerAngles) = (new Vector3(0f, 1f, 0f), new Vector3(rise, 0f, 0f));
        return effect.Get<ParticleSystem>()!;
    }

    private SceneObject Place(Template figure, Vector3 position)
    {
        var placed = figure.Instantiate();
        (placed.Position, placed.Rotation) = (position, facing);
        // One material for the whole army, so a change to it recolours all its figures.
        placed.Get<ModelRenderer>()!.SharedMaterial = colours;
        return placed;
    }
}
