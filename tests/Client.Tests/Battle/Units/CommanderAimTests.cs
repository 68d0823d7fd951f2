/*
 * Checks where the commander's numeric location codes put the marker of his camp. Aim calls
 * SelectTargetObject_Manual, which tells whether a target was found and moves the goal object that
 * Marker reads. Some codes also remember the troops they have visited, and the commander holds
 * that memory, so ClearDictTroop is called where one aim must not influence the next.
 */
using System.Numerics;
using GameHost;
using Xunit;

public sealed class CommanderAimTests : IDisposable
{
    private const int Militia = 101, Spearmen = 201, Archers = 401, Thunderstroke = 90_001_000;

    private readonly TestBattle battle = new TestBattle(own: [Militia, Spearmen], enemy: [Militia, Archers]).Fight();
    private readonly CHero commander;

    public CommanderAimTests()
    {
        commander = battle.Logic.GetHeroScript(CampIds.Self)!;
        commander.AddOneSkill_Hero(Thunderstroke, 1, false);
    }

    private Vector3 Marker => battle.Logic.GetGoal(CampIds.Self)!.Position;

    public void Dispose() => battle.Dispose();

    [Fact]
    public void Each_location_code_places_the_marker()
    {
        var (wounded, strongest) = (Troop(Camp.Enemy, Militia).UnitsMap.Values.Last(), Troop(Camp.Enemy, Archers).UnitsMap.Values.Last());
        (wounded.CurHp, strongest.AtkExt) = (1, 5000);
        // Code 57 leaves the marker alone, so its expected point is the one set before each aim.
        var before = new Vector3(7f, 0f, 7f);
        (int Code, Vector3 Point)[] aims =
        [
            (57, before), (10, commander.Owner.Position), (50, Vector3.Zero), (23, wounded.Position), (24, strongest.Position),
            (13, Troop(Camp.Enemy, Archers).GetTroopPosition_Center()),
            (18, LeaderOf(Camp.Self, Spearmen)), (55, LeaderOf(Camp.Enemy, Archers)),
            (58, Troop(Camp.Self, Militia).UnitsMap.Values.Last().Position),
        ];
        foreach (var (code, point) in aims)
        {
            battle.Logic.GetGoal(CampIds.Self)!.Position = before;
            commander.ClearDictTroop();
            Assert.Equal((code, true, point), (code, Aim(code), Marker));
        }
        // Code 15 varies its choice, so twenty aims are collected into a set that must hold both
        // leaders. The query is lazy: Marker is read right after each successful aim, before the
        // next one moves it.
        Assert.Equal(
            new HashSet<Vector3> { LeaderOf(Camp.Enemy, Militia), LeaderOf(Camp.Enemy, Archers) },
            Enumerable.Range(0, 20).Where(_ => Aim(15)).Select(_ => Marker).ToHashSet());
    }

    [Fact]
    public void Multi_target_aims_visit_each_troop_and_keep_targets_per_cast()
    {
        Assert.Equal([LeaderOf(Camp.Enemy, Militia), LeaderOf(Camp.Enemy, Archers)], [Aimed(6), Aimed(6)]);
        // Both enemy troops have been visited, so the third aim fails and leaves the marker at
        // zero.
        Assert.Equal((false, Vector3.Zero), (Aim(6), Marker));
        Assert.Equal(Aimed(56), Aimed(56));

        var skill = commander._skillsMap[Thunderstroke];
        skill._selectType = (int)SelectType.Auto;
        skill._destinationType = 6;
        skill._battleSkillInfoVec![0].Scope = (int)ScopeType.Team;
        commander.ClearArtifactSkillCD(Thunderstroke);
        Assert.True(commander.UseSkill_Hero(Thunderstroke, battle.Logic.GetGoal(CampIds.Self)));
        // Clearing the list and aiming at another troop before the blow lands must not redirect
        // it: only the enemy militia may be hurt.
        commander.ClearDictTroop();
        Aim(7);
        battle.Seconds(0.6f);
        var hurt = battle.Logic.GetBattleUnitMap().Values.Where(unit => unit.CurHp < unit.MaxHp);
        Assert.Equal(Troop(Camp.Enemy, Militia).UnitsMap.Values, hurt);

        // Three destinations are asked for but the enemy has two troops. The cast reports failure,
        // yet the weapon is no longer ready afterwards.
        skill._destinationCount = 3;
        commander.ClearArtifactSkillCD(Thunderstroke);
        Assert.False(commander.UseSkill_Hero(Thunderstroke, battle.Logic.GetGoal(CampIds.Self)) || commander.IsReady(Thunderstroke));
    }

    private bool Aim(int code) =>
        commander.SelectTargetObject_Manual(Thunderstroke, commander._skillsMap, CampIds.Self, code, nLink: false);

    private Vector3 Aimed(int code)
    {
        Assert.True(Aim(code));
        return Marker;
    }

    private CTroop Troop(Camp camp, int kind) => battle.Troops(camp).Single(troop => troop.Cid == kind);

    private Vector3 LeaderOf(Camp camp, int kind) => Troop(camp, kind).UnitsMap.Values.Single(unit => unit.m_leader > 0).Position;
}
