namespace GameHost;

/// <summary>Whether the field has room for the troops that a skill would summon.</summary>
public sealed class SummonRoom
{
    /// <param name="skill">The skill; one that is not marked as summoning always fits.</param>
    /// <param name="alive">Summoned soldiers on the field, by model.</param>
    /// <param name="limitLess">Taken off the number of summons of each entry that may live at once.</param>
    public bool Fits(BattleSequenceSkillInfo skill, Dictionary<int, int> alive, int limitLess = 0) => throw new NotImplementedException();
}
