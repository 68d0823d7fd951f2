/*
 * Tests the flight of shots, of released flyers and of purely visual projectiles. Shoot sends a
 * shot at a unit and Release sends a flyer with a flight kind. Both report to the shooter, whose
 * Reached list gains the unit hit, or null when nobody was. Ended projectiles are disabled and go
 * back to a pool, so the tests also check that a reused object carries nothing over. Times are
 * counted in steps of 0.02 s.
 */
using System.Numerics;
using Engine;
using GameHost;
using Xunit;

public sealed class ProjectileTests : IDisposable
{
    private const int StrikeOnce = 1, Pierce = 2, OutAndBack = 3, Line = 5;

    private readonly UnitTestBattle ring = new();
    private readonly RecordingUnit shooter;

    public ProjectileTests() => shooter = (RecordingUnit)ring.AddSoldier(nameof(RecordingUnit));

    private static ProjectilePayload SkillShot =>
        new("Arrow", UnitTestBattle.Entry(1).With(entry => entry._radius = 4f), 0, new Vector3(0f, 1.5f, 0.5f));

    public void Dispose() => ring.Dispose();

    [Fact]
    public void Attack_shots_home_in_an_arc_and_hit()
    {
        var target = ring.AddDummy(z: 20f);
        var common = shooter.GetInitiativenessManager().GetCommonSkill();
        var arrow = ProjectileFlightProfile.Arrow(speed: 25f, angle: 20f, follows: true);
        var shot = CProjectile.Shoot(arrow, shooter, target, SkillShot with { CommonSkill = common })!;
        ring.Steps(15);
        // After 0.3 s the shot has covered about 7.5 of 20 units. It started at height 1.5, so
        // more than 2.5 shows that it climbs in an arc.
        Assert.True(shot.Owner.Position.Y > 2.5f);

        // The target steps aside in mid-flight, so the shot hits only if it follows him.
        target.Owner.Position += new Vector3(6f, 0f, 0f);
        shot.SetPause(true);
        var position = shot.Owner.Position;
        ring.Steps(50);
        Assert.Equal(position, shot.Owner.Position);

        shot.SetPause(false);
        shot.SetSkip(true);
        ring.FirstStepWhere(() => ring.Hits.Count > 0);
        Assert.InRange(Vector2.Distance(shot.Owner.Position.ToGround(), target.Position.ToGround()), 0f, 1f);
        // A few more steps would bring a second hit to light.
        ring.Steps(3);
        Assert.Equal((target, false), (Assert.Single(ring.Hits).Target, shot.Enabled));
    }

    [Fact]
    public void Shots_at_removed_targets_hit_nobody_even_if_the_figure_is_reused()
    {
        var target = ring.AddDummy(z: 20f);
        CProjectile.Shoot(ProjectileFlightProfile.Bullet(speed: 25f, angle: 0f), shooter, target, SkillShot);
        ring.Steps(2);
        ring.Battle.Director.Withdraw_A_War(target.tID, SceneName.Battle);
        // The pool hands out the same object for a new unit, so comparing references would not
        // tell the shot that its target is gone.
        Assert.Same(target, ring.AddDummy(x: 10f));

        ring.Steps(60);

        Assert.Null(Assert.Single(shooter.Reached));
        Assert.Null(CProjectile.Shoot(ProjectileFlightProfile.Bullet(25f, 0f), shooter, null, SkillShot));
    }

    [Fact]
    public void Bouncing_shots_hit_each_enemy_once_up_to_their_jump_limit()
    {
        CUnit[] enemies = [ring.AddDummy(z: 6f), ring.AddDummy(z: 8f), ring.AddDummy(x: 2f, z: 7f), ring.AddDummy(x: -1f, z: 7f)];
        ring.AddDummy(x: 1f, z: 6f, camp: Camp.Self);

        CProjectile.Shoot(ProjectileFlightProfile.Bouncing(speed: 30f, angle: 5f, follows: true, jumps: 2), shooter, enemies[0], SkillShot);
        ring.Steps(100);

        // Two jumps make three hits: the first target and two more. The intersection drops
        // repeats, so its count of 3 shows that nobody was hit twice, and the friend standing
        // among them is not in it.
        Assert.Equal((3, 3, enemies[0]), (shooter.Reached.Count, shooter.Reached.Intersect(enemies).Count(), shooter.Reached[0]));
    }

