using System.Numerics;

namespace Bench;

public enum Mood { Waits, Fights, Cheers }

/// <summary>Soldiers of one kind in rank and file. The script gives it its orders.</summary>
public sealed class Troop
{
    private readonly Vector3 start;

    internal Troop(Vector3 start, Quaternion facing) => (this.start, Middle, Facing) = (start, start, facing);

    public float Speed { get; set; } = 5f;

    public Mood Mood { get; private set; }

    internal Vector3 Middle { get; private set; }

    internal Quaternion Facing { get; }

    /// <summary>Goes so far ahead of where the troop first stood.</summary>
    public void Advance(float metres)
    {
        Middle = start + Vector3.Transform(new Vector3(0f, 0f, metres), Facing);
        Mood = Mood.Waits;
    }

    public void Fight() => Mood = Mood.Fights;

    public void Cheer() => Mood = Mood.Cheers;
}
