using Engine;

namespace GameHost;

/// <summary>Base class of the buffs in <see cref="UnitBuffManager"/>, without any effect of its own.</summary>
public class UnitBuff
{
    public virtual void OnAdd() { }

    public virtual void Step() { }

    public virtual void OnRemove() { }
}

/// <summary>Buffs that start and end together, after a time.</summary>
public sealed class UnitBuffGroup(int _id) : UnitBuff
{
    public readonly Dictionary<int, UnitBuffGroup> m_buffs = [];

    public int ID { get; set; } = _id;

    /// <summary>Remaining time in seconds.</summary>
    public float CurCD { get; set; }

    public float MaxCD { get; set; }

    public bool CanRemove { get; set; }

    public override void OnAdd() => ForEachChild(child => child.OnAdd());

    public override void Step()
    {
        ForEachChild(child => child.Step());
        CurCD -= Time.FixedStep;
        CanRemove |= CurCD <= 0f;
    }

    public override void OnRemove() => ForEachChild(child => child.OnRemove());

    private void ForEachChild(Action<UnitBuffGroup> action)
    {
        foreach (var child in m_buffs.Values)
            action(child);
    }
}
