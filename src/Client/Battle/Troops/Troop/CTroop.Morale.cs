using Engine;

namespace GameHost;

// A troop's morale has a lasting and a temporary part; what its soldiers feel of them stays within ±20.
public sealed partial class CTroop
{
    private const int MoraleLimit = Constant.MoraleCount / 2;

    /// <summary>A skill changes the troop's morale when it has reached one in so many soldiers.</summary>
    private const int SoldiersPerMoraleReport = 10;

    public int m_Morale;
    public int m_Morale_Update;

    // The changes by skills that are still remembered, and their order.
    public readonly Dictionary<EffectKey, MoraleOffset> m_MoraleOffsetDic = [];
    public readonly List<EffectKey> m_MoraleOffsetList = [];

    /// <summary>The lasting morale was doubled.</summary>
    private bool moraleStatus;

    private bool hasFoughtWave;

    /// <summary>What its camp grants to its race.</summary>
    public float PrivilegeBuffValue { get; set; }

    private int TotalMorale => ClampMorale(m_Morale + m_Morale_Update);

    /// <summary>The morale that the camps' privileges give and take at the start of the fight.</summary>
    public void InitUnitPrivilegeBuff()
    {
        var race = (Army_Race)Race;
        if (race == Army_Race.Army_Hell)
            PrivilegeBuffValue = Privilege(BattlePrivilegeBuffType.EHellCorpsBuff, Camp);
        else if (race == Army_Race.Army_Human)
            PrivilegeBuffValue = Privilege(BattlePrivilegeBuffType.EHumanCorpsBuff, Camp);
        var change = Privilege(BattlePrivilegeBuffType.ESelfMoraleAdd, Camp)
            - Privilege(BattlePrivilegeBuffType.EEnemyMoraleReduce, CampIds.Other(Camp))
            + (race == Army_Race.Army_Human ? PrivilegeBuffValue : 0f);
        if (change != 0f)
            ChangeLastingMorale((int)change);
    }

    /// <summary>At the start of a wave newcomers have the morale of the camps' privileges, and veterans feel theirs again.</summary>
    internal void ApplyStartingMorale()
    {
        if (!hasFoughtWave)
            InitUnitPrivilegeBuff();
        else if (TotalMorale != 0)
            UpdateMorale(TotalMorale, MoraleLimit, 0, doubleValue: true);
        hasFoughtWave = true;
    }

    /// <summary>Lets the soldiers feel a morale. A troop of nothing but high officers feels none.</summary>
    public void UpdateMorale(int value, int levelCount, int offset, bool doubleValue)
    {
        if (!HasRankAndFile())
            return;
        if (!doubleValue)
            QueueMoraleShow(value, offset);
        foreach (var unit in UnitsMap.Values)
        {
            if (unit.UnitIsDead())
                continue;
            unit.m_Morale = value;
            unit.UseSkill_Unit_Morale(unit, value, levelCount);
            if (!doubleValue)
                unit.SetMoraleColorChange(value);
        }
    }

    /// <summary>A leader's fall disheartens his troop and heartens the one that struck him.</summary>
    public void UpdateMorale(CUnit fallen)
    {
        if (fallen.m_leader < (int)MilitaryRank.Platoon)
            return;
        m_Morale = Math.Max(m_Morale - 1, -MoraleLimit);
        UpdateMorale(TotalMorale, MoraleLimit, -1, false);
        if (battleManager.FindTroop(fallen.m_Foe_Unit._tid) is not { } victors)
            return;
        victors.m_Morale = Math.Min(victors.m_Morale + 1, MoraleLimit);
        victors.UpdateMorale(victors.TotalMorale, MoraleLimit, 1, false);
    }

    /// <summary>
    /// One soldier reports a skill's effect on morale: lasting for a type below 1, else temporary. The end of an effect
    /// (<paramref name="reset"/> from 1) takes nothing back.
    /// </summary>
    public void UpdateMoraleValue(EffectKey key, int value, int reset, int type)
    {
        if (UnitsMap.Count == 0 || reset >= 1)
            return;
        if (!m_MoraleOffsetDic.TryGetValue(key, out var change))
            m_MoraleOffsetList.Add(key);
        change = change with { m_key = key, m_value = value, m_reset = type, m_timeCur = 0f, m_index = change.m_index + 1 };
        var isDue = !change.m_enable && change.m_index * SoldiersPerMoraleReport >= UnitsMap.Count;
        m_MoraleOffsetDic[key] = change with { m_enable = change.m_enable || isDue };
        if (isDue && change.IsLasting)
            ChangeLastingMorale(value);
        else if (isDue)
            ChangeTemporaryMorale(value);
    }

    /// <summary>The same for the scripts, who know an effect by a name. The time makes no difference; always false.</summary>
    public bool UpdateMoraleValue(string key, int value, float time, int reset, int type)
    {
        UpdateMoraleValue((EffectKey)key, value, reset, type);
        return false;
    }

    /// <summary>Ages the oldest change by a step. Once it is forgotten, the same effect can change morale again.</summary>
    public void UpdateMoraleValue()
    {
        if (m_MoraleOffsetList.Count == 0)
            return;
        var key = m_MoraleOffsetList[0];
        var change = m_MoraleOffsetDic[key];
        m_MoraleOffsetDic[key] = change = change with { m_timeCur = change.m_timeCur + Time.FixedStep };
        if (!change.HasExpired)
            return;
        m_MoraleOffsetDic.Remove(key);
        m_MoraleOffsetList.RemoveAt(0);
    }

    private static int ClampMorale(int morale) => Math.Clamp(morale, -MoraleLimit, MoraleLimit);

    private static float Privilege(BattlePrivilegeBuffType type, int camp) =>
        BattlePrivilegeBuffManager.Instance.GetPrivailegeBuffValue(type, camp);

    private void ChangeLastingMorale(int change)
    {
        m_Morale = ClampMorale(m_Morale + change);
        UpdateMorale(m_Morale, MoraleLimit, change, false);
    }

    private void ChangeTemporaryMorale(int change)
    {
        m_Morale_Update += change;
        UpdateMorale(TotalMorale, MoraleLimit, change, false);
    }

    private void DoubleMorale()
    {
        if (moraleStatus)
            return;
        moraleStatus = true;
        var before = m_Morale;
        m_Morale *= 2;
        UpdateMorale(TotalMorale, MoraleLimit, before, true);
    }

    private bool HasRankAndFile()
    {
        foreach (var unit in UnitsMap.Values)
            if (!unit.UnitIsDead() && unit.m_leader < (int)MilitaryRank.BattalionCommander)
                return true;
        return false;
    }

    private void ResetMorale()
    {
        (m_Morale, m_Morale_Update, moraleStatus, hasFoughtWave) = (0, 0, false, false);
        ForgetMoraleOffsets();
        EndMoraleShows();
    }

    private void ForgetMoraleOffsets()
    {
        m_MoraleOffsetDic.Clear();
        m_MoraleOffsetList.Clear();
    }

    /// <summary>A skill's change of morale: seconds since its last report, how many reported it, and whether it has acted.</summary>
    public readonly record struct MoraleOffset(EffectKey m_key, int m_value, int m_reset, float m_timeCur, int m_index, bool m_enable)
    {
        /// <summary>For the scripts; nothing else reads it.</summary>
        public const float m_time = 2f;

        private const float LastingSeconds = 1f;
        private const float TemporarySeconds = 3f;

        public bool IsLasting => m_reset < 1;

        public bool HasExpired => m_enable && m_timeCur >= (IsLasting ? LastingSeconds : TemporarySeconds);
    }
}
