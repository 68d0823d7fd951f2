namespace GameHost;

/// <summary>What one camp brings into the battle.</summary>
internal sealed class ArmySkills(int camp)
{
    public int Camp => camp;

    /// <summary>What its soldiers learn.</summary>
    public List<MobilizationData> Grants { get; } = [];

    /// <summary>What it has yet to cast before the troops begin.</summary>
    public Queue<BattleSequenceSkillInfo> CampSkills { get; } = [];
}
