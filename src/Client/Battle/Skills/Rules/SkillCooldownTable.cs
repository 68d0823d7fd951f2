namespace GameHost;

/// <summary>Cooldowns of a soldier or commander. Skills of the same type share one, except <see cref="SkillsCDConfig.ALONE"/>.</summary>
public sealed class SkillCooldownTable
{
    /// <summary>
    /// The unit's cooldowns. The key is the cooldown group of the skills that share the cooldown, or the id of a skill that has its own.
    /// </summary>
    public Dictionary<int, CDStruct> ByKey { get; } = [];

    /// <summary>
    /// Number of fixed steps that the unit's cooldowns have run so far. They calculate their remaining time from it, so that a step need
    /// not update each of them.
    /// </summary>
    internal int CurrentStep { get; private set; }

    public static int KeyOf(BattleSequenceSkillInfo skill) => skill._cdtype == (int)SkillsCDConfig.ALONE ? skill._sid : skill._cdtype;

    public CDStruct? Find(BattleSequenceSkillInfo? skill) => skill is null ? null : ByKey.GetValueOrDefault(KeyOf(skill));

    /// <summary>Returns the cooldown that the skill shares, or adds a new cooldown, which is ready.</summary>
    public CDStruct Add(BattleSequenceSkillInfo skill) => Find(skill) ?? (ByKey[KeyOf(skill)] = new CDStruct(this) { sid = skill._sid });

    /// <summary>Removes the cooldown of a skill that is no longer in <paramref name="book"/>, unless another skill shares it.</summary>
    public void Remove(BattleSequenceSkillInfo skill, Dictionary<int, BattleSequenceSkillInfo> book)
    {
        var key = KeyOf(skill);
        foreach (var other in book.Values)
            if (other != skill && KeyOf(other) == key)
                return;
        ByKey.Remove(key);
    }

    public void Clear() => ByKey.Clear();

    /// <summary>Advances all cooldowns by one fixed step.</summary>
    public void Tick() => CurrentStep++;
}
