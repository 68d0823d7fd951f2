/*
 * Passes reads and writes straight through to fields of mUnit, which OnCreate fills in, so nothing
 * here can be called before the component is created. The setters check no range and raise no
 * event, so a new value shows only when other code next reads the field. The boss test is the
 * exception: it is computed from the race and ignores the stored flag.
 */
namespace GameHost;

/// <summary>Who he is, whom he belongs to, and whether he takes part.</summary>
public sealed partial class AttributeManager
{
    /// <summary>
    /// Compared for equality only, so a unit of race 98 or 100 is no boss.
    /// </summary>
    private const int BossRace = 99;

    public uint GetUID() => mUnit.uID;
    public uint GetTID() => mUnit.tID;
    public int GetServerSoliderID() => mUnit.m_serverSoliderID;
    public void SetServerSoliderID(int value) => mUnit.m_serverSoliderID = value;
    public string GetScript() => mUnit.m_script;
    public int GetModeId() => mUnit.m_modeId;
    public string GetModeName() => mUnit.m_modeName;
    public void SetModeName(string value) => mUnit.m_modeName = value;

    /// <summary>
    /// Can be null, since SetTroop accepts null, so callers must check the answer.
    /// </summary>
    public CTroop? GetTroop() => mUnit.m_Troop;
    public void SetTroop(CTroop? value) => mUnit.m_Troop = value;
    public int GetCamp() => mUnit.m_camp;
    public int GetLeader() => mUnit.m_leader;
    public void SetLeader(int value) => mUnit.m_leader = value;
    public void SetUType(int value) => mUnit.m_uType = value;
    public int GetRace() => mUnit.m_Race;
    /// <summary>
    /// Also changes what GetBossTroop answers, at once and in both directions.
    /// </summary>
    public void SetRace(int value) => mUnit.m_Race = value;
    public int GetNumbering() => mUnit.m_numbering;
    public void SetNumbering(int value) => mUnit.m_numbering = value;
    public int GetPlaceID() => mUnit.m_placeID;
    public void SetPlaceID(int value) => mUnit.m_placeID = value;
    public int GetStanceMarker() => mUnit.m_stanceMarker;
    public void SetStanceMarker(int value) => mUnit.m_stanceMarker = value;
    public int GetFetter() => mUnit.m_fetter;
    public void SetFetter(int value) => mUnit.m_fetter = value;
    public bool GetSupportUnit() => mUnit.m_SupportUnit;
    public void SetSupportUnit(bool value) => mUnit.m_SupportUnit = value;
    public int GetSummon() => mUnit.m_summon;
    public void SetSummon(int value) => mUnit.m_summon = value;

    public bool GetSkip() => mUnit.m_skipStatus;
    public bool GetActivate() => mUnit.m_activate;
    public void SetActivate(bool value) => mUnit.m_activate = value;
    public bool GetSacrifice() => mUnit.m_Sacrifice;
    public void SetSacrifice(bool value) => mUnit.m_Sacrifice = value;
    public void SetInvincible(bool value) => mUnit.m_Invincible = value;

    /// <summary>His race decides it; the flag is only kept for the scripts.</summary>
    public bool GetBossTroop() => mUnit.m_Race == BossRace;

    /// <summary>
    /// Leaves GetBossTroop as it was: with race 5 it still answers false after a call with true.
    /// </summary>
    public void SetBossTroop(bool value) => mUnit.m_BossTroop = value;
}
