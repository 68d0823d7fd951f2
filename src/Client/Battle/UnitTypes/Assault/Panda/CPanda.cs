using Engine;

namespace GameHost;

/// <summary>
/// Assault unit whose weapon mastery grows with its stacks of tipsiness, a status effect. Together with the other soldiers of its fetter (a
/// group within a troop) it can fuse into the troop's companion, which has this type too.
/// </summary>
public sealed class CPanda : CArmyAggressivity
{
    private const int CompanionModel = 20035;

    private static readonly CombatBehaviourProfile Own = Assault with
    {
        ShowsVisualEffects = false,
        ProjectilesAreHarmless = false,
        HitDelayScheduling = HitDelaySchedulingMode.SeparateWaits,
        SummonMode = SummonCastMode.WhileEnabled,
        GroupRole = JointCastRole.PreparesCast | JointCastRole.JoinsCast,
    };

    private readonly SoldierFusionAbility fusion;

    public CPanda()
    {
        AddAbility(new TipsyWeaponMasteryAbility());
        fusion = AddAbility(new SoldierFusionAbility());
    }

    protected internal override CombatBehaviourProfile Profile => Own;

    /// <summary>Hides the unit's particles, and a companion completely. Returns false if the figure has no phantom overlay.</summary>
    public override bool SetHiddeUnit()
    {
        if (BattleUnitInfo._modeid == CompanionModel)
            base.SetHiddeUnit();
        return ShowParticles(false);
    }

    /// <summary>Removes the unit from play or returns it. Returns false if the figure has no phantom overlay.</summary>
    public override bool SetVoidUnit(bool nVoid, float nDelayAI)
    {
        base.SetVoidUnit(nVoid, nDelayAI);
        return ShowParticles(!nVoid);
    }

    /// <summary>Extends the immunity that a skill grants during its cast until the third and last part of the action is over.</summary>
    protected override SkillCastPlan AdjustCast(in SkillCastPlan plan) => plan with { ImmuneTime = plan.Release + plan.Recovery };

    /// <summary>
    /// Plays the cast's clip and schedules the end of the action, even if there is no clip. A fusion skill also starts to merge this unit
    /// with the others of its group.
    /// </summary>
    protected override void PlayCast(in SkillCastPlan plan)
    {
        Book.SetSkillIDCur(plan.Sid);
        if (Book.iZoariumType(plan.Sid))
        {
            fusion.Begin(plan.Skill);
            Status.ChangeAnimation(plan.Skill._actionName, plan.WindUp, plan.Release);
            EndCastAfter(plan.WindUp + plan.Release + plan.Recovery, plan);
            return;
        }
        Status.ChangeAnimation(plan.Skill._actionName, ClipTimeOf(plan));
        EndCastAfter(plan.Release + ClipTimeOf(plan), plan);
    }

    /// <summary>
    /// Shows or hides the model's particles and its phantom, an additional mesh that only some models have. Returns whether this model has
    /// a phantom.
    /// </summary>
    private bool ShowParticles(bool areShown)
    {
        foreach (var particles in Owner.GetInSubtree<ParticleSystem>())
        {
            if (areShown)
                particles.Play();
            else
                particles.Stop();
        }
        var phantom = ModeBip?.Child($"{m_modeName}_unreal");
        phantom?.Get<Renderer>()?.Enabled = areShown;
        return phantom is not null;
    }
}
