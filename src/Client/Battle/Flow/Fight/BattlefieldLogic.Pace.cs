using Engine;

namespace GameHost;

// Pause, speed and skipping, and what all troops do together.
public sealed partial class BattlefieldLogic
{
    private const float SkipSpeed = 20f;

    /// <summary>The speed that comes back after a pause.</summary>
    private float nowTime = 1f;

    public bool Pause { get; set; }

    public bool SkipStatus { get; set; }

    private bool HasCustomSpeed => IsFighting && TroopObjDic.Count > 0;

    public bool GetSkip() => SkipStatus;

    public void SetTimeScale(float newTime) => Time.Scale = nowTime = newTime;

    /// <summary>A pause that is set before the start holds the fight when it starts.</summary>
    public void SetPause(bool pause)
    {
        Pause = pause;
        if (!HasCustomSpeed)
            return;
        foreach (var commander in commanders)
            commander.SetPause(pause);
        foreach (var troop in TroopObjDic.Values)
            troop.SetPause(pause);
        foreach (var projectile in projectileObjList)
            projectile.SetPause(pause);
        m_AmbushManager.SetPause(pause);
        SoundController.Instance?.SoundAllPause(pause);
        Time.Scale = pause ? 0f : nowTime;
    }

    public void SetSkip(bool skip)
    {
        if (!HasCustomSpeed)
            return;
        SkipStatus = skip;
        foreach (var commander in commanders)
            commander.SetSkip(skip);
        foreach (var troop in TroopObjDic.Values)
            troop.SetSkip(skip);
        foreach (var projectile in projectileObjList)
            projectile.SetSkip(skip);
        m_AmbushManager.SetSkip(skip);
        Time.Scale = skip ? SkipSpeed : 1f;
    }

    public bool PlayIdle()
    {
        foreach (var troop in TroopObjDic.Values)
            troop.SetIdle();
        return TroopObjDic.Count > 0;
    }

    public bool PlayFightIdle()
    {
        foreach (var troop in TroopObjDic.Values)
            troop.SetFightIdle();
        return TroopObjDic.Count > 0;
    }

    /// <summary>In each of a camp's boss troops the leaders from a rank on roar, one after the other. False when it has none.</summary>
    public bool PlayRoars(float intervalTime, int camp, int leader)
    {
        var found = false;
        foreach (var troop in TroopObjDic.Values.Where(troop => troop.Camp == camp && troop.BossTroop))
        {
            var leaders = troop.UnitsMap.Values.Where(unit => unit.m_leader >= leader).ToList();
            foreach (var (turn, unit) in leaders.Where(unit => !unit.UnitIsDead() && !unit.Unit_Void()).Index())
                unit.PlayRoars(turn * intervalTime, "Roars");
            found |= leaders.Count > 0;
        }
        return found;
    }

    private void ResetSpeed()
    {
        (Pause, SkipStatus) = (false, false);
        foreach (var commander in commanders)
            commander.SetSkip(false);
        m_AmbushManager.SetSkip(false);
        SoundController.Instance?.SoundAllPause(false);
        SetTimeScale(1f);
    }
}
