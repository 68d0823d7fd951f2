/*
 * Checks which units learn army skills and how those skills are cast before the troops move. The
 * base constructor registers passives and skills under location codes. A test then hands Lua
 * source to SetTowerInfo, which redefines the function supplying the army data and reruns the
 * initialisation of CommonSkillsLogic. Knowing and TroopOf turn the outcome into unit lists that
 * can be compared. Health or tower settings that should influence the choice of learners have to
 * be in place before SetTowerInfo is called.
 */
using GameHost;
using Xunit;

/// <summary>
/// The position in the list, not the code, sets assignmented_by_fighting: 51, 55, 58 and 52 get 1,
/// while 54, 56, 105 and 205 get 0. Reordering the list therefore changes the flags.
/// </summary>
public sealed class ArmySkillTests() : SkillTestBattle("""
    for id, location in ipairs { 51, 54, 55, 56, 58, 105, 52, 205 } do
      PassiveSkill(location, { skills_auto_location = location, assignmented_by_fighting = id % 2, results = { MoreAttack(1) } })
    end
    Skill(7, { useTimes = 3, skills_auto_location = 52, effects = { Strike {} } })
    Skill(8, { useTimes = 1, skills_auto_location = 205, delay_logic = 0.5, effects = { Strike { HarmByMaxHealth(5) } } })
    """)
{
    private const int Drill = 60001001;
    private const int SerratedSteel = 60002001;

    private CommonSkillsLogic Armies => Battle.Logic.CommonSkillsLogic;

    [Fact]
    public void Location_codes_select_the_learners_of_army_skills()
    {
        // Being the weakest makes this unit the expected learner for code 51.
        Own[3].GetAttributeManager().SetCurHp(1);
        SetTowerInfo("{ MyMobilization = passives(51, 54, 55, 56, 58, 105, 52, 205), OtherMobilization = Mobilize { ArmySkills.Drill } }");

        var (footmen, bowmen) = (TroopOf(Camp.Self, Army_Race.Army_Human), TroopOf(Camp.Self, Army_Race.Army_Hell));
        Assert.Equal([Own[3]], Knowing(51));
        Assert.Equal([Leader(footmen)], Knowing(54));
        Assert.Equal([Leader(TroopOf(Camp.Enemy, Army_Race.Army_Hell))], Knowing(55));
        Assert.Equal([Leader(footmen)], Knowing(56));
        Assert.Equal(footmen, Knowing(58));
        Assert.Equal(bowmen, Knowing(105));
        // Both codes are registered as passives here, yet no unit may learn them.
        Assert.Empty(Knowing(52).Concat(Knowing(205)));
        Assert.Equal(Battle.Soldiers(Camp.Enemy), Knowing(Drill));
        Assert.False(Armies.God_Punishing_Hands_iExist());
    }

    [Fact]
    public void Late_troops_learn_only_skills_for_latecomers()
    {
        SetTowerInfo("{ MyMobilization = passives(51, 54, 55, 58, 105) }");
        var late = Battle.Troops(Camp.Enemy).Single(troop => troop.Race == (int)Army_Race.Army_Human);

        Armies.OnUpdateUnitSkill_By_Mobilization(late, nSupportTroop: true);

        // Code 51 goes to one unit and 58 to 25, both flagged 1. Codes 54 and 105 are flagged 0.
        // Code 55 is flagged 1 too, but no unit of this troop may learn it.
        Assert.Equal([1, 0, 0, 25, 0], new[] { 51, 54, 55, 58, 105 }.Select(psid => Knowing(psid).Intersect(late.UnitsMap.Values).Count()));
    }

    [Fact]
    public void Redeploying_troops_does_not_duplicate_granted_skills()
    {
        SetTowerInfo("""
            { MyMobilization = passives(51, 60002001), OtherMobilization = Mobilize { ArmySkills.SerratedSteel, ArmySkills.Standard } }
            """);
        var first = Assert.Single(Knowing(51));
        // Picks a unit other than the first learner, so the passive has to move and not merely
        // stay where it was.
        var weakest = first == Own[5] ? Own[6] : Own[5];
        weakest.GetAttributeManager().SetCurHp(1);

        // Repeating the update shows up anything that piles up: the old learner must lose 51, and
        // the passive lists below must still hold a single entry.
        for (var i = 0; i < 5; i++)
            Armies.OnUpdateUnitSkill_By_Mobilization(nSupportTroop: false);

        Assert.Equal([weakest], Knowing(51));
        Assert.All([Sender, Foes[0]], unit =>
            Assert.Equal([SerratedSteel], unit.GetInitiativenessManager().GetCommonSkill()._battleSkillInfoVec![0]._passivenessList));
        Assert.Single(Everybody, unit => unit.GetInitiativenessManager().GetSkillsMap().Count > 0);
    }

    [Fact]
    public void Army_skills_are_cast_one_second_apart_before_the_troops_start()
    {
        SetTowerInfo(
            "{ MyMobilization = { { sid = 8 }, { sid = 7 }, { sid = 8 } }, OtherMobilization = Mobilize { ArmySkills.OpeningVolley } }");
        var positions = Everybody.Select(unit => unit.Owner.Position).ToList();
        // Health lost so far, which shows who was hit and how often.
        static int Lost(CUnit unit) => unit.GetAttributeManager().GetMaxHp() - unit.GetAttributeManager().GetCurHp();
        var (ownBowmen, foeBowmen) = (TroopOf(Camp.Self, Army_Race.Army_Hell), TroopOf(Camp.Enemy, Army_Race.Army_Hell));

        Battle.Fight().Steps(50);
        Assert.Equal(ownBowmen.Concat(foeBowmen), Everybody.Where(unit => Lost(unit) > 0));
        // Skill 8 is listed twice, so the loss after its first cast serves as the unit for the
        // second: the total must become twice this.
        var once = Lost(foeBowmen[0]);

        // A skill without a target takes one step instead of a second.
        Battle.Steps(54);
        Assert.Equal(2 * once, Lost(foeBowmen[0]));
        Assert.Equal(positions, Everybody.Select(unit => unit.Owner.Position));
        Assert.True(Armies.God_Punishing_Hands_iExist());

        // The troops are held through step 104 (50 + 54) and released by step 105.
        Battle.Steps(1);
        Assert.False(Armies.God_Punishing_Hands_iExist());
        Battle.Seconds(2);
        Assert.NotEqual(positions[0], Everybody.First().Owner.Position);
    }

    [Fact]
    public void Tower_passives_apply_to_either_side_and_invalid_ones_are_skipped()
    {
        // The two strings are read in parallel: 58 pairs with target 1 and reaches the own camp,
        // 105 pairs with 2 and reaches the enemy. The entries x and 0 are passed over without an
        // error.
        Battle.Run("Floor = { skillId = '58#x#0#105', skillTarget = '1#1#1#2' }");
        Battle.Run("MagicTowerDataMgr = { GetMagicBattleInfo = function() return Floor end }");
        (BattleResourcesManager.Instance.BattleType, BattleResourcesManager.Instance.InitialSkillID) =
            (BattleTypeIds.MagicTower, "404|54|");

        SetTowerInfo("{ MyMobilization = { { sid = 404, ntype = 2 } } }");

        Assert.Equal(TroopOf(Camp.Self, Army_Race.Army_Human), Knowing(58));
        Assert.Equal(TroopOf(Camp.Enemy, Army_Race.Army_Hell), Knowing(105));
        Assert.Equal([Leader(TroopOf(Camp.Enemy, Army_Race.Army_Human))], Knowing(54));
        Assert.Contains("404", Assert.Single(Battle.TakeErrors()));

        // The Lua function now raises an error when called; it must end up in the error list and
        // not escape from SetTowerInfo.
        SetTowerInfo("error 'no army'");
        Assert.Contains("no army", Assert.Single(Battle.TakeErrors()));
    }

    private static CUnit Leader(List<CUnit> troop) => troop.Single(unit => unit.GetAttributeManager().GetLeader() > 0);

    /// <summary>
    /// The answer is pasted into the chunk as Lua source, so it can call the local passives helper:
    /// passives(51) yields one row with sid 51, ntype 2 and lev 1. Initialisation has to follow the
    /// redefinition, since it reads the new data.
    /// </summary>
    private void SetTowerInfo(string answer)
    {
        Battle.Run($$"""
            local function passives(...)
              local rows = {}
              for i, psid in ipairs { ... } do rows[i] = { sid = psid, ntype = 2, lev = 1 } end
              return rows
            end
            function GlobalFunc.GetMobilizationData() return {{answer}} end
            """);
        Armies.InitCommonSkillsLogic(Battle.Director, Battle.Logic.TroopObjDic);
    }

    private List<CUnit> TroopOf(Camp camp, Army_Race race) =>
        [.. Battle.Troops(camp).Single(troop => troop.Race == (int)race).UnitsMap.Values];

    /// <summary>
    /// Keeps the order of Everybody, which the ordered comparisons with whole troops depend on.
    /// </summary>
    private List<CUnit> Knowing(int psid) => [.. Everybody.Where(unit => unit.GetPassivenessManager().IsPassivityContainsKey(psid))];
}
