namespace GameHost;

/// <summary>The skills that one camp brings into the battle.</summary>
internal sealed class CampArmySkills(int camp)
{
    public int Camp => camp;

    /// <summary>Skills that are granted to the soldiers of the army.</summary>
    public List<MobilizationData> Grants { get; } = [];

    /// <summary>Army skills: skills that the camp itself casts at the start of each wave, while the troops still wait.</summary>
    public List<BattleSequenceSkillInfo> CampSkills { get; } = [];

    /// <summary>Army skills that the camp has not cast yet in the current wave.</summary>
    public Queue<BattleSequenceSkillInfo> PendingSkills { get; } = [];
}
