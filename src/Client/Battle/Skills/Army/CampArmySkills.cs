namespace GameHost;

/// <summary>The skills that one camp brings into the battle.</summary>
internal sealed class CampArmySkills(int camp)
{
    public int Camp => camp;

    /// <summary>Skills that the army grants to soldiers, who then use them on their own.</summary>
    public List<MobilizationData> Grants { get; } = [];

    /// <summary>Army skills: the camp itself casts each of them once at the start of every wave, while the troops still wait.</summary>
    public List<BattleSequenceSkillInfo> CampSkills { get; } = [];

    /// <summary>Army skills that the camp still has to cast in the current wave, in this order.</summary>
    public Queue<BattleSequenceSkillInfo> PendingSkills { get; } = [];

    /// <summary>Id of the army skill that the camp is casting; 0 if none.</summary>
    public int CurrentSkill { get; set; }
}
