using Engine;

namespace GameHost;

/// <summary>Charging unit; a passive turns its common attack into an area attack. It is also the boss of the tutorial battle.</summary>
public sealed class CKomodo : SoldierBase
{
    private const int GuideBossGroup = 105000004;

    private static readonly CombatBehaviourProfile Own =
        new() { ProjectilesAreHarmless = true, MovesWithArrivalClip = SkillMoveTypeSet.Assault };

    protected internal override CombatBehaviourProfile Profile => Own;

    /// <summary>Event handler of animation clips: shakes the camera.</summary>
    public void CamerShake(AnimationEvent clipEvent) => Camera.Main?.Owner.Get<CameraShake>()?.Shake(clipEvent.Int, clipEvent.Float);

    /// <summary>
    /// Turns the common attack into an area attack if the unit has the passive for it. The unit still attacks from the same distance, which
    /// was derived from the old radius.
    /// </summary>
    protected override void OnSetUp()
    {
        if (FindPassive(PassiveResultsType.Result_Multitude_ATK).First is not { _rid: > 0 } sweep)
            return;
        var attack = Book.GetCommonSkill();
        attack.SetRadius(sweep._percent);
        foreach (var effect in AttackEntries)
        {
            effect.Scope = sweep._value;
            effect.SetRadius(sweep._percent);
            attack._isShowHpBar = 1;
        }
    }

    protected override void AfterCast(in SkillCastPlan plan)
    {
        if (BattleResourcesManager.Instance.MonsterGroupID == GuideBossGroup)
            InstanceManager.Lua.CallIfDefined("HandlerRookieGuideMain.CheckIsGuideBossSkillBreak");
    }

    /// <summary>Returns the unit to its fighting stance after a charge, unless the charge's closing clip is still playing.</summary>
    protected override void ResumeStanceAfterMove(BattleSequenceSkillInfo skill)
    {
        if (!Status.IsSkillEndAction())
            Status.PlayFightIdle(true);
    }
}
