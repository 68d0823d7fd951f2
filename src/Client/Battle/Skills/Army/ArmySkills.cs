namespace GameHost;

/// <summary>The skills that one camp brings into the battle.</summary>
internal sealed class ArmySkills(int camp)
{
    public int Camp => camp;

    /// <summary>Skills granted to its soldiers.</summary>
    public List<MobilizationData> Grants { get; } = [];

    /// <summary>Skills that the camp itself casts at the start of each wave, while the troops still wait.</summary>
    public List<BattleSequenceSkillInfo> CampSkills { get; } = [];

    /// <summary>Camp skills not yet cast in the current wave.</summary>
    public Queue<BattleSequenceSkillInfo> PendingSkills { get; } = [];
}
