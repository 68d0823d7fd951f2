using Engine;

namespace GameHost;

// A troop's morale has a lasting and a temporary part. The sum that applies to its units is limited to ±20.
public sealed partial class CTroop
{
    private const int MoraleLimit = Constant.MoraleCount / 2;

    /// <summary>
    /// A skill changes the morale of the whole troop only after one in this many of its soldiers has received the skill's effect.
    /// </summary>
    private const int SoldiersPerMoraleReport = 10;

    public int m_Morale;
    public int m_Morale_Update;

    // Recent morale changes by skills, and their order.
    public readonly Dictionary<StatusEffectKey, MoraleOffset> m_MoraleOffsetDic = [];
    public readonly List<StatusEffectKey> m_MoraleOffsetList = [];

    /// <summary>
    /// Whether the troop's lasting morale has already been doubled. This happens once in a battle, after <see cref="Constant.MoraleTime"/>.
    /// </summary>
    private bool isMoraleDoubled;

    private bool hasFoughtWave;

    /// <summary>Morale bonus for the troop's race, from account privileges.</summary>
    public float PrivilegeBuffValue { get; set; }

    private int TotalMorale => ClampMorale(m_Morale + m_Morale_Update);

    /// <summary>Applies the morale changes from both camps' account privileges at the start of the fight.</summary>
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

    /// <summary>
    /// Called at the start of a wave. In the troop's first wave, makes the morale changes from
    /// account privileges; in later ones, applies the troop's current morale to its soldiers again.
    /// </summary>
    internal void ApplyStartingMorale()
    {
        if (!hasFoughtWave)
            InitUnitPrivilegeBuff();
        else if (TotalMorale != 0)
            UpdateMorale(TotalMorale, MoraleLimit, 0, doubleValue: true);
        hasFoughtWave = true;
    }

    /// <summary>Applies a morale value to the units. Has no effect if only high officers are left.</summary>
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

    /// <summary>A dead leader lowers the morale of its troop and raises that of its killer's troop.</summary>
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
    /// Called by each unit that receives a morale effect. The change is lasting if <paramref name="type"/> is below 1, otherwise temporary.
    /// The end of an effect (<paramref name="reset"/> of 1 or more) does not revert it.
    /// </summary>
    public void UpdateMoraleValue(StatusEffectKey key, int value, int reset, int type)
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

    /// <summary>For scripts, which identify an effect by name. Ignores the time and always returns false.</summary>
    public bool UpdateMoraleValue(string key, int value, float time, int reset, int type)
    {
        UpdateMoraleValue((StatusEffectKey)key, value, reset, type);
        return false;
    }

    /// <summary>Advances the time of the oldest change by a step. Once it has expired, the same effect can change morale again.</summary>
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
        if (isMoraleDoubled)
            return;
        isMoraleDoubled = true;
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
        m_Morale = 0;
        m_Morale_Update = 0;
        isMoraleDoubled = false;
        hasFoughtWave = false;
        ForgetMoraleOffsets();
        EndMoraleShows();
    }

    private void ForgetMoraleOffsets()
    {
        m_MoraleOffsetDic.Clear();
        m_MoraleOffsetList.Clear();
    }

    /// <summary>A morale change by a skill: seconds since its last report, number of reports, and whether it has been applied.</summary>
    public readonly record struct MoraleOffset(StatusEffectKey m_key, int m_value, int m_reset, float m_timeCur, int m_index, bool m_enable)
    {
        /// <summary>Only for scripts.</summary>
        public const float m_time = 2f;

        private const float LastingSeconds = 1f;
        private const float TemporarySeconds = 3f;

        public bool IsLasting => m_reset < 1;

        public bool HasExpired => m_enable && m_timeCur >= (IsLasting ? LastingSeconds : TemporarySeconds);
    }
}
