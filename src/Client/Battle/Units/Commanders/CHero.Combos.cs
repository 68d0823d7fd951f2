using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Combos fire by themselves when their weapons were cast in the right order, and soon enough after one another.</summary>
public sealed partial class CHero
{
    private const int MaxWeapons = 4;

    /// <summary>Seconds that a combo waits for its turn.</summary>
    private const float ComboSpacing = 0.5f;

    /// <summary>The combos that wait to fire, oldest first.</summary>
    public readonly List<SerialInformation_Skills> _linkSkillsFireList = [];

    public readonly List<CombinationOrder> _combinationOrderList = [new(), new(), new(), new()];

    private float linkSkillTime;

    /// <summary>His own copies of the combos' skills.</summary>
    public Dictionary<int, BattleSequenceSkillInfo> LinkSkillsDic { get; set; } = [];

    /// <summary>By combo skill: the ways to set it off.</summary>
    public Dictionary<int, List<BaseWeaponComboInfo>> SequenceSkillsConditionDic { get; set; } = [];

    /// <summary>By combo skill: the casts that still count towards it, oldest first.</summary>
    public Dictionary<int, List<SerialInformation_Skills>> SequenceSkillsDic { get; set; } = [];

    /// <summary>Gives him the combos of the first four weapons in play.</summary>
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
            if (LinkSkillsDic.ContainsKey(sid) || CopyAtLevel(sid, new PackedLevel(0, 0, StarOf(combo))) is not { } skill)
                continue;
            List<BaseWeaponComboInfo>? ways = [];
            armoury.getWeaponComboBySkillId(sid, ref ways);
            (LinkSkillsDic[sid], SequenceSkillsConditionDic[sid], SequenceSkillsDic[sid]) = (skill, ways!, []);
        }
        return true;
    }

    /// <summary>Notes the cast of a weapon. One that counts for any combo makes all earlier casts young again.</summary>
    public bool UpdateSkillLink(int _sid, Vector3 _pos)
    {
        var counts = false;
        foreach (var (combo, uses) in SequenceSkillsDic)
        {
            foreach (var _ in SequenceSkillsConditionDic.GetValueOrDefault(combo)?.Where(way => way.Skills.Contains(_sid)) ?? [])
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

    /// <summary>The armoury tells the stars of the player's weapons; the enemy has those of his own.</summary>
    private int StarOf(WeaponComboData combo) =>
        camp == CampIds.Self ? combo.Star : combo.ComboInfo!.Skills.Select(weapon => Find(weapon)!.EvolutionLev.v).DefaultIfEmpty().Min();

    private void UpdateCombinationOrder()
    {
        foreach (var (combo, ways) in SequenceSkillsConditionDic)
        {
            if (!SequenceSkillsDic.TryGetValue(combo, out var uses))
                continue;
            foreach (var way in ways)
                if (uses.Count > 0)
                    TryCombo(way, uses);
        }
    }

    private void TryCombo(BaseWeaponComboInfo combination, List<SerialInformation_Skills> uses)
    {
        var needed = FillSlots(combination);
        if (uses.Count < needed || needed == 0)
        {
            for (var i = uses.Count - 1; i >= 0; i--)
                if ((uses[i]._time += Time.FixedStep) >= combination.times)
                    uses.RemoveAt(i);
            return;
        }
        for (var i = 0; i < needed; i++)
        {
            if (ClaimUse(uses[i]._sid, i + 1))
                continue;
            uses.RemoveAt(0);
            return;
        }
        _linkSkillsFireList.Add(new SerialInformation_Skills { _sid = combination.comboskill,
            _targetPosition = uses[needed - 1]._targetPosition });
        uses.RemoveRange(0, needed);
    }

    /// <summary>Fills the slots with what this way needs, and tells how many those are.</summary>
    private int FillSlots(BaseWeaponComboInfo combination)
    {
        ReadOnlySpan<(int Sid, int Turn)> parts =
            [(combination.skill1, combination.list1), (combination.skill2, combination.list2), (combination.skill3, combination.list3),
            (combination.skill4, combination.list4)];
        foreach (var slot in _combinationOrderList)
            (slot._sid, slot._nIndex, slot._used) = (0, 0, false);
        var count = 0;
        foreach (var part in parts)
            if (part.Sid > 0)
                (_combinationOrderList[count]._sid, _combinationOrderList[count++]._nIndex) = part;
        return count;
    }

    private bool ClaimUse(int sid, int turn)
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
        if (linkSkillTime <= ComboSpacing)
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

    private void ForgetUses()
    {
        _linkSkillsFireList.Clear();
        linkSkillTime = 0f;
        foreach (var uses in SequenceSkillsDic.Values)
            uses.Clear();
    }

    private void ForgetCombos()
    {
        ForgetUses();
        LinkSkillsDic.Clear();
        SequenceSkillsConditionDic.Clear();
        SequenceSkillsDic.Clear();
    }
}
