using Engine;

namespace GameHost;

/// <summary>The commander's skills, and which of them are in play. For an unknown skill, the members return 0 or false.</summary>
public sealed partial class CHero
{
    /// <summary>All skills by id. They are the commander's own copies, with levels applied.</summary>
    public readonly Dictionary<int, BattleSequenceSkillInfo> _skillsMap = [];

    /// <summary>Always empty, as commanders keep no passive skills. Only scripts use it.</summary>
    public readonly Dictionary<int, BattleSequenceSkillInfo_Pas> _skillsPasMap = [];

    /// <summary>Ids of the skills in play, in the order in which they were added.</summary>
    public List<int> SkillTree { get; } = [];

    /// <summary>Like <see cref="SkillTree"/>, without skills that only extend another skill.</summary>
    public List<int> MainSkillTree { get; } = [];

    /// <summary>Adds a skill with its extensions, and starts their cooldowns. Returns false for an unknown skill.</summary>
    /// <param name="value">A <see cref="SkillUpgradeLevels"/>.</param>
    /// <param name="isAddition">True for a skill that extends another skill and is cast after it.</param>
    public bool AddOneSkill_Hero(int sid, int value, bool isAddition)
    {
        if (CopyAtLevel(sid, SkillUpgradeLevels.Unpack(value)) is not { } skill)
            return false;
        foreach (var extension in skill._battleSkillInfoExtVec.AsSpanOrEmpty())
            if (extension != 0)
                AddOneSkill_Hero(extension, value, isAddition: true);

        if (_skillsMap.TryAdd(sid, skill))
            EnableSkill(sid, isMain: !isAddition);
        else
            Log.Info("--------------same-id-BattleSkillInfo-------");
        if (cooldowns.Find(skill) is not null)
            Log.Info("--------------same-id-BattleSkillInfo--CD-----");
        cooldowns.Add(skill);
        ReSetSkillCD(sid);
        return true;
    }

    /// <summary>Returns whether the passive skill exists. It is not added.</summary>
    public bool AddOneSkill_Pas_Hero(int sid, int value) =>
        BattleSkillsManager.Instance.CopyPassiveAtLevel(sid, SkillUpgradeLevels.Unpack(value)) is not null;

    /// <summary>Enables or disables a skill. Returns false when the commander lacks it.</summary>
    /// <param name="iInit">True takes the skill out of play. Otherwise, enabling brings it into play, and
    /// disabling leaves it there.</param>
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

    /// <summary>The camp that the skill targets, from the player's point of view; 0 for both.</summary>
    public int GetSkillInfo_Nocuity(int sid) => (Nocuity?)Find(sid)?._nocuity switch
    {
        Nocuity.Opposite => CampIds.Enemy,
        Nocuity.Friendly => CampIds.Self,
        _ => CampIds.Both,
    };

    private static bool IsGodSkill(int sid) => SkillSourceKindLookup.Of(sid) == SkillSourceKind.God;

    private static bool IsWeaponSkill(int sid) => SkillSourceKindLookup.Of(sid) == SkillSourceKind.Artifact;

    private static BattleSequenceSkillInfo? CopyAtLevel(int sid, SkillUpgradeLevels levels)
    {
        var catalogue = BattleSkillsManager.Instance;
        return catalogue.CopyAtLevel(sid, levels, IsGodSkill(sid) ? catalogue.UpdateSkillInfoGod : catalogue.UpdateSkillInfoWeapon);
    }

    private BattleSequenceSkillInfo? Find(int sid) => _skillsMap.GetValueOrDefault(sid);

    private void EnableSkill(int sid, bool isMain)
    {
        SkillTree.Add(sid);
        if (isMain)
            MainSkillTree.Add(sid);
    }
}
