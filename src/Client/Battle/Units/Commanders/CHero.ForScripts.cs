using System.Collections;
using System.Numerics;
using Engine;
using Units = System.Collections.Generic.Dictionary<uint, GameHost.CUnit>;

namespace GameHost;

/// <summary>Members that only scripts call.</summary>
public sealed partial class CHero
{
    public void UpdateLordStruct_Info(float nPowerOffset, float nDefOffset, float nIntelligenceOffset, float nMdefOffset)
    {
        lordStructInfo.m_power += nPowerOffset;
        lordStructInfo.m_def += nDefOffset;
        lordStructInfo.m_Intelligence += nIntelligenceOffset;
        lordStructInfo.m_mdef += nMdefOffset;
    }

    /// <summary>The start point of skills that come from the commander's side of the field.</summary>
    public SceneObject GetArtifactLinePos() => artifactLinePos;

    // Book
    public bool GetOneSkillStatus(int sid) => Find(sid)?._enable ?? false;

    public bool Skill_Hero_List(List<int> sidList)
    {
        sidList.AddRange(_skillsMap.Keys);
        return true;
    }

    public int GetSelectType(int sid) => Find(sid)?._selectType ?? 0;

    // Cooldowns

    /// <summary>Changes the remaining time of a cooldown. A skill that is ready stays ready.</summary>
    public void ReplenishEnergy(int sid, float nowCDProCorrect, float nowCDValCorrect)
    {
        if (CooldownOf(sid) is { IsReady: false } cooldown)
            cooldown.AdjustRemaining(nowCDProCorrect, nowCDValCorrect);
    }

    /// <summary>Changes the full duration of a cooldown.</summary>
    public void ReplenishEnergy_Max(int sid, float maxCDProCorrect, float maxCDValCorrect) =>
        CooldownOf(sid)?.SetDuration(_skillsMap[sid].CD, maxCDProCorrect, maxCDValCorrect);

    public void ClearArtifactSkillCD(int sid) => CooldownOf(sid)?.curTime = 0;

    // Hits

    /// <summary>Routine that applies an effect unit after a delay. The caller must start it.</summary>
    public IEnumerator Logic_IE(
        CHero hero, Vector3 nTargetPosition, Quaternion r, bool iHit, BattleSkillInfo battleSkillInfo, float delay, int nIndex)
    {
        yield return Wait.StepsFor(delay);
        Logic_IE(hero, nTargetPosition, r, iHit, battleSkillInfo, nIndex);
    }

    public bool GetDestinationObjects(
        Vector3 point, int rect, float radius, Units found, Quaternion r, int nCamp, uint team, CollectionAnchors anchors)
    {
        Executor.GetDestinationObjects(point, rect, radius, found, r, nCamp, team, anchors);
        return true;
    }

    public bool GetDestinationObjects(
        Vector3 point, int rect, float radius, Units found, SceneObject sender, int nCamp, uint team, CollectionAnchors anchors)
    {
        Executor.GetDestinationObjects(point, rect, radius, found, sender, nCamp, team, anchors);
        return true;
    }
}
