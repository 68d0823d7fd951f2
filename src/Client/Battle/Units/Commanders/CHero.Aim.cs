using System.Numerics;
using Book = System.Collections.Generic.Dictionary<int, GameHost.BattleSequenceSkillInfo>;

namespace GameHost;

/// <summary>Aiming: a skill lands at the marker of its camp, which a location code positions.</summary>
public sealed partial class CHero
{
    /// <summary>The troops that this cast has aimed at; its next aim prefers others. A cast in progress keeps its own dictionary.</summary>
    private Dictionary<uint, CTroop> dictTroop = [];

    /// <summary>
    /// Whether a cast in progress still uses <see cref="dictTroop"/>. If so, the next cast replaces the dictionary instead of clearing it.
    /// </summary>
    private bool isTroopMapInUse;

    /// <summary>The codes that select no troop; the others are in <see cref="TargetLocationRule"/>.</summary>
    private enum NonTroopTargetCode
    {
        WithLeader = 4,
        LightArmour = 5,
        Commander = 10,
        AnyLeader = 15,
        MostWounded = 23,
        Strongest = 24,
        Stay = 57,
    }

    /// <summary>Forgets the troops that were aimed at, before a new cast.</summary>
    public void ClearDictTroop()
    {
        if (isTroopMapInUse)
            (dictTroop, isTroopMapInUse) = ([], false);
        else
            dictTroop.Clear();
    }

    /// <summary>Moves and hides the marker of a camp or, with <paramref name="nLink"/>, that of its combos.</summary>
    public void UpdateGoalInfo(float radius, int rect, int nCamp, Vector3 targetPosition, bool nLink, int nTargetCamp)
    {
        if (nLink)
            Battlefield.SetGoalLinkInfo(radius, rect, targetPosition, show: false, nCamp, nTargetCamp);
        else
            Battlefield.SetGoalInfo(radius, rect, targetPosition, show: false, nCamp, nTargetCamp);
    }

    /// <summary>Aims a skill that selects its own target. A skill aimed by the player lands at the marker as it is.</summary>
    public bool SelectTargetObject_Auto(int sid, int nCamp) =>
        Find(sid) is { } skill
        && (skill._selectType != (int)SelectType.Auto || SelectTargetObject_Manual(sid, _skillsMap, camp, skill._destinationType, false));

    /// <summary>Positions the marker by a location code. Returns false if there is no target; the marker is then mid-field.</summary>
    public bool SelectTargetObject_Manual(int sid, Book nSkillsMap, int nCamp, int nLocatin, bool nLink)
    {
        if (!nSkillsMap.TryGetValue(sid, out var skill))
            return false;
        var (isFound, point) = TargetLocationRule.Of(nLocatin) is { } rule
            ? AimAtTroop(rule, nCamp)
            : AimAt((NonTroopTargetCode)nLocatin, skill, nCamp);
        if ((isFound ? point : Vector3.Zero) is { } goal)
            UpdateGoalInfo(skill.GetRadius(), skill._rect, nCamp, goal, nLink, skill._nocuity);
        return isFound;
    }

    /// <summary>Aims by a code that selects no troop. If the point is null, the marker stays where it is.</summary>
    private (bool IsFound, Vector3? Point) AimAt(NonTroopTargetCode code, BattleSequenceSkillInfo skill, int camp)
    {
        var troops = Battlefield.TroopObjDic;
        var side = skill._nocuity == (int)Nocuity.Friendly ? this.camp : CampIds.Other(this.camp);
        return code switch
        {
            NonTroopTargetCode.Stay or NonTroopTargetCode.WithLeader or NonTroopTargetCode.LightArmour => (true, null),
            NonTroopTargetCode.Commander => (true, Owner.Position),
            NonTroopTargetCode.AnyLeader => AnyLeaderOf(CampIds.Other(camp)) is { } leader ? (true, leader.Position) : (false, null),
            NonTroopTargetCode.MostWounded => (true, BattleToolkits.FindUnit_With_Lost_Hp(troops, side, 0, null)?.Position),
            NonTroopTargetCode.Strongest => (true, BattleToolkits.FindUnit_With_ATK(troops, side, 0, null)?.Position),
            _ => (true, Vector3.Zero),
        };
    }

    private (bool IsFound, Vector3? Point) AimAtTroop(TargetLocationRule rule, int camp)
    {
        if (rule.ChooseTroop(camp, Battlefield.TroopObjDic, dictTroop) is not { } troop)
            return (false, null);
        if (rule.AvoidsRepeatedTroop)
            dictTroop.TryAdd(troop.Tid, troop);
        return rule.MemberSelection switch
        {
            TroopMemberSelectionMode.Center => (true, troop.GetTroopPosition_Center()),
            TroopMemberSelectionMode.WholeTroop => (true, troop.UnitsMap.Values.LastOrDefault()?.Position),
            _ => rule.ChooseUnit(troop) is { } unit ? (true, unit.Position) : (!rule.RequiresSoldier, Vector3.Zero),
        };
    }

    private CUnit? AnyLeaderOf(int camp)
    {
        var leaders = BattleToolkits.TempUInt;
        leaders.Clear();
        BattleToolkits.Demanded_Troop_MilitaryRank(leaders, camp, MilitaryRank.Platoon, Battlefield.TroopObjDic);
        return leaders.Count > 0
            ? Battlefield.FindUnit_By_ID(leaders[Util.Random(0, leaders.Count)])
            : BattleToolkits.Demanded_Troop_Random_Unit(camp, Battlefield.TroopObjDic);
    }
}
