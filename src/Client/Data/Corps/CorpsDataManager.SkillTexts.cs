namespace GameHost;

/// <summary>What the screens tell about the skills of a corps.</summary>
public sealed partial class CorpsDataManager
{
    private readonly CorpsSkillData shownSkill = new();

    /// <summary>Name and description of a skill at a level. The next call overwrites the record that this one gives.</summary>
    public CorpsSkillData getCorpsSkillData(int skillId, int level, int breakLevel, int star, int corpsId)
    {
        (shownSkill.Name, shownSkill.Des) = ("", "");
        if (ScaledSkill.Of(skillId, level, breakLevel, star) is not { } skill)
            return shownSkill;
        using var texts = ScriptConfig.Ask("CorpsDataMgr", "GetSkillDes", skill.Id, level, breakLevel, star, corpsId);
        if (texts is null)
            return shownSkill;
        shownSkill.Name = Util.GetLuaTableValue<string>(texts, "name") ?? "";
        shownSkill.Des = Util.GetLuaTableValue<string>(texts, "des") ?? "";
        return shownSkill;
    }
}
