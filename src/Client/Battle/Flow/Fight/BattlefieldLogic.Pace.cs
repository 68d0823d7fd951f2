using Engine;

namespace GameHost;

// Pause, speed and skipping, and actions of all troops at once.
public sealed partial class BattlefieldLogic
{
    private const float SkipSpeed = 20f;

    /// <summary>Speed that is restored after a pause.</summary>
    private float nowTime = 1f;

    public bool Pause { get; set; }

    public bool SkipStatus { get; set; }

    private bool CanChangeSpeed => IsFighting && TroopObjDic.Count > 0;

    public bool GetSkip() => SkipStatus;

    public void SetTimeScale(float newTime) => Time.Scale = nowTime = newTime;

    /// <summary>Before the fight starts this only sets <see cref="Pause"/>: a fight that starts then is paused.</summary>
    public void SetPause(bool pause)
    {
        Pause = pause;
        if (!CanChangeSpeed)
            return;
        foreach (var commander in commanders)
            commander.SetPause(pause);
        foreach (var troop in TroopObjDic.Values)
            troop.SetPause(pause);
        foreach (var projectile in projectiles)
            projectile.SetPause(pause);
        m_AmbushManager.SetPause(pause);
        SoundController.Instance?.SoundAllPause(pause);
        Time.Scale = pause ? 0f : nowTime;
    }

    /// <summary>Fast-forwards the fight without showing it, or returns to normal speed.</summary>
    public void SetSkip(bool skip)
    {
        if (!CanChangeSpeed)
            return;
        SkipStatus = skip;
        foreach (var commander in commanders)
            commander.SetSkip(skip);
        foreach (var troop in TroopObjDic.Values)
            troop.SetSkip(skip);
        foreach (var projectile in projectiles)
            projectile.SetSkip(skip);
        m_AmbushManager.SetSkip(skip);
        if (skip)
            HideMarkers();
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

    /// <summary>
    /// Makes the leaders of a camp's boss troops roar one after another, from rank <paramref name="leader"/>
    /// upwards. False if there are none.
    /// </summary>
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
