using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Combos: skills that are cast automatically when certain weapons were cast in the right order and in quick succession.</summary>
public sealed partial class CHero
{
    private const int MaxWeapons = 4;

    /// <summary>
    /// Seconds that a triggered combo waits before it is cast automatically.
    /// If several combos wait, each delay starts after the previous cast.
    /// </summary>
    private const float ComboDelay = 0.5f;

    /// <summary>The combos that wait to be cast, oldest first.</summary>
    public readonly List<SerialInformation_Skills> _linkSkillsFireList = [];

    public readonly List<CombinationOrder> _combinationOrderList = [new(), new(), new(), new()];

    private float linkSkillTime;

    /// <summary>The skills of the combos, by id. They are the commander's own copies.</summary>
    public Dictionary<int, BattleSequenceSkillInfo> LinkSkillsDic { get; set; } = [];

    /// <summary>The weapon combinations that trigger each combo, by the combo's skill.</summary>
    public Dictionary<int, List<BaseWeaponComboInfo>> SequenceSkillsConditionDic { get; set; } = [];

    /// <summary>The weapon casts that still count towards each combo, oldest first, by the combo's skill.</summary>
    public Dictionary<int, List<SerialInformation_Skills>> SequenceSkillsDic { get; set; } = [];

    /// <summary>Adds the combos of the first four weapons in play. Always returns true.</summary>
    public bool UpdateSkillLinkTree_Hero()
    {
        if (SkillTree.Count == 0 || Facade.GetManager<WeaponDataManager>(ManagerName.WeaponDataManager) is not { } armoury)
            return true;
        int[] weapons = [.. SkillTree.Where(sid => sid > (int)Skills_NoRane.Skills_Artifact), .. new int[MaxWeapons]];
        List<WeaponComboData>? combos = [];
        armoury.getWeaponComboBySkillId(ref combos, weapons[0], weapons[1], weapons[2], weapons[3]);
        foreach (var combo in combos!)
        {
            var sid = combo.ComboInfo!.comboskill;
            if (LinkSkillsDic.ContainsKey(sid) || CopyAtLevel(sid, new SkillUpgradeLevels(0, 0, StarLevelOf(combo))) is not { } skill)
                continue;
            List<BaseWeaponComboInfo>? combinations = [];
            armoury.getWeaponComboBySkillId(sid, ref combinations);
            LinkSkillsDic[sid] = skill;
            SequenceSkillsConditionDic[sid] = combinations!;
            SequenceSkillsDic[sid] = [];
        }
        return true;
    }

    /// <summary>Records the cast of a weapon. If any combo uses the weapon, the time limits of all recorded casts restart.</summary>
    public bool UpdateSkillLink(int _sid, Vector3 _pos)
    {
        var counts = false;
        foreach (var (combo, uses) in SequenceSkillsDic)
        {
            var combinations = SequenceSkillsConditionDic.GetValueOrDefault(combo) ?? [];
            foreach (var _ in combinations.Where(combination => combination.Skills.Contains(_sid)))
            {
                uses.Add(new SerialInformation_Skills { _sid = _sid, _targetPosition = _pos });
                counts = true;
            }
        }
        if (counts)
            foreach (var use in SequenceSkillsDic.Values.SelectMany(uses => uses))
                use._time = 0f;
        return true;
    }

    /// <summary>
    /// Returns the star level of a combo. The player's comes from the weapon data, the enemy's is the lowest of its weapons.
    /// </summary>
    private int StarLevelOf(WeaponComboData combo) =>
        camp == CampIds.Self ? combo.Star : combo.ComboInfo!.Skills.Select(weapon => Find(weapon)!.EvolutionLev.v).DefaultIfEmpty().Min();

    private void UpdateCombinationOrder()
    {
        foreach (var (combo, combinations) in SequenceSkillsConditionDic)
        {
            if (!SequenceSkillsDic.TryGetValue(combo, out var uses))
                continue;
            foreach (var combination in combinations)
                if (uses.Count > 0)
                    TryCombo(combination, uses);
        }
    }

    private void TryCombo(BaseWeaponComboInfo combination, List<SerialInformation_Skills> uses)
    {
        var needed = FillWeaponSlots(combination);
        if (uses.Count < needed || needed == 0)
        {
            for (var i = uses.Count - 1; i >= 0; i--)
                if ((uses[i]._time += Time.FixedStep) >= combination.times)
                    uses.RemoveAt(i);
            return;
        }
        for (var i = 0; i < needed; i++)
        {
            if (MatchWeaponSlot(uses[i]._sid, i + 1))
                continue;
            uses.RemoveAt(0);
            return;
        }
        _linkSkillsFireList.Add(new SerialInformation_Skills
        {
            _sid = combination.comboskill,
            _targetPosition = uses[needed - 1]._targetPosition,
        });
        uses.RemoveRange(0, needed);
    }

    /// <summary>
    /// Writes the weapons that a combo needs to <see cref="_combinationOrderList"/>, and returns their number.
    /// <see cref="MatchWeaponSlot"/> then compares the recorded casts with them.
    /// </summary>
    private int FillWeaponSlots(BaseWeaponComboInfo combination)
    {
        ReadOnlySpan<(int Sid, int Turn)> parts =
        [
            (combination.skill1, combination.list1), (combination.skill2, combination.list2),
            (combination.skill3, combination.list3), (combination.skill4, combination.list4),
        ];
        foreach (var slot in _combinationOrderList)
        {
            slot._sid = 0;
            slot._nIndex = 0;
            slot._used = false;
        }
        var count = 0;
        foreach (var part in parts)
            if (part.Sid > 0)
                (_combinationOrderList[count]._sid, _combinationOrderList[count++]._nIndex) = part;
        return count;
    }

    /// <summary>
    /// Finds an unused slot of <see cref="_combinationOrderList"/> that needs this weapon,
    /// either at this position or at any, and marks it as used. Returns false if there is none.
    /// </summary>
    /// <param name="sid">Skill id of the weapon that was cast.</param>
    /// <param name="turn">Position of the cast among the recorded casts, starting at 1.</param>
    private bool MatchWeaponSlot(int sid, int turn)
    {
        foreach (var slot in _combinationOrderList)
            if (!slot._used && slot._sid == sid && (slot._nIndex == 0 || slot._nIndex == turn))
                return slot._used = true;
        return false;
    }

    private void FireWaitingCombo()
    {
        if (_linkSkillsFireList is not [var first, ..])
            return;
        if (linkSkillTime <= ComboDelay)
        {
            linkSkillTime += Time.FixedStep;
            return;
        }
        _linkSkillsFireList.RemoveAt(0);
        linkSkillTime = 0f;
        if (Battlefield.GetGoalLink(camp) is not { } marker)
            return;
        marker.Position = first._targetPosition;
        UseSkillLink_Hero(first._sid, marker);
    }

    private void ClearComboProgress()
    {
        _linkSkillsFireList.Clear();
        linkSkillTime = 0f;
        foreach (var uses in SequenceSkillsDic.Values)
            uses.Clear();
    }

    private void ClearCombos()
    {
        ClearComboProgress();
        LinkSkillsDic.Clear();
        SequenceSkillsConditionDic.Clear();
        SequenceSkillsDic.Clear();
    }
}
