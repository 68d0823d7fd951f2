namespace GameHost;

/// <summary>Caster that hits back at every enemy that harms it, without chance or cooldown, and ignores the morale of its troop.</summary>
public sealed class CSuccubus : CArmyMagic
{
    private const float CounterattackDelay = 0.01f;

    private static readonly CombatBehaviourProfile Own =
        Mage with { CanActDuringCastWithoutClip = false, ShotClips = AttackClipNames.WithLeaderVariant };

    private Passive counterattack = Passive.None;

    protected internal override CombatBehaviourProfile Profile => Own;

    public override void UpdateHiterCallback(CUnit sender, WarriorType nTypeS, int skillId)
    {
        if (sender.m_camp == m_camp)
            return;
        foreach (var result in counterattack)
            CastPassiveInResponse(result, sender, CounterattackDelay);
    }

    public override bool UseSkill_Unit_Morale(CUnit nUnit, int value, int nCount) => true;

    protected override void OnSetUp() => counterattack = FindPassive(PassiveResultsType.Result_Skill_Counterattack);
}
