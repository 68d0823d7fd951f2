/*
 * Fights the same battles at different frame rates, speeds and waiting times and requires equal
 * histories, so that neither the display nor the player's pace can change an outcome. Fight and
 * SecondWave drive a TestBattle and attach a StateRecorder to the owner of the battlefield logic.
 * It folds ids, positions and health into one hash per battle second, and the tests compare these
 * lists. The recorder sees no step from before it was added, so the place where it is added
 * decides what counts.
 */
using Engine;
using GameHost;
using Xunit;

public sealed class BattleDeterminismTests
{
    private const string MixedArmies = """
        { own = { [2] = 101, [3] = 201, [4] = 301, [6] = 401, [7] = 501, [10] = 502, weapons = { 1, 2 } },
          enemy = { [1] = 302, [2] = 202, [3] = 102, [6] = 403, [7] = 503, [11] = 404, weapons = { 3, 5 } }, seconds = 30 }
        """;

    /// <summary>The first wave ends while most soldiers are still fighting.</summary>
    private const string TwoWaves = """
        { own = { [2] = 101, [3] = 201, [4] = 301, [6] = 401, [7] = 501, [10] = 502, weapons = { 1, 2 } },
          waves = { { [1] = 302, [2] = 202, [3] = 102, [6] = 403, [7] = 503, weapons = { 3, 5 } }, { [2] = 202, [3] = 102, [7] = 503 } },
          victory = { own = { { Battle.Goal.BeatTroops } }, troops = 1 } }
        """;

    [Fact]
    public void Battle_outcome_depends_only_on_the_seed()
    {
        var first = Fight(seed: 7, speed: 1f, framesPerSecond: 60);
        // Steps taken before the fight starts must not influence it either, hence the 40 extra
        // ones here.
        Assert.Equal(first, Fight(seed: 7, speed: 2f, framesPerSecond: 23, framesOfDeployment: 40));
        Assert.Equal(first, Fight(seed: 7, speed: 20f, framesPerSecond: 60));
        // Guards the equalities above: a recorder that missed the course of the fight would give
        // equal lists for both seeds.
        Assert.NotEqual(first, Fight(seed: 8, speed: 20f, framesPerSecond: 23));
    }

    [Fact]
    public void Skipped_battles_are_frame_rate_independent() =>
        Assert.Equal(Fight(seed: 7, speed: null, framesPerSecond: 60), Fight(seed: 7, speed: null, framesPerSecond: 11));

    [Fact]
    public void Later_waves_do_not_depend_on_the_transition_time()
    {
        var atOnce = SecondWave(stepsUntilHidden: 0, stepsInFrame: 0, stepsUntilStart: 0);
        // Ten recorded seconds fill the entries for seconds 0 to 9, and one more if the clock just
        // reaches 10. The range also keeps two empty lists from passing as equal.
        Assert.InRange(atOnce.Count, 10, 11);
        Assert.Equal(atOnce, SecondWave(stepsUntilHidden: 30, stepsInFrame: 1, stepsUntilStart: 250));
    }

    [Fact]
    public void Commander_skill_objects_do_not_survive_a_restart()
    {
        using var battle = new TestBattle(MixedArmies).Fight();
        battle.Logic.SetAutoSkill(true);
        // The filter is deferred, so it runs again whenever StepUntil calls Any.
        var ofCommanders = battle.Logic.Owner.Subtree().Where(one => one.Parent == battle.Logic.Owner && one.Get<CSummon>() is not null);
        battle.StepUntil(ofCommanders.Any, seconds: 30);
        var skillObject = ofCommanders.First();
        battle.Run("Battle.Restart()");
        battle.Steps(3);
        Assert.False(skillObject.Exists());
    }

    /// <summary>Returns a hash of all soldiers for each second of the battle. Without a speed the battle is skipped.</summary>
    private static List<int> Fight(int seed, float? speed, int framesPerSecond, int framesOfDeployment = 0)
    {
        using var battle = new TestBattle(MixedArmies);
        battle.Steps(framesOfDeployment);
        var stateRecorder = battle.Fight(seed).Logic.Owner.Add<StateRecorder>();
        battle.Logic.SetAutoSkill(true);
        if (speed is null)
            battle.Logic.SetSkip(true);
        else
            battle.Logic.SetTimeScale(speed.Value);
        // The limit is 60 seconds at any frame rate, for example 660 frames at 11 per second. A
        // battle that hasn't ended by then fails the assertion below.
        for (var frame = 0; !battle.Logic.OverFight && frame < 60 * framesPerSecond; frame++)
            Game.Current.Frame(1.0 / framesPerSecond);
        Assert.True(battle.Logic.OverFight && battle.Logic.m_BattlefieldReports.GetBe_Killed_Num(CampIds.Enemy) > 10);
        return stateRecorder.Seconds;
    }

    private static List<int> SecondWave(int stepsUntilHidden, int stepsInFrame, int stepsUntilStart)
    {
        using var battle = new TestBattle(TwoWaves).Fight();
        battle.Run("Battle.Director():SetBattleTransitionEvent(function(stage) reported = stage end)");
        battle.Logic.SetAutoSkill(true);
        battle.StepUntil(() => battle.Evaluate("reported == 1") is true);
        // If lifetime ran down between waves, this soldier would be missing after the long
        // transition but not after the short one, and the hashes would differ.
        battle.Soldiers(Camp.Self).First(soldier => !soldier.UnitIsDead()).m_lifeTime = 5f; // shorter than the second transition
        battle.Steps(stepsUntilHidden);
        battle.Director.SetTraUIShowFinish(true);
        RealTime.RunUntil(() => !battle.Logic.OverFight, stepsInFrame * Time.FixedStep);
        battle.Steps(stepsUntilStart);
        // Added after the transition, whose length differs between the runs, so that both lists
        // start with the new wave.
        var stateRecorder = battle.Logic.Owner.Add<StateRecorder>();
        battle.Director.nextFightStart();
        battle.Seconds(10);
        return stateRecorder.Seconds;
    }

    private sealed class StateRecorder : Component
    {
        public List<int> Seconds { get; } = [];

        protected override void OnFixedStep()
        {
            var fight = Owner.Get<BattlefieldLogic>()!;
            if (fight.OverFight)
                return;
            // Opens an entry when the clock enters a new second: at 0.0 the list is empty and 0 <=
            // 0 adds one, then nothing is added until 1.0.
            if (Seconds.Count <= (int)fight.CurBattleTime)
                Seconds.Add(0);
            // Each hash includes the one before it, so the order of the units matters too.
            // HashCode is seeded per process, so these numbers can be compared within one run but
            // not stored as expected values.
            foreach (var (uid, unit) in fight.GetBattleUnitMap())
                Seconds[^1] = HashCode.Combine(Seconds[^1], uid, unit.Owner.Position, unit.m_AttributeManager.GetCurHp());
        }
    }
}
