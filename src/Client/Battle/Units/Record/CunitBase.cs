using System.Numerics;

namespace GameHost;

/// <summary>
/// All that is known of one soldier: who he is, his numbers, and what effects hold him. It has no rules: what has a scale, a limit or
/// a consequence goes through the <see cref="AttributeManager"/>. It is pooled with his figure, and <see cref="init"/> begins each life.
/// </summary>
public abstract partial class CunitBase : UnitCore
{
    /// <summary>The life time of a soldier who stays for good.</summary>
    public const float UnlimitedLifeTime = -100f;

    private const float MinAttackDistance = 0.1f;

    public uint tID;
    public int m_serverSoliderID;
    public string m_NameUnit = "";
    public int m_modeId;
    public string m_modeName = ""; // names his template and its pool
    public string m_script = ""; // names his class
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
    public int m_placeID; // of his troop on the battle map
    public int m_stanceMarker; // which places of the formation he takes
    public int m_Morale;
    public LordStruct m_LordStruct_Info;

    public bool m_skipStatus;

    public uint m_gridIndexX, m_gridIndexY;
    public float m_collisionRadius;
    public float m_height;
    public float m_hpHeight;
    public int m_moveCollision, m_stopCollision; // how much others give way to him
    public float m_arriveDistance;
    public float m_attackDistance;
    public float m_guardDistance;
    public Vector3 m_goalPosition;
    public float m_findPathInterval, m_findPathStep;

    public float m_Speed; // as spawned
    public float m_Speed_Update; // after slows and hastes
    public float m_maxSpeed;
    public float m_Speed_Action; // the pace of his clips

    /// <summary>Begins a life. What it leaves alone, his troop writes before and after the call.</summary>
    public virtual void init(uint tid, uint id, string name, int mid, string scripts, BattleManager gameMgr, UnitInfo info)
    {
        (tID, uID, m_NameUnit, m_modeId, m_script) = (tid, id, name, mid, scripts);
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

    /// <summary>His troop is withdrawn before the fight.</summary>
    public abstract void uninit();
}
