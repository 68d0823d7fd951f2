using Engine;

namespace GameHost;

/// <summary>
/// Drink makes him better with his weapon, and with those of his fetter he can become the troop's companion, who is of this kind too.
/// </summary>
public sealed class CPanda : CArmyAggressivity
{
    private const int CompanionModel = 20035;

    private static readonly CombatProfile Own = Assault with
    {
        ShowsCourse = false,
        ProjectilesAreHarmless = false,
        HitTiming = HitTiming.SeparateWaits,
        SummonMode = SummonMode.WhileEnabled,
        GroupRole = FetterGroupRole.PreparesCast | FetterGroupRole.JoinsCast,
    };

    private readonly FusionCast fusionCast;

    public CPanda()
    {
        Has(new WeaponMastery());
        fusionCast = Has(new FusionCast());
    }

    protected internal override CombatProfile Profile => Own;

    /// <summary>False for a figure without a phantom.</summary>
    public override bool SetHiddeUnit()
    {
        if (BattleUnitInfo._modeid == CompanionModel)
            base.SetHiddeUnit();
        return ShowParticles(false);
    }

    /// <summary>False for a figure without a phantom.</summary>
    public override bool SetVoidUnit(bool nVoid, float nDelayAI)
    {
        base.SetVoidUnit(nVoid, nDelayAI);
        return ShowParticles(!nVoid);
    }

    /// <summary>His immunity lasts through the end of the action too.</summary>
    protected override SkillCast AdjustCast(in SkillCast cast) => cast with { ImmuneTime = cast.Release + cast.Recovery };

    /// <summary>His casts end by the clock, with a clip or without.</summary>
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

    /// <summary>What is seen of him beside his body: particles, and the phantom that a figure may have around it.</summary>
    private bool ShowParticles(bool areShown)
    {
        foreach (var particles in Owner.GetBelow<ParticleSystem>())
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
