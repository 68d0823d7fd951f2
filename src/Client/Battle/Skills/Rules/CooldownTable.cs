namespace GameHost;

/// <summary>The cooldowns of a soldier or a commander. Skills of one cooldown type share one, but for the type that stands alone.</summary>
public sealed class CooldownTable
{
    /// <summary>By <see cref="KeyOf"/>.</summary>
    public Dictionary<int, CDStruct> Entries { get; } = [];

    /// <summary>The clock that its cooldowns read: a step counts none of them down by itself.</summary>
    internal int CurrentStep { get; private set; }

    public static int KeyOf(BattleSequenceSkillInfo skill) => skill._cdtype == (int)SkillsCDConfig.ALONE ? skill._sid : skill._cdtype;

    public CDStruct? Of(BattleSequenceSkillInfo? skill) => skill is null ? null : Entries.GetValueOrDefault(KeyOf(skill));

    /// <summary>The skill's cooldown: a new one that is ready, or the one that it shares.</summary>
    public CDStruct Add(BattleSequenceSkillInfo skill) => Of(skill) ?? (Entries[KeyOf(skill)] = new CDStruct(this) { sid = skill._sid });

    /// <summary>Forgets the cooldown of a skill that has left the book, unless one of those still in it shares it.</summary>
    public void Remove(BattleSequenceSkillInfo skill, Dictionary<int, BattleSequenceSkillInfo> book)
    {
        var key = KeyOf(skill);
        foreach (var other in book.Values)
            if (other != skill && KeyOf(other) == key)
                return;
        Entries.Remove(key);
    }

    public void Clear() => Entries.Clear();

    /// <summary>Counts all down by one fixed step.</summary>
    public void Tick() => CurrentStep++;
}
