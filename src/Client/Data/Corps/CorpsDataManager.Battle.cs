namespace GameHost;

/// <summary>Converts corps into battle input: the stats of each soldier and the packed levels of its skills.</summary>
public sealed partial class CorpsDataManager
{
    /// <summary>Number of slots in a corps's skill tree: the basic skill, eight skills and three soul hearts.</summary>
    private const int SkillSlots = 12;
    private const int FirstHeartSlot = 9;
    private const int Learned = 1;

    /// <summary>
    /// Hit points and attack of an opponent's soldiers if the server did not send their stats. They are practically unbeatable.
    /// </summary>
    private const int UnknownOpponentHp = 9901100, UnknownOpponentAttack = 1258;

    public void UpdateBaseCorpsInfo(ref BaseCorpsInfo info, CorpsData corps)
    {
        info._lev = corps.Lv;
        info._star = corps.Star;
        info._quality = corps.Quality;
    }

    /// <summary>In magic tower battles, reduces a corps to the soldiers that survived the previous battle.</summary>
    public void UpdateBaseCorpsFormation(ref BaseCorpsInfo info, Report_Troop? report, int battleType)
    {
        if (battleType != BattleTypeIds.MagicTower || report?.soldierList is not { Count: > 0 } survivors)
            return;
        Span<int> soldiers = [info._soldier1, info._soldier2, info._soldier3, info._soldier4, info._soldier5, info._summonSoldier];
        ReadOnlySpan<int> room = [info._value1, info._value2, info._value3, info._value4, info._value5, info._summonSoldierNum];
        Span<int> counts = stackalloc int[soldiers.Length];
        foreach (var survivor in survivors)
        {
            for (var group = 0; group < soldiers.Length; group++)
            {
                if (soldiers[group] != survivor._modeid || counts[group] >= room[group])
                    continue;
                counts[group]++;
                break;
            }
        }
        for (var group = 0; group < soldiers.Length; group++)
            if (counts[group] == 0)
                soldiers[group] = 0;
        (info._soldier1, info._value1) = (soldiers[0], counts[0]);
        (info._soldier2, info._value2) = (soldiers[1], counts[1]);
        (info._soldier3, info._value3) = (soldiers[2], counts[2]);
        (info._soldier4, info._value4) = (soldiers[3], counts[3]);
        (info._soldier5, info._value5) = (soldiers[4], counts[4]);
        (info._summonSoldier, info._summonSoldierNum) = (soldiers[5], counts[5]);
    }

    /// <summary>In magic tower battles, sets the soldiers' hit points to those they had at the end of the previous battle.</summary>
    public void UpdateUnitSquareInfo_Hp(ref UnitSquareInfo square, Report_Troop? report, int battleType)
    {
        if (battleType != BattleTypeIds.MagicTower || report?.soldierList is not { Count: > 0 } survivors)
            return;
        // Scripts may pass nil.
        List<UnitInfo> unhurt = [.. square?._units ?? []];
        foreach (var survivor in survivors)
        {
            var index = unhurt.FindIndex(unit => unit._modeid == survivor._modeid);
            if (index < 0)
                continue;
            unhurt[index]._hp = (int)(survivor._ratio * unhurt[index]._maxHp);
            unhurt.RemoveAt(index);
        }
    }

    /// <summary>Fills a soldier of a monster group: applies the group's stat factors and learns the skills it has unlocked.</summary>
    public void UpdateUnitInfoCopyData(ref UnitSquareInfo square, ref UnitInfo unit, CorpsData corps)
    {
        unit._skillInfoExtDic ??= [];
        var group = corps.baseMonsterFormationData!;
        Multiply(unit, group.hpParam, group.atkParam, group.defParam, group.mdefParam);
        unit._lifeTime = group.SoldierLifeTime;
        if (group.bossTroopid >= 1 && corps.BaseId == group.bossTroopid && corps.PlaceID == group.bossPos)
        {
            Multiply(unit, group.bossparam, group.atkBossParam, group.defBossParam, group.mdefBossMdefParam);
            unit._bossTroop = square._bossTroop = true;
        }

        for (var slot = 0; slot < SkillSlots; slot++)
        {
            var isUnlocked = slot < group.skillLock;
            if (isUnlocked || (slot >= FirstHeartSlot && corps.GetSkillLv(slot) >= Learned))
                Learn(unit, slot, SkillUpgradeLevels.Pack(group.skillLv, group.skillIntensive, GetSkillStarByIndex(corps, slot)));
            if (!isUnlocked)
                Forget(unit, slot);
        }
    }

