using Engine;

namespace GameHost;

/// <summary>
/// Catalogue of all skills, loaded from the scripts' tables when the game starts. Its records must not be changed: to modify a skill, take
/// a copy.
/// </summary>
public sealed partial class BattleSkillsManager
{
    internal static readonly PerGame<BattleSkillsManager> Current = new(() => new BattleSkillsManager());

    private readonly Dictionary<int, PassiveConditions> passiveConditionsDic = [];
    private readonly Dictionary<int, PassiveResults> passiveResultsDic = [];

    public static BattleSkillsManager Instance => Current.Value;

    /// <summary>Effect units by id. Read-only.</summary>
    public Dictionary<int, BattleSkillInfo> BattleSkillInfoDic { get; } = [];

    /// <summary>Active skills by id. Read-only.</summary>
    public Dictionary<int, BattleSequenceSkillInfo> BattleSequenceSkillInfoDic { get; } = [];

    /// <summary>Passive skills by id. Read-only.</summary>
    public Dictionary<int, BattleSequenceSkillInfo_Pas> BattleSequenceSkillInfo_PasDic { get; } = [];

    /// <summary>Side length of a grid cell. Skills give the size of their rectangles in cells.</summary>
    public float GridSize => 1f;

    /// <summary>The type of a skill as a <see cref="SkillsType"/>; 0 for an unknown id.</summary>
    public int GetSkillType(int sid) =>
        BattleSequenceSkillInfoDic.TryGetValue(sid, out var skill) ? skill._utype
        : BattleSequenceSkillInfo_PasDic.TryGetValue(sid, out var passive) ? passive._utype
        : 0;
}
