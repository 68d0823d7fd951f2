using System.Numerics;

namespace GameHost;

/// <summary>The states that restrict or move the soldier, and the stacks of effects on it.</summary>
public partial class CunitBase
{
    private const int MaxTigerLayers = 5, MaxDwarfLayers = 4, MaxDamnationLayers = 10, MaxCurseLayers = 2;

    public bool m_Sacrifice;
    public TauntStruct m_TauntInfo;

    // Moves by skills. A ghost moves through other soldiers.
    public bool m_ghost, m_assault, m_SudenStrike, m_jump, m_raid;

    // Knocked up or levitated, and the motion of a soldier that is knocked back or pulled.
    public StrikeToFlyStruct m_strikeTofly_Info;
    public LevitateStruct m_levitateStruct_Info;
    public float m_acceleratedTimeDelay, m_acceleratedSpeed, m_acceleratedSpeedMax;
    public Vector3 m_acceleratedDir, m_accelerateCenter;

    public TipsyStruct m_TipsyBuff;
    public FocusStruct m_FocusBuff;
    public DamnationStruct m_DamnationBuff, m_CurseBuff;
    public FeedStruct m_Feed_Info;
    public TigersHarmCount m_TigersHarmCountBuff;
    public DwarfHarmCount m_DwarfHarmCount;
    public Burn_Struct m_Burn_Info;
    public Strengthen_Flame m_Strengthen_Flame;
    public Atk_Speed_Ext_Struct m_atk_speed_ext;

    /// <summary>
    /// What all stacks of the curse add to the physical damage that the soldier takes, as a fraction. They can differ in strength.
    /// </summary>
    internal float CurseHarm { get; set; }

    // Setting a state to false also removes it where effects have caused it, until an effect causes it again.
    public bool m_dizziness { get => IsIn(SoldierStateFlags.Stunned); set => SetOwnState(SoldierStateFlags.Stunned, value); }
    public bool m_fear { get => IsIn(SoldierStateFlags.Afraid); set => SetOwnState(SoldierStateFlags.Afraid, value); }
    public bool m_binding { get => IsIn(SoldierStateFlags.Bound); set => SetOwnState(SoldierStateFlags.Bound, value); }
    public bool m_forbidden_magic { get => IsIn(SoldierStateFlags.Silenced); set => SetOwnState(SoldierStateFlags.Silenced, value); }
    public bool m_blind { get => IsIn(SoldierStateFlags.Blind); set => SetOwnState(SoldierStateFlags.Blind, value); }
    public bool m_CharmStatus { get => IsIn(SoldierStateFlags.Charmed); set => SetOwnState(SoldierStateFlags.Charmed, value); }
    public bool m_Invincible { get => IsIn(SoldierStateFlags.Invincible); set => SetOwnState(SoldierStateFlags.Invincible, value); }
    public bool m_UnitHide { get => IsIn(SoldierStateFlags.Hidden); set => SetOwnState(SoldierStateFlags.Hidden, value); }
    public bool m_Cooperate { get => IsIn(SoldierStateFlags.Cooperating); set => SetOwnState(SoldierStateFlags.Cooperating, value); }

    /// <summary>Puts the soldier into the states that a status effect causes, such as stunned.</summary>
    /// <param name="isPermanent">True for an effect that is applied once and never reverted.
    /// Its states do not end with the soldier's effects.</param>
    internal void AddEffectStates(SoldierStateFlags flags, bool isPermanent)
    {
        if (isPermanent)
            ownStates |= flags;
        else
            effectStates |= flags;
    }

    /// <summary>
    /// Called when a status effect has ended. Removes all states that effects have caused,
    /// except those that the remaining effects still cause.
    /// </summary>
    /// <param name="remaining">The states that the remaining effects cause.</param>
    internal void KeepEffectStates(SoldierStateFlags remaining) => effectStates &= remaining;

    private protected bool IsIn(SoldierStateFlags any) => ((ownStates | effectStates) & any) != 0;

    private void SetOwnState(SoldierStateFlags state, bool isIn)
    {
        ownStates = isIn ? ownStates | state : ownStates & ~state;
        effectStates = isIn ? effectStates : effectStates & ~state;
    }

    private void ClearStates()
    {
        m_activate = m_Sacrifice = false;
        ownStates = effectStates = SoldierStateFlags.None;
        m_TauntInfo = default;
        m_ghost = m_assault = m_SudenStrike = m_jump = m_raid = false;

        m_impact = m_attract = false;
        m_strikeTofly_Info = default;
        m_levitateStruct_Info = new LevitateStruct { m_effectMode_Opp = "" };
        m_acceleratedTimeDelay = m_acceleratedSpeed = m_acceleratedSpeedMax = 0f;
        m_acceleratedDir = m_accelerateCenter = Vector3.Zero;

        m_TipsyBuff = default;
        m_FocusBuff = default;
        m_Burn_Info = default;
        m_Strengthen_Flame = default;
        m_DamnationBuff = new DamnationStruct { m_buffMaxLayers = MaxDamnationLayers };
        m_CurseBuff = new DamnationStruct { m_buffMaxLayers = MaxCurseLayers };
        CurseHarm = 0f;
        m_Feed_Info.m_buffLayers = 0;
        m_TigersHarmCountBuff = new TigersHarmCount { m_buffMaxLayers = MaxTigerLayers };
        m_DwarfHarmCount = new DwarfHarmCount { m_buffMaxLayers = MaxDwarfLayers };
        m_atk_speed_ext = default;
    }
}
