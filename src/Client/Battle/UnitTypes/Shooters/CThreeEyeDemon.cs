namespace GameHost;

/// <summary>Shoots flat, at several enemies before him too, and feeds on his kills.</summary>
public sealed class CThreeEyeDemon : CArmyShoot
{
    private static readonly UnitForm Own = Shooter(Shot.Bullet(speed: 45, angle: 0)) with
    {
        Carriers = new() { [Trajectory.MultipleBullet] = Volley.Ahead },
    };

    private Passive feast = Passive.None;

    protected internal override UnitForm Form => Own;

    public override void UpdateStructDown(CUnit victim, int sid)
    {
        Kills.CastFollowUps(this, victim, sid);
        if (Kills.FirstDue(this, feast)?._uidExtData is { } entry)
            DeliverAfter(0f, new AimedEntry(entry, this));
    }

    protected override void OnSetUp() => feast = FindPassive(PassiveResultsType.Result_ADD_Attribute_By_Kill_Count, PassiveMatch.Last);
}
