using Engine;

namespace GameHost;

/// <summary>
/// Assault unit whose weapon mastery grows with its tipsy layers. Together with the other soldiers of its fetter group it can fuse into the
/// troop's companion, which has this type too.
/// </summary>
public sealed class CPanda : CArmyAggressivity
{
    private const int CompanionModel = 20035;

    private static readonly CombatProfile Own = Assault with
    {
        ShowsEntryEffects = false,
        ProjectilesAreHarmless = false,
        HitTiming = HitTiming.SeparateWaits,
        SummonMode = SummonMode.WhileEnabled,
        GroupRole = JointCastRole.PreparesCast | JointCastRole.JoinsCast,
    };

    private readonly FusionCast fusionCast;

    public CPanda()
    {
        AddAbility(new TipsyWeaponMastery());
        fusionCast = AddAbility(new FusionCast());
    }

    protected internal override CombatProfile Profile => Own;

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

    /// <summary>Lets the immunity last until the end of the action's third part.</summary>
    protected override SkillCast AdjustCast(in SkillCast cast) => cast with { ImmuneTime = cast.Release + cast.Recovery };

    /// <summary>
    /// Plays the cast, or starts the fusion if it is a joint cast. The action ends after its time, with or without a clip.
    /// </summary>
    protected override void PlayCast(in SkillCast cast)
    {
        Book.SetSkillIDCur(cast.Sid);
        if (Book.iZoariumType(cast.Sid))
        {
            fusionCast.Begin(cast.Skill);
            Status.ChangeAnimation(cast.Skill._actionName, cast.WindUp, cast.Release);
            EndCastAfter(cast.WindUp + cast.Release + cast.Recovery, cast);
            return;
        }
        Status.ChangeAnimation(cast.Skill._actionName, ClipTimeOf(cast));
        EndCastAfter(cast.Release + ClipTimeOf(cast), cast);
    }

    /// <summary>Shows or hides the figure's particles and its optional phantom overlay. Returns whether it has this overlay.</summary>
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
