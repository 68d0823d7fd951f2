/*
 * Runs skills whose follow-ups could set each other off without end, and counts how often their
 * effect units are delivered. The Lua tables define one corps per scenario, and the tests put
 * these corps on the field together. MakeReady lets the chosen skills be cast, some seconds of
 * battle pass, and then markers left on the soldiers are summed or the reported errors are
 * compared. Corps numbers, skill ids and marker ids are derived from one another, so a change to
 * one numbering has to be made in the others.
 */
using GameHost;
using Xunit;

/// <summary>
/// Follow-ups that would trigger themselves, for each event and each kind of soldier. Every corps has a single soldier, whose attack does
/// nothing. Markers on the soldiers count how often the effect units of a skill were delivered.
/// </summary>
public sealed class FollowUpTests
{
    /// <summary>
    /// These must match the corps ids in the Lua tables below.
    /// </summary>
    private const int Bomber = 909, Sequence = 910, Crowd = 911, Areas = 913, AreaInArea = 914, Responders = 915;

    /// <summary>
    /// A corps id yields its skill id and markers: 908 gives skill 10908001, marker 9080 for the
    /// skill's own unit and 9081 for its follow-up. A request adds the follow-up's number, so
    /// request(908, 1) is 1090800111. Corps without a unit, 911 and 915, get a count of 24 and no
    /// skill. The cd of 600000 leaves the timing of casts to MakeReady.
    /// </summary>
    private const string Tables = """
        local text = { en = "Echo", zh_cn = "回声" }

        local function corps(id, kind, unit, passive)
          local attack, skill = { effects = { Strike {} } }, { effects = { unit }, cd = 600000 }
          passive = passive and { results = { passive } }
          for _, move in ipairs { attack, skill, passive } do move.name, move.des, move.radius = text, text, 80 end
          Corps {
            id = id, type = Kinds.Army_Type.Army_Aggressivity, race = Kinds.Army_Race.Army_Human,
            name = text, des = text, isEnemyOnly = true,
            formation = unit and 4 or 1, count = unit and 0 or 24, soldier = { figure = "footman", scriptName = kind, hp = 100000 },
            leader = { leader = 1 }, attack = attack, skills = { unit and skill }, passives = { passive },
          }
        end

        local function skill(id) return 10000001 + id * 1000 end
        local function request(id, followUp) return TriggerFollowUp(skill(id) * 100 + 10 + followUp) end
        local function count(marker) return Stacking(999, Mark(marker, WHOLE_FIGHT)) end
        local function at(moment, unit) return With({ uidExtType = moment }, unit) end

        corps(901, "CTreant", Followed(Bless { Shield(50, 1), count(9010) }, On.ShieldBroken, Bless { Shield(50, 60), count(9011) }))
        corps(902, "CSoulKing", Bless({ Shield(50, 1), count(9020) }, { followUps = {
          at(On.ShieldBroken, Shot("Bolt", Blast(80, { request(902, 2), count(9021) }, { acount = 2 }))),
          at(On.Request, With({ nocuity = Kinds.Nocuity.Self }, Bless { Shield(50, 1), count(9022) })),
        } }))
        corps(903, "CTreant", Bless({ Shield(50, 1), count(9030) }, { followUps = {
          at(On.ShieldBroken, Bless { CallBack(skill(903)), count(9031) }), at(On.CallBack, Bless { Shield(50, 60), count(9032) }),
        } }))
        for id, kind in pairs { [904] = "CHellEvilSpirit", [905] = "CCerberus" } do
          corps(id, kind, Strike({ Harm(60), count(id * 10) }, { followUps = {
            at(On.Harm, Strike({ Harm(10), count(id * 10 + 1) }, { delay_hithand = 0.5 })),
            at(On.Harm, Totem(3, 1, Strike { Harm(10), count(id * 10 + 2) })),
          } }))
        end
        corps(906, "CRanger", Blast(60, { count(9060) }, { followUps = {
          Blast(60, { count(9061) }, { uidExtType = Kinds.UidExtType.UidExtType_HarmCount, uidExtParam1 = 3 }),
        } }))
        corps(907, "CBehemoth", Followed(
          Strike { CallBack(skill(907)), count(9070) }, On.CallBack, Bless { CallBack(skill(907)), count(9071) }))
        corps(908, "CFootman", Followed(
          Strike { request(908, 1), count(9080) }, On.Request, Strike { request(908, 1), count(9081) }))
        corps(909, "CRagnaros", Followed(Strike { Harm(100) }, On.Kill, Blast(3, { Harm(100) }, { acount = 3 })))

        local sequence = {}
        for i = 1, 18 do sequence[i] = at(On.Request, Strike { Harm(100), request(910, i + 1), count(9101) }) end
        corps(910, "CFootman", Strike({ request(910, 1), count(9100) }, { followUps = sequence }))
        corps(911, "CFootman")

        -- A passive that reacts to each dose of venom
        local function sting() return Debuff(Kinds.SAttribute.ScorpionKing_Poisoning, 60) end
        corps(912, "CScorpionKing", Strike { sting(), count(9120) }, {
          prType = Kinds.PassiveResultsType.Result_Observe_UpdateAttribute, effect = Strike { sting(), count(9121) },
        })

        -- Five areas, each of which requests all the others for each soldier in it
        local function area() return Blast(60, { request(913, 1), request(913, 2), request(913, 3), request(913, 4), request(913, 5) }) end
        local areas = area()
        areas.followUps = {}
        for i = 1, 5 do areas.followUps[i] = at(On.Request, area()) end
        corps(913, "CFootman", areas)

        -- An area in an area, and a crowd whose passive responds to each hit
        corps(914, "CFootman", Blast(60, { request(914, 1) }, { followUps = {
          at(On.Request, Blast(60, { request(914, 2) }, { acount = 25 })), at(On.Request, Blast(60, { Harm(100) }, { acount = 25 })),
        } }))
        corps(915, "CRaccoon", nil, { prType = Kinds.PassiveResultsType.Restul_ADD_CleanAttribute, effect = Bless { Heal(1) } })
        """;

