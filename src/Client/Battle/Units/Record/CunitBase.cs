using System.Numerics;

namespace GameHost;

/// <summary>
/// The data of one soldier: identity, attributes and states. It contains no rules: values with a scale, a limit or a
/// consequence are changed through the <see cref="AttributeManager"/>. The object is pooled with the soldier's figure, and
/// <see cref="init"/> starts each life.
/// </summary>
public abstract partial class CunitBase : UnitHotData
{
    /// <summary>Value of a soldier's lifetime that means no time limit.</summary>
    public const float UnlimitedLifeTime = -100f;

    private const float MinAttackDistance = 0.1f;

    public uint tID;
    public int m_serverSoliderID;
    public string m_NameUnit = "";
    public int m_modeId;
    public string m_modeName = ""; // name of the template and of its pool
    public string m_script = ""; // name of the class
    public string m_AIScriptName = "";
    public int m_Race; // Army_Race; 99 is a boss
    public int m_uType; // WarriorType
    public int m_numbering; // Army_Type
    public int m_fetter; // soldiers with the same number can act together
    public int m_summon; // 1 for the companion of a troop
    public int m_Proportion;

    public CTroop? m_Troop;
    public bool m_BossTroop;
    public bool m_SupportUnit;
    public int m_placeID; // the troop's deployment frame
    public int m_stanceMarker; // group of the corps, which determines the soldier's slots in the formation
    internal Vector3 FormationSlot; // where the soldier forms up
    public int m_Morale;
    public LordStruct m_LordStruct_Info;

    public bool m_skipStatus;

    public uint m_gridIndexX, m_gridIndexY;
    public float m_collisionRadius;
    public float m_height;
    public float m_hpHeight;
    public int m_moveCollision, m_stopCollision; // strength of pushing others aside, while moving and while standing
    public float m_arriveDistance;
    public float m_attackDistance;
    public float m_guardDistance;
    public Vector3 m_goalPosition;
    public float m_findPathInterval, m_findPathStep;

    public float m_Speed; // at spawn
    public float m_Speed_Update; // sum of the base speed, slows and hastes, which can be negative; see GetSpeed_Update
    public float m_maxSpeed;
    public float m_Speed_Action; // playing speed of the clips

    /// <summary>Starts a life. The fields that it does not reset are set by the troop, before and after the call.</summary>
    public virtual void init(uint tid, uint id, string name, int mid, string scripts, BattleManager gameMgr, UnitInfo info)
    {
        tID = tid;
        uID = id;
        m_NameUnit = name;
        m_modeId = mid;
        m_script = scripts;
        m_skipStatus = m_Pause = m_SupportUnit = m_BossTroop = false;
        m_placeID = m_numbering = m_serverSoliderID = m_Morale = m_summon = 0;
        m_AIScriptName = "";
        m_LordStruct_Info = default;
        m_arriveDistance = m_guardDistance = 0f;
        m_attackDistance = MinAttackDistance;
        m_lifeTime = UnlimitedLifeTime;
        (obfuscated, hitPoints) = (default, default);
        ClearCombatValues();
        ClearStates();
        ClearCounters();
    }

    /// <summary>Called when the soldier's troop is withdrawn before the fight.</summary>
    public abstract void uninit();
}
