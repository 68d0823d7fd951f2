using System.Numerics;
using Engine;

namespace Bench;

/// <summary>Keeps his place in the troop and does what it does.</summary>
internal sealed class Soldier : Component
{
    // The postures that the soldiers' controller knows
    private const int Standing = 0;
    private const int Running = 2;
    private const int Fighting = 11;
    private const int Cheering = 14;

    /// <summary>A soldier who fell behind is faster than his troop.</summary>
    private const float CatchUp = 1.3f;

    private Animator animator = null!;
    private float pace;
    private float nextBlow;

    public Troop Troop { get; set; } = null!;

    /// <summary>His place, as seen from the middle of the troop.</summary>
    public Vector3 Place { get; set; }

    protected override void OnFirstFrame()
    {
        animator = Owner.Get<Animator>()!;
        pace = Game.Current.Random.Range(0.85f, 1.15f);
        animator.Speed = pace;
    }

    protected override void OnFixedStep()
    {
        var way = Troop.Owner.ToWorld(Place) - Owner.Position;
        var step = CatchUp * Troop.Speed * pace * Time.Delta;
        if (way.Length() > step)
        {
            Owner.Position += Vector3.Normalize(way) * step;
            Owner.Rotation = Quaternion.Slerp(Owner.Rotation, Angles.Look(way), 0.2f);
            animator.SetInt("state", Running);
            return;
        }
        Owner.Rotation = Quaternion.Slerp(Owner.Rotation, Troop.Owner.Rotation, 0.1f);
        animator.SetInt("state", Troop.Mood switch { Mood.Fights => Fighting, Mood.Cheers => Cheering, _ => Standing });
        if (Troop.Mood == Mood.Fights)
            Strike();
    }

    private void Strike()
    {
        if (Time.Now < nextBlow)
            return;
        if (nextBlow > 0f)
            animator.Play("Attack");
        nextBlow = Time.Now + Game.Current.Random.Range(0.9f, 3.2f);
    }
}
