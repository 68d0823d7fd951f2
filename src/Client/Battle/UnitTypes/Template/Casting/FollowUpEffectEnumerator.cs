namespace GameHost;

/// <summary>Enumerates the follow-up effect units of all effect units of a skill, each with its index within its effect unit.</summary>
public struct FollowUpEffectEnumerator(BattleSequenceSkillInfo? skill)
{
    private int effectIndex;
    private int followUpIndex = -1;

    public (BattleSkillInfo FollowUp, int Index) Current { get; private set; }

    public readonly FollowUpEffectEnumerator GetEnumerator() => this;

    public bool MoveNext()
    {
        for (; skill is not null && effectIndex < skill.Entries.Length; (effectIndex, followUpIndex) = (effectIndex + 1, -1))
        {
            if (skill.Entries[effectIndex]._uidExtData is not { } followUps || ++followUpIndex >= followUps.Count)
                continue;
            Current = (followUps[followUpIndex], followUpIndex);
            return true;
        }
        return false;
    }
}
