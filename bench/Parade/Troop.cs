using System.Numerics;
using Engine;

namespace Bench;

public enum Mood { Waits, Fights, Cheers }

/// <summary>Soldiers of one kind in rank and file. Its object goes along with them; the script gives it its orders.</summary>
public sealed class Troop : Component
{
    private Vector3 start;
    private Vector3 goal;

    public float Speed { get; set; } = 5f;

    public Mood Mood { get; private set; }

    /// <summary>Rises where they run.</summary>
    internal ParticleSystem Dust { get; set; } = null!;

    /// <summary>What they shoot in a fight; null for those who carry blades.</summary>
    internal ParticleSystem? Shots { get; set; }

    /// <summary>Goes so far ahead of where the troop first stood.</summary>
    public void Advance(float steps)
    {
        goal = start + Owner.Forward * steps;
        Mood = Mood.Waits;
    }

    public void Fight() => Mood = Mood.Fights;

    public void Cheer() => Mood = Mood.Cheers;

    protected override void OnFirstFrame() => start = goal = Owner.Position;

    protected override void OnFixedStep()
    {
        var way = goal - Owner.Position;
        var step = Speed * Time.Delta;
        var runs = way.Length() > step;
        if (runs)
            Owner.Position += Vector3.Normalize(way) * step;
        Switch(Dust, runs);
        Switch(Shots, Mood == Mood.Fights);
    }

    private static void Switch(ParticleSystem? effect, bool plays)
    {
        if (effect is null || effect.IsEmitting == plays)
            return;
        if (plays)
            effect.Play();
        else
            effect.Stop();
    }
}
