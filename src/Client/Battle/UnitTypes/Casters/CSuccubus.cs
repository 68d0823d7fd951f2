namespace GameHost;

/// <summary>She answers every enemy who hurts her, without chance or cooldown, and her troop's morale leaves her cold.</summary>
public sealed class CSuccubus : CArmyMagic
{
    private const float AnswerDelay = 0.01f;

    private static readonly CombatProfile Own = Mage with { IsFreeWithoutClip = false, ShotClips = AttackClips.WithLeaderVariant };

    private Passive answer = Passive.None;

    protected internal override CombatProfile Profile => Own;

    public override void UpdateHiterCallback(CUnit sender, WarriorType nTypeS, int skillId)
    {
        if (sender.m_camp == m_camp)
            return;
        foreach (var result in answer)
            CastPassiveAfter(AnswerDelay, result, sender);
    }

    public override bool UseSkill_Unit_Morale(CUnit nUnit, int value, int nCount) => true;

    protected override void OnSetUp() => answer = FindPassive(PassiveResultsType.Result_Skill_Counterattack);
}
