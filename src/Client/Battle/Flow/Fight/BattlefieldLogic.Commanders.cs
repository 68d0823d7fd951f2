using Engine;

namespace GameHost;

// The two commanders and their skills.
public sealed partial class BattlefieldLogic
{
    /// <summary>The commanders of both sides. The player's commander comes first.</summary>
    private readonly List<CHero> commanders = [];

    public CHero? GetHeroScript(int camp)
    {
        foreach (var commander in commanders)
            if (commander.GetCamp() == camp)
                return commander;
        return null;
    }

    public SceneObject? GetHero(int camp) => GetHeroScript(camp)?.Owner;

    public void RemoveHeroScript()
    {
        foreach (var commander in commanders)
        {
            Game.Current.Objects.Destroy(commander.Owner.Get<CHeroAI>());
            Game.Current.Objects.Destroy(commander);
        }
        commanders.Clear();
    }

    /// <summary>Sets whether the commanders cast their skills automatically.</summary>
    public void SetAutoSkill(bool isAuto)
    {
        foreach (var commander in commanders)
            commander.Owner.Get<CHeroAI>()?.AutoSkill = isAuto;
    }

    /// <summary>Replaces all skills of a camp's commander with the weapons of the next wave.</summary>
    public void ResetArtifact_Hero(int camp)
    {
        if (GetHeroScript(camp) is not { } commander)
            return;
        commander.ClearData();
        EquipCommander(commander, input.GetListWeaponData(camp));
    }

    /// <summary>
    /// Enables the skills that the player has chosen, and links the skills of a camp's commander. Camp 0 selects both commanders, but
    /// neither on a restart.
    /// </summary>
    public void Artifact_Embattle(int camp, bool isRestart)
    {
        foreach (var commander in commanders)
        {
            if (commander.GetCamp() != camp && (camp != CampIds.Both || isRestart))
                continue;
            if (commander.GetCamp() == CampIds.Self)
                EnableChosenSkills(commander);
            commander.UpdateSkillLinkTree_Hero();
        }
    }

    private static void EquipCommander(CHero commander, List<WeaponData>? weapons)
    {
        foreach (var weapon in weapons ?? [])
        {
            if (weapon.unLocked)
                commander.AddOneSkill_Hero(weapon.SkillId, SkillUpgradeLevels.Pack(weapon.Lv, weapon.advLv, weapon.Star), false);
            commander.SetOneSkillStatus(weapon.SkillId, weapon.unLocked, true);
            if (commander.GetCamp() == CampIds.Enemy)
                Enable(commander, weapon.SkillId); // the enemy does not choose: all its skills are enabled
        }
    }

    private static bool Enable(CHero commander, int skill) => skill > 0 && commander.SetOneSkillStatus(skill, true, false);

    private void Artifact_Hero(List<WeaponData>? myArtifacts, List<WeaponData>? otherArtifacts, LordStruct myLord, LordStruct otherLord)
    {
        var listeners = commanders.ConvertAll(commander => commander.DetachCallback());
        RemoveHeroScript();
        CreateCommander("hero", "Own", CampIds.Self, myLord, myArtifacts);
        CreateCommander("heroOp", "Enemy", CampIds.Enemy, otherLord, otherArtifacts);
        foreach (var (commander, listener) in commanders.Zip(listeners))
            commander.SetUseGodSkillCallback(listener);
    }

    private void CreateCommander(string seatName, string name, int camp, LordStruct lord, List<WeaponData>? weapons)
    {
        if (Owner.Child(seatName) is not { } seat)
            return;
        var commander = seat.Add<CHero>();
        var id = (uint)(camp - CampIds.Self);
        commanders.Add(commander);
        commander.initHero(name, id, id, camp, battleManager);
        commander.SetLordStruct_Info(lord.m_power, lord.m_def, lord.m_Intelligence, lord.m_mdef);
        seat.Add<CHeroAI>().SetBattleType(input.BattleType);
        EquipCommander(commander, weapons);
    }

    private void Gods_Hero(GodData? god)
    {
        if (god is null || GetHeroScript(CampIds.Self) is not { } commander)
            return;
        var type = (SkillsType)BattleSkillsManager.Instance.GetSkillType(god.Skill);
        if (type == SkillsType.Passive)
            commander.AddOneSkill_Pas_Hero(god.Skill, god.MainSkillLv);
        else if (type is SkillsType.Initiative or SkillsType.Initiative_Addition or SkillsType.Summon_Skill or SkillsType.forcibly)
            commander.AddOneSkill_Hero(god.Skill, god.MainSkillLv, false);
    }

    /// <summary>
    /// Enables the skills that the player has chosen: those of the hero and of the weapons. A special battle provides its own instead, and
    /// in battles against other players the hero's skill stays disabled.
    /// </summary>
    private void EnableChosenSkills(CHero commander)
    {
        using var chosen = ScriptTableHelper.CallForTable("GlobalFunc", "GetSequenceSkillsData");

        GodData? god = null;
        if (input.SpecialBattle is { godID: > 0 } special
            && InstanceManager.Config.getBaseHeroInfoById(special.godID) is { bSkill: > 0 } given)
            god = new GodData { Skill = given.bSkill, MainSkillLv = 1 };
        else if (chosen is not null && input.BattleType is not (BattleTypeIds.Arena or BattleTypeIds.Rivals))
            god = input.GetGodData(CampIds.Self)?.GetValueOrDefault(Util.GetLuaTableValue<int>(chosen, "god"));
        if (god is { Skill: > 0 } && !Enable(commander, god.Skill))
            Gods_Hero(god);

        var skills = input.PresetWeapons is { Count: > 0 } lent
            ? lent
            : (chosen is null ? [] : Util.GetLuaTableValue<object[]>(chosen, "skillsData") ?? []).Select(Util.ConvertScriptValue<int>);
        foreach (var skill in skills)
            Enable(commander, skill);
    }
}
