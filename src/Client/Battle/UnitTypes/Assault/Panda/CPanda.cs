using Engine;

namespace GameHost;

/// <summary>
/// Drink makes him better with his weapon, and with those of his fetter he can become the troop's companion, who is of this kind too.
/// </summary>
public sealed class CPanda : CArmyAggressivity
{
    private const int CompanionModel = 20035;

    private static readonly UnitForm Own = Assault with
    {
        ShowsCourse = false,
        HarmlessFlyers = false,
        HitTiming = HitTiming.TwoWaits,
        Summoning = Summoning.WhileEnabled,
        Teamwork = Teamwork.Prepares | Teamwork.Joins,
    };

    private readonly Zoarium zoarium;

    public CPanda()
    {
        Has(new WeaponMastery());
        zoarium = Has(new Zoarium());
    }

    protected internal override UnitForm Form => Own;

    /// <summary>False for a figure without a phantom.</summary>
    public override bool SetHiddeUnit()
    {
        if (BattleUnitInfo._modeid == CompanionModel)
            base.SetHiddeUnit();
        return ShowTrimmings(false);
    }

    /// <summary>False for a figure without a phantom.</summary>
    public override bool SetVoidUnit(bool nVoid, float nDelayAI)
    {
        base.SetVoidUnit(nVoid, nDelayAI);
        return ShowTrimmings(!nVoid);
    }

    /// <summary>His immunity lasts through the end of the action too.</summary>
    protected override Cast Plan(in Cast cast) => cast with { ImmuneTime = cast.Release + cast.Recovery };

    /// <summary>His casts end by the clock, with a clip or without.</summary>
    protected override void Act(in Cast cast)
    {
        Book.SetSkillIDCur(cast.Sid);
        if (Book.iZoariumType(cast.Sid))
        {
            zoarium.Begin(cast.Skill);
            Status.ChangeAnimation(cast.Skill._actionName, cast.WindUp, cast.Release);
            EndCastAfter(cast.WindUp + cast.Release + cast.Recovery, cast);
            return;
        }
        Status.ChangeAnimation(cast.Skill._actionName, ClipTimeOf(cast));
        EndCastAfter(cast.Release + ClipTimeOf(cast), cast);
    }

    /// <summary>What is seen of him beside his body: particles, and the phantom that a figure may have around it.</summary>
    private bool ShowTrimmings(bool areShown)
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
