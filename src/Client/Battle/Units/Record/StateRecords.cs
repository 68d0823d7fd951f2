using SafeType;

namespace GameHost;

public struct TauntStruct
{
    public bool mIsTauntStatus;

    private UnitRef taunter;

    public CUnit? mTauntTarget { readonly get => taunter.Unit; set => taunter = value; }

    /// <summary>Whether the soldier is taunted and the taunting unit, if the taunt has one, is still alive.</summary>
    public readonly bool IsActive => mIsTauntStatus && (taunter.Uid == 0 || mTauntTarget.IsAlive());
}

/// <summary>A soldier that is knocked into the air.</summary>
public struct StrikeToFlyStruct
{
    public bool m_strikeTofly, m_strikeTofly_isUp;
    public float m_move_height_strikeTofly;
}

public struct LevitateStruct
{
    public bool m_levitate_status;
    public int m_move_speed_levitate, m_levitate, m_move_harm_levitate;
    public float m_move_height_levitate;
    public string? m_effectMode_Opp; // effect shown on landing
}

public struct TipsyStruct
{
    public int m_buffMaxLayers, m_bufflayers;
    public bool m_tipsyStatus; // the maximum number of stacks is reached
}

public struct FocusStruct
{
    public int m_buffLayers_1, m_buffLayers_2, m_buffLayers_3;
}

public struct DamnationStruct
{
    public SafeInt m_buffLayers, m_buffMaxLayers;
}

public struct FeedStruct
{
    public int m_buffLayers;
    public float m_percent;
    public int m_offset;
}

public struct TigersHarmCount
{
    public int m_buffMaxLayers, m_bufflayers;
}

public struct DwarfHarmCount
{
    public int m_buffMaxLayers, m_bufflayers;
}

public struct Burn_Struct
{
    public int m_Layer, m_MaxLayer;
    public float m_Multiple;
}

public struct Strengthen_Flame
{
    public bool m_Strengthen_Flame_Status;
    public int m_Strengthen_Flame_Multiple_Near, m_Strengthen_Flame_Multiple_Long;
    public int m_BattleUid; // id of the effect unit that caused it
}

public struct Atk_Speed_Ext_Struct
{
    public StatusEffectKey m_key;
    public int m_count, m_MaxCount;
}