    /// <summary>
    /// The expected rows list deliveries of the markers id * 10, + 1 and + 2 over two casts. For
    /// 904, the skill and its delayed strike arrive once per cast, and the totem strikes three
    /// times, giving 2, 2 and 6. Sequence has 18 follow-ups that request one another in turn, but
    /// 32 deliveries in two casts mean the chain is cut after 16.
    /// </summary>
    [Fact]
    public void Follow_ups_trigger_each_other_but_never_themselves()
    {
        (int Corps, int[] Deliveries)[] expected =
        [
            (901, [2, 2, 0]), (902, [2, 2, 2]), (903, [2, 2, 2]), (904, [2, 2, 6]), (905, [2, 2, 6]),
            (906, [24, 22, 0]), (907, [2, 2, 0]), (908, [2, 2, 0]), (Sequence, [2, 32, 0]), (912, [2, 2, 0]),
        ];
        int[] kinds = [.. expected.Select(row => row.Corps)];
        // Errors are expected because Sequence and Areas are built to run into the limits on
        // follow-ups.
        using var battle = new TestBattle(own: [.. kinds, Bomber, Areas], enemy: [Crowd], Tables) { ExpectsErrors = true }.Fight();
        var (own, enemies) = (battle.Soldiers(Camp.Self), battle.Soldiers(Camp.Enemy));
        // The second casts find the shields of the first follow-ups.
        for (var cast = 0; cast < 2; cast++)
        {
            // Bomber is left out until the deliveries have been counted.
            MakeReady(battle, [.. kinds, Areas]);
            battle.Seconds(10);
        }

        Assert.Equal(expected, kinds.Select(kind => (kind, Enumerable.Range(kind * 10, 3).Select(Deliveries).ToArray())));
        // Each faulty skill is reported only once.
        Assert.Equal(["Skill 10910001", "Skill 10913001"], battle.TakeErrors().Select(error => error[..14]).Order());

        // Bursts of the killed go on through the whole crowd.
        enemies.ForEach(enemy => enemy.CurHp = 1);
        // With one point of health left, a burst kills whomever it harms, and those kills set off
        // further bursts. The lower bound of 10 makes sure the chain does not stop at the first
        // burst.
        MakeReady(battle, Bomber);
        battle.Seconds(10);
        Assert.InRange(enemies.Count(enemy => enemy.UnitIsDead()), 10, enemies.Count);

        // Sums the marker's stacks over both camps, because blessings and strikes leave their
        // markers on different sides.
        int Deliveries(int marker) => own.Concat(enemies).Sum(soldier => soldier.GetBufferManager().GetAttribute_Additive_Num(marker));
    }

    [Fact]
    public void Errors_name_the_skill_that_began_the_chain_and_not_those_that_respond_to_it()
    {
        // The responders' passive reacts to hits from the area skill, so it takes part in the
        // chain; the error must still carry the number of corps 914's skill.
        using var battle = new TestBattle(own: [Sequence, AreaInArea], enemy: [Responders], Tables) { ExpectsErrors = true }.Fight();
        MakeReady(battle, Sequence, AreaInArea);
        battle.Seconds(10);
        Assert.Equal(["Skill 10910001", "Skill 10914001"], battle.TakeErrors().Select(error => error[..14]).Order());
    }

    /// <summary>
    /// Offers every listed skill to every own soldier, so callers need not know who owns which. The
    /// id formula repeats skill(id) from the Lua tables: 910 becomes 10910001.
    /// </summary>
    private static void MakeReady(TestBattle battle, params int[] kinds)
    {
        foreach (var soldier in battle.Soldiers(Camp.Self))
            Array.ForEach(kinds, kind => soldier.GetInitiativenessManager().ReplenishEnergy(10_000_001 + kind * 1000, -1f, 0f));
    }
}
