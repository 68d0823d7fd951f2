using Engine;

namespace GameHost;

/// <summary>
/// The catalogue of all skills. It is filled from the scripts' tables when the game is launched. Whoever wants to change a
/// skill takes a copy of it, which is his own.
/// </summary>
public sealed partial class BattleSkillsManager
{
    private static readonly PerGame<BattleSkillsManager> Current = new(() => new BattleSkillsManager());

    private readonly Dictionary<int, PassiveConditions> passiveConditionsDic = [];
    private readonly Dictionary<int, PassiveResults> passiveResultsDic = [];

    public static BattleSkillsManager Instance => Current.Value;

    /// <summary>The effect units, to be read only.</summary>
    public Dictionary<int, BattleSkillInfo> BattleSkillInfoDic { get; } = [];

    /// <summary>The skills that are cast, to be read only.</summary>
    public Dictionary<int, BattleSequenceSkillInfo> BattleSequenceSkillInfoDic { get; } = [];

    /// <summary>The passive skills, to be read only.</summary>
    public Dictionary<int, BattleSequenceSkillInfo_Pas> BattleSequenceSkillInfo_PasDic { get; } = [];

    /// <summary>Length of a grid unit, in which skills give their boxes.</summary>
    public float GridSize => 1f;

    /// <summary>The kind of a skill as a <see cref="SkillsType"/>; 0 for none.</summary>
    public int GetSkillType(int sid) =>
        BattleSequenceSkillInfoDic.TryGetValue(sid, out var skill) ? skill._utype
        : BattleSequenceSkillInfo_PasDic.TryGetValue(sid, out var passive) ? passive._utype
        : 0;
}