    [Fact]
    public void Projectiles_hit_by_their_flight_kind_and_return_to_the_pool()
    {
        var (near, far) = (ring.AddDummy(z: 4f), ring.AddDummy(z: 8f));
        ring.AddDummy(z: 2f, camp: Camp.Self);
        ring.AddDummy(x: 5f, z: 4f);
        (int Kind, CUnit[] Hit)[] flights = [(StrikeOnce, [near]), (Pierce, [near, far]), (OutAndBack, [near, far, far, near]), (Line, [])];

        // The friend on the path and the enemy 5 to the side are missing from each list. After 45
        // steps, 0.9 s, a flyer of speed 12 has had time for the 8 units to the far dummy, where
        // the line flyer must stand exactly. The other 80 steps leave room for the way back.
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
    public void Projectiles_released_twice_are_reused_once_at_original_size()
    {
        var first = CProjectile.Release(shooter, Flyer(Pierce), null, 0)!;
        first.Owner.LocalScale *= 3f;
        // Ending a flyer twice must put it into the pool once; otherwise the next two releases
        // would share one object.
        first.BreakIn();
        first.OnDestroySelf();

        CProjectile[] next = [CProjectile.Release(shooter, Flyer(Pierce), null, 0)!, CProjectile.Release(shooter, Flyer(Pierce), null, 0)!];
        Assert.Equal((first, Vector3.One), (next[0], first.Owner.LocalScale));
        Assert.NotSame(first, next[1]);

        ring.Battle.Logic.ResetData(false);
        Assert.DoesNotContain(next, flyer => flyer.Enabled);
    }

    [Fact]
    public void Commander_projectiles_start_side_by_side_at_his_line()
    {
        var commander = ring.Battle.Logic.GetHeroScript(CampIds.Self)!;
        var flyer = Flyer(StrikeOnce).With(summoned => summoned._sRandomMax = 4);

        var starts = Enumerable.Range(0, 4)
            .Select(lane => CProjectile.CreateOneAggressor(commander, Vector3.Zero, flyer, null, lane, 3f, flyer._battleSkillInfo!)!)
            .Select(sent => Vector3.Round(commander.Owner.ToLocal(sent.Owner.Position)));

        // With four lanes 3 apart the offset is lane * 3 - 6, so the row reaches from -6 to 3 and
        // is not centred. Local coordinates make the result independent of where the commander
        // stands and faces.
        Assert.Equal([new(-6, 1, 10), new(-3, 1, 10), new(0, 1, 10), new(3, 1, 10)], starts);
    }

    [Fact]
    public void Visual_projectiles_notify_their_sender_once_and_stay_one_second()
    {
        var flyer = new SceneObject("flare").Add<CProjectile_ex>();
        flyer.CreateOneBullet(shooter, Vector3.UnitY, new Vector3(0f, 1f, 10f), angle: 90f, speed: 20f, "flare");

        var arrival = ring.FirstStepWhere(() => shooter.Notifications.Count > 0);

        // A straight flight of 10 units at speed 20 takes 25 steps; the arc is longer, which the
        // upper bound allows for.
        Assert.InRange(arrival, 25, 32);
        Assert.InRange(ring.FirstStepWhere(() => !flyer.Enabled) - arrival, 50, 51);
        // Read only after the projectile has gone, so a second notice during its last second would
        // be seen.
        Assert.Equal(["arrived"], shooter.Notifications);
    }

    /// <summary>
    /// Speed 12 for 1 s gives a reach of 12 units, enough for the dummies at 4 and 8.
    /// </summary>
    private static SummonedObject Flyer(int kind) =>
        new() { _moveType = kind, _speed = 12f, _lifeTime = 1f, _sRadius = 1f, _battleSkillInfo = UnitTestBattle.Entry(1) };
}
