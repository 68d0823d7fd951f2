using Engine;

namespace GameHost;

/// <summary>Charges, and with his passive every bite hits all around its target. He is also the boss of the guided battle.</summary>
public sealed class CKomodo : UnitType
{
    private const int GuideBossGroup = 105000004;

    private static readonly CombatProfile Own = new() { ProjectilesAreHarmless = true, MovesWithArrivalClip = SkillMoves.Assault };

    protected internal override CombatProfile Profile => Own;

    /// <summary>An event of his clips.</summary>
    public void CamerShake(AnimationEvent sent) => Camera.Main?.Owner.Get<CameraShake>()?.Shake(sent.Int, sent.Float);

    /// <summary>The attack distance was taken from the radius before, and stays.</summary>
    protected override void OnSetUp()
    {
        if (FindPassive(PassiveResultsType.Result_Multitude_ATK).First is not { _rid: > 0 } sweep)
            return;
        var attack = Book.GetCommonSkill();
        attack.SetRadius(sweep._percent);
        foreach (var entry in AttackEntries)
        {
            entry.Scope = sweep._value;
            entry.SetRadius(sweep._percent);
            attack._isShowHpBar = 1;
        }
    }

    protected override void AfterCast(in SkillCast cast)
    {
        if (BattleResourcesManager.Instance.MonsterGroupID == GuideBossGroup)
            InstanceManager.Lua.CallIfDefined("HandlerRookieGuideMain.CheckIsGuideBossSkillBreak");
    }

    /// <summary>The end of his charge is played out.</summary>
    protected override void ResumeStanceAfterMove(BattleSequenceSkillInfo skill)
    {
        if (!Status.IsSkillEndAction())
            Status.PlayFightIdle(true);
    }
}