    /// <summary>
    /// Fills a soldier of the player or of an opponent from its corps. A summoned soldier keeps its own stats and gets the skill levels
    /// most recently stored in the corps.
    /// </summary>
    public void UpdateUnitInfo(ref UnitInfo unit, int camp, int corpsId, int battleType)
    {
        unit._skillInfoExtDic ??= [];
        var roster = camp == (int)Camp.Enemy ? enemy : own;
        var corps = corpsId < 1 ? null : roster.Corps.ById(corpsId);
        if (corpsId < 1 || unit._summon > 0)
            FillSummoned(unit, corps);
        else if (corps is not null)
            FillFromSoldiers(unit, corps, roster, camp);
        else if (battleType is BattleTypeIds.Arena or BattleTypeIds.Rivals)
            FillUnknownOpponent(unit);
    }

    private static int GetSkillStarByIndex(CorpsData corps, int slot) =>
        slot is >= 1 and <= CorpsData.Skills ? corps.SkillStar(slot) : 0;

    private static void Multiply(UnitInfo unit, float hp, float atk, float def, float mDef)
    {
        unit._hp = (int)(unit._hp * hp);
        unit._atk = (int)(unit._atk * atk);
        unit._def = (int)(unit._def * def);
        unit._mDef = (int)(unit._mDef * mDef);
    }

    private static void FillFromSoldiers(UnitInfo unit, CorpsData corps, CorpsRoster roster, int camp)
    {
        for (var slot = 1; slot <= CorpsData.SoldierSlots; slot++)
        {
            if (roster.Soldiers.ById(corps.Soldier(slot)) is not { } soldier || soldier.BaseId != unit._modeid)
                continue;
            ScriptSoldierStatsReader.Fill(unit, corps, soldier.SoldierId, camp);
            for (var place = 1; place < SkillSlots; place++)
                FillSkill(unit, corps, soldier, place);
        }
    }

    private static void FillSkill(UnitInfo unit, CorpsData corps, SoldierData soldier, int slot)
    {
        var level = slot switch
        {
            1 => SkillUpgradeLevels.Pack(soldier.Skill_1, corps.advLv, 0),
            5 => Learned,
            < FirstHeartSlot => soldier.SkillLevel(slot),
            _ => corps.GetSkillLv(slot),
        };
        if (slot <= CorpsData.Skills)
            corps.SkillLevel(slot) = level;
        if (level < Learned)
            Forget(unit, slot);
        else
            Learn(unit, slot, level + SkillUpgradeLevels.Pack(0, 0, GetSkillStarByIndex(corps, slot)));
    }

    private static void FillUnknownOpponent(UnitInfo unit)
    {
        unit._hp = UnknownOpponentHp;
        unit._atk = UnknownOpponentAttack;
        unit._def = 0;
        unit._mDef = 0;
        LearnAll(unit);
    }

    private static void FillSummoned(UnitInfo unit, CorpsData? corps)
    {
        LearnAll(unit);
        if (corps is null || unit._skillList is not { } skills)
            return;
        for (var slot = 1; slot < Math.Min(SkillSlots, skills.Count); slot++)
        {
            if (!unit._skillInfoExtDic!.ContainsKey(skills[slot]))
                continue;
            var level = slot <= CorpsData.Skills ? corps.SkillLevel(slot) : corps.GetSkillLv(slot);
            if (level < Learned)
                unit._skillInfoExtDic.Remove(skills[slot]);
            else
                unit._skillInfoExtDic[skills[slot]] = level;
        }
    }

    private static void LearnAll(UnitInfo unit)
    {
        for (var slot = 0; slot < SkillSlots; slot++)
            Learn(unit, slot, Learned);
    }

    private static void Learn(UnitInfo unit, int slot, int packedLevel)
    {
        if (unit._skillTreeDic?.GetValueOrDefault(slot) is > 0 and var skill)
            unit._skillInfoExtDic![skill] = packedLevel;
        if (unit._passivitySkillTreeDic?.GetValueOrDefault(slot) is > 0 and var passive)
            unit._skillInfoExtDic![passive] = packedLevel;
    }

    private static void Forget(UnitInfo unit, int slot)
    {
        unit._skillTreeDic?.Remove(slot);
        unit._passivitySkillTreeDic?.Remove(slot);
    }
}
