using System.Numerics;
using Engine;
using GameHost;
using Xunit;

public sealed class ProjectileTests : IDisposable
{
    private const int StrikeOnce = 1, Pierce = 2, OutAndBack = 3, Line = 5;

    private readonly Sparring ring = new();
    private readonly Listener shooter;

    public ProjectileTests() => shooter = (Listener)ring.Put(nameof(Listener));

    private static Payload SkillShot => new("Arrow", Sparring.Entry(1).With(entry => entry._radius = 4f), 0, new Vector3(0f, 1.5f, 0.5f));

    public void Dispose() => ring.Dispose();

    [Fact]
    public void A_common_shot_follows_its_target_in_an_arc_and_lands_by_itself()
    {
        var target = ring.Dummy(z: 20f);
        var common = shooter.GetInitiativenessManager().GetCommonSkill();
        var arrow = Shot.Arrow(speed: 25f, angle: 20f, follows: true);
        var shot = CProjectile.Shoot(arrow, shooter, target, SkillShot with { CommonSkill = common })!;
        ring.Steps(15);
        Assert.True(shot.Owner.Position.Y > 2.5f);

        target.Owner.Position += new Vector3(6f, 0f, 0f);
        shot.SetPause(true);
        var place = shot.Owner.Position;
        ring.Steps(50);
        Assert.Equal(place, shot.Owner.Position);

        shot.SetPause(false);
        shot.SetSkip(true);
        ring.When(() => ring.Hits.Count > 0);
        Assert.InRange(Vector2.Distance(shot.Owner.Position.OnGround(), target.Position.OnGround()), 0f, 1f);
        ring.Steps(3);
        Assert.Equal((target, false), (Assert.Single(ring.Hits).Target, shot.Enabled));
    }

    [Fact]
    public void A_shot_whose_target_has_left_reaches_nobody_not_even_his_figures_next_soldier()
    {
        var target = ring.Dummy(z: 20f);
        CProjectile.Shoot(Shot.Bullet(speed: 25f, angle: 0f), shooter, target, SkillShot);
        ring.Steps(2);
        ring.Battle.Director.Withdraw_A_War(target.tID, SceneName.Battle);
        Assert.Same(target, ring.Dummy(x: 10f));

        ring.Steps(60);

        Assert.Null(Assert.Single(shooter.Reached));
        Assert.Null(CProjectile.Shoot(Shot.Bullet(25f, 0f), shooter, null, SkillShot));
    }

    [Fact]
    public void A_bouncing_shot_reaches_each_enemy_once_as_far_as_its_jumps_go()
    {
        CUnit[] enemies = [ring.Dummy(z: 6f), ring.Dummy(z: 8f), ring.Dummy(x: 2f, z: 7f), ring.Dummy(x: -1f, z: 7f)];
        ring.Dummy(x: 1f, z: 6f, camp: Camp.Self);

        CProjectile.Shoot(Shot.Bouncing(speed: 30f, angle: 5f, follows: true, jumps: 2), shooter, enemies[0], SkillShot);
        ring.Steps(100);

        Assert.Equal((3, 3, enemies[0]), (shooter.Reached.Count, shooter.Reached.Intersect(enemies).Count(), shooter.Reached[0]));
    }

    [Fact]
    public void A_flyer_hits_whom_its_kind_lets_it_and_is_put_away()
    {
        var (near, far) = (ring.Dummy(z: 4f), ring.Dummy(z: 8f));
        ring.Dummy(z: 2f, camp: Camp.Self);
        ring.Dummy(x: 5f, z: 4f);
        (int Kind, CUnit[] Hit)[] flights = [(StrikeOnce, [near]), (Pierce, [near, far]), (OutAndBack, [near, far, far, near]), (Line, [])];

        foreach (var (kind, hit) in flights)
        {
            shooter.Reached.Clear();
            var flyer = CProjectile.Release(shooter, Flyer(kind), "Arrow", 0, far.Position)!;
            ring.Steps(45);
            Assert.True(kind != Line || flyer.Owner.Position == far.Position);
            ring.Steps(80);
            Assert.Equal(hit, shooter.Reached);
            Assert.False(flyer.Enabled);
        }
    }

    [Fact]
    public void What_is_put_away_twice_is_handed_out_once_and_as_large_as_it_was()
    {
        var first = CProjectile.Release(shooter, Flyer(Pierce), null, 0)!;
        first.Owner.LocalScale *= 3f;
        first.BreakIn();
        first.OnDestroySelf();

        CProjectile[] next = [CProjectile.Release(shooter, Flyer(Pierce), null, 0)!, CProjectile.Release(shooter, Flyer(Pierce), null, 0)!];
        Assert.Equal((first, Vector3.One), (next[0], first.Owner.LocalScale));
        Assert.NotSame(first, next[1]);

        ring.Battle.Logic.ResetData(false);
        Assert.DoesNotContain(next, flyer => flyer.Enabled);
    }

    [Fact]
    public void A_commanders_flyers_come_from_his_line_side_by_side()
    {
        var commander = ring.Battle.Logic.GetHeroScript(Camps.Self)!;
        var flyer = Flyer(StrikeOnce).With(summoned => summoned._sRandomMax = 4);

        var starts = Enumerable.Range(0, 4)
            .Select(lane => CProjectile.CreateOneAggressor(commander, Vector3.Zero, flyer, null, lane, 3f, flyer._battleSkillInfo!)!)
            .Select(sent => Vector3.Round(commander.Owner.ToLocal(sent.Owner.Position)));

        Assert.Equal([new(-6, 1, 10), new(-3, 1, 10), new(0, 1, 10), new(3, 1, 10)], starts);
    }

    [Fact]
    public void A_flyer_that_only_shows_tells_its_sender_once_and_stays_a_second()
    {
        var flyer = new SceneObject("flare").Add<CProjectile_ex>();
        flyer.CreateOneBullet(shooter, Vector3.UnitY, new Vector3(0f, 1f, 10f), angle: 90f, speed: 20f, "flare");

        var arrival = ring.When(() => shooter.Heard.Count > 0);

        Assert.InRange(arrival, 25, 32);
        Assert.InRange(ring.When(() => !flyer.Enabled) - arrival, 50, 51);
        Assert.Equal(["arrived"], shooter.Heard);
    }

    private static SummonedObject Flyer(int kind) =>
        new() { _moveType = kind, _speed = 12f, _lifeTime = 1f, _sRadius = 1f, _battleSkillInfo = Sparring.Entry(1) };
}
