namespace GameHost;

/// <summary>What one camp brings into the battle.</summary>
internal sealed class ArmySkills(int camp)
{
    public int Camp => camp;

    /// <summary>What its soldiers learn.</summary>
    public List<MobilizationData> Grants { get; } = [];

    /// <summary>What it casts itself in each wave, before the troops begin.</summary>
    public List<BattleSequenceSkillInfo> CampSkills { get; } = [];

    /// <summary>Those of them that are still to come in this wave.</summary>
    public Queue<BattleSequenceSkillInfo> Uncast { get; } = [];
}
