/*
 * Create asks BattleSkillsManager for a skill, lets it apply level, break and star to a fresh info
 * object, and copies out what a screen shows. Passive skills take their own path because they use
 * a different info class.
 */
namespace GameHost;

/// <summary>A skill's properties at its owner's level, for screens that describe it.</summary>
internal readonly record struct SkillDisplayInfo(SkillsType Kind, int Id, string Name, string Des, int Cooldown)
{
    /// <summary>Returns null if the skill id is unknown.</summary>
    public static SkillDisplayInfo? Create(int skillId, int level, int breakLevel, int star)
    {
        var catalogue = BattleSkillsManager.Instance;
        var kind = (SkillsType)catalogue.GetSkillType(skillId);
        if (kind == SkillsType.Passive)
        {
            var passive = new BattleSequenceSkillInfo_Pas();
            catalogue.GetSequencePassiveSkillInfo(skillId, passive);
            catalogue.UpdateSkillPasInfo(passive, level, breakLevel, star);
            // The cooldown of a passive skill is reported as 0.
            return new SkillDisplayInfo(kind, passive._psid, passive._name ?? "", passive._des ?? "", 0);
        }
        var skill = new BattleSequenceSkillInfo();
        if (!catalogue.GetSequenceSkillInfo(skillId, skill))
            return null;
        // This changes the object that the lookup above has filled, so it must run after it.
        catalogue.UpdateSkillInfo(skill, level, breakLevel, star);
        return new SkillDisplayInfo(kind, skill._sid, skill._name ?? "", skill._des ?? "", skill.CD);
    }
}
