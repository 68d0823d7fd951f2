/*
 * Gives scripts simple entry points to the battlefield's state: most read or forward to members of
 * the other parts of this class and return zero or null where the building manager or the ending
 * condition is missing. The overlay methods turn stored positions into debug lines, all through
 * one shared component, and add nothing when their argument is false.
 */
using System.Collections;
using System.Numerics;
using Engine;
using static GameHost.DebugLines;

namespace GameHost;

/// <summary>Members that only scripts call.</summary>
public sealed partial class BattlefieldLogic
{
    /// <summary>Stored for scripts; has no effect.</summary>
    public int Hero_Use_Skill_ID_Int { get; set; }

    /// <summary>
    /// Null until OnInitBuildingData has created the building manager.
    /// </summary>
    public Dictionary<int, CBuilding>? BuildingDic => m_BuildingManager?.GetBuildingDic();
    public float GetCurBattleTime() => CurBattleTime;

    /// <summary>Does nothing: scripts handle key presses.</summary>
    public void UserInput_Key() { }

    // Census
    public int GetCurAttributeCountByType(int type) => attributeEffectCounts.GetValueOrDefault(type);

    /// <summary>Counts the living soldiers of a camp. Leaders count twice.</summary>
    public int StatisticsUnitCount(int camp) => StatisticsHasBuffUnitCount(camp, (int)Identifiers.Nothing);

    // Troops
    public void UnitDeadEvent(int camp, int race, Vector3 position) => UnitDeadEvent(null, camp, race, position);

    // Overlays

    /// <summary>Angle, in radians, that each straight segment spans when a debug circle is drawn.</summary>
    private const float ChordAngle = 0.1f;
    public bool bDrawLine;
    public Vector3 v3s;
    public Vector3 v3e;

    /// <summary>
    /// Attaches the component on first use, so a battle that draws no overlay goes without it.
    /// </summary>
    private DebugLines Lines => Owner.GetOrAdd<DebugLines>();

    public void DrawMesh(bool draw)
    {
        const float edge = FieldSize / 2f;
        // Includes both borders: a field of 10 with cells of 5 would run through -5, 0 and 5,
        // giving three lines in each direction.
        for (var at = -edge; draw && at <= edge; at += CellSize)
        {
            Lines.Add(new Vector3(at, AboveGround.Y, -edge), new Vector3(at, AboveGround.Y, edge), Red);
            // The assignments inside the call also store both ends, so after the loop the public
            // fields hold the last line drawn along X.
            Lines.Add(v3s = new Vector3(-edge, AboveGround.Y, at), v3e = new Vector3(edge, AboveGround.Y, at), Red);
        }
    }

    public void DrawRect(bool draw)
    {
        if (draw)
            Lines.AddRectangle(rectPos1, rectPos2, rectPos3, rectPos4);
    }

    public void DrawRound(bool draw)
    {
        // At 0.1 radians per segment, a full circle takes about 63 of them.
        if (draw)
            Lines.AddCircle(roundCenter, roundRadius, ChordAngle, Yellow);
    }

    public void DrawSector(bool draw)
    {
        if (!draw)
            return;
        // Only the two straight edges are drawn, from the centre outwards, without the arc between
        // them.
        Lines.Add(sectorCenter, sectorEndPos1, Yellow);
        Lines.Add(sectorCenter, sectorEndPos2, Yellow);
    }

    // End
    public IEnumerator DoLuaString(float delay, string? luaString) => Yielders.RunAfterDelay(delay, () => DoLuaString(luaString));

    public void ReplyStageCameraColorLookup()
    {
        // Does nothing if the camera or its effect is missing.
        if (SceneObject.Find("Stage Camera")?.Get<ColorLookupEffect>() is { } effect)
            (effect.Blend, effect.Enabled) = (0f, false);
    }

    // Victory
    public int GetBattleEndingConditiont_Type() => input.m_BattleEndingCondition?.ntype ?? 0;
    /// <summary>
    /// Zero also when the battle has no ending condition, so check the type as well.
    /// </summary>
    public float GetBattleEndingConditiont_FightingTime() => input.m_BattleEndingCondition?.fightingTime ?? 0f;
}
