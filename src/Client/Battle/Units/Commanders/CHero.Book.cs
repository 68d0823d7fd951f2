using Engine;

namespace GameHost;

/// <summary>The skills that he owns, and those of them that are in play. A skill that he lacks answers 0 or false.</summary>
public sealed partial class CHero
{
    /// <summary>His own copies, at their levels.</summary>
    public readonly Dictionary<int, BattleSequenceSkillInfo> _skillsMap = [];

    /// <summary>For the scripts; commanders keep no passive skills.</summary>
    public readonly Dictionary<int, BattleSequenceSkillInfo_Pas> _skillsPasMap = [];

    /// <summary>The skills in play, in the order in which they came.</summary>
    public List<int> SkillTree { get; } = [];

    /// <summary>The same without those that only extend another.</summary>
    public List<int> MainSkillTree { get; } = [];

    /// <param name="value">A <see cref="PackedLevel"/>.</param>
    /// <param name="isAddition">It extends another skill, and is cast after that.</param>
    public bool AddOneSkill_Hero(int sid, int value, bool isAddition)
    {
        if (CopyAtLevel(sid, PackedLevel.Unpack(value)) is not { } skill)
            return false;
        foreach (var extension in skill._battleSkillInfoExtVec.AsSpanOrEmpty())
            if (extension != 0)
                AddOneSkill_Hero(extension, value, isAddition: true);

        if (_skillsMap.TryAdd(sid, skill))
            EnableSkill(sid, isMain: !isAddition);
        else
            Log.Info("--------------same-id-BattleSkillInfo-------");
        if (cooldowns.Of(skill) is not null)
            Log.Info("--------------same-id-BattleSkillInfo--CD-----");
        cooldowns.Add(skill);
        ReSetSkillCD(sid);
        return true;
    }

    /// <summary>Only tells whether there is such a passive skill.</summary>
    public bool AddOneSkill_Pas_Hero(int sid, int value) =>
        BattleSkillsManager.Instance.CopyPassiveAtLevel(sid, PackedLevel.Unpack(value)) is not null;

    /// <param name="iInit">Takes it out of play. Otherwise enabling brings it into play, and disabling leaves it there.</param>
    public bool SetOneSkillStatus(int sid, bool _enable, bool iInit)
    {
        if (Find(sid) is not { } skill)
            return false;
        skill._enable = _enable;
        if (iInit)
        {
            SkillTree.Remove(sid);
            MainSkillTree.Remove(sid);
        }
        else if (_enable && !SkillTree.Contains(sid))
            EnableSkill(sid, isMain: !MainSkillTree.Contains(sid));
        return true;
    }

    public bool RemoveAllSkill()
    {
        _skillsMap.Clear();
        cooldowns.Clear();
        SkillTree.Clear();
        return true;
    }

    public float GetSkillInfo_Radius_Seq(int sid) => Find(sid)?.GetRadius() ?? 0f;

    public int GetSkillInfo_Rect_Seq(int sid) => Find(sid)?._rect ?? 0;

    public int GetSkillInfoCollectionAnchors(int sid) => Find(sid)?._collectionAnchors ?? 0;

    /// <summary>The camp that the skill is for, as the player sees it; 0 for both.</summary>
    public int GetSkillInfo_Nocuity(int sid) => (Nocuity?)Find(sid)?._nocuity switch
    {
        Nocuity.Opposite => CampIds.Enemy,
        Nocuity.Friendly => CampIds.Self,
        _ => CampIds.Both,
    };

    private static bool IsGodSkill(int sid) => SkillFamilies.Of(sid) == SkillFamily.God;

    private static bool IsWeaponSkill(int sid) => SkillFamilies.Of(sid) == SkillFamily.Artifact;

    private static BattleSequenceSkillInfo? CopyAtLevel(int sid, PackedLevel level)
    {
        var catalogue = BattleSkillsManager.Instance;
        return catalogue.CopyAtLevel(sid, level, IsGodSkill(sid) ? catalogue.UpdateSkillInfoGod : catalogue.UpdateSkillInfoWeapon);
    }

    private BattleSequenceSkillInfo? Find(int sid) => _skillsMap.GetValueOrDefault(sid);

    private void EnableSkill(int sid, bool isMain)
    {
        SkillTree.Add(sid);
        if (isMain)
            MainSkillTree.Add(sid);
    }
}
