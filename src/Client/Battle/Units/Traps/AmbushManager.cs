using Engine;

namespace GameHost;

/// <summary>Holds the traps of a battle, updates them five times a second, and removes those that cannot fire again.</summary>
public sealed class AmbushManager
{
    private const float UpdateInterval = 0.2f;

    private float countDown;
    private bool pause;

    /// <summary>The dictionary that the loader has filled, not a copy.</summary>
    public Dictionary<string, CAmbush> AmbushDic { get; private set; } = [];

    public void initAmbush(Dictionary<string, CAmbush>? traps, BattleManager battle)
    {
        if (traps is null)
            return;
        (AmbushDic, countDown) = (traps, 0f);
        foreach (var trap in traps.Values)
            trap.initAmbush(battle);
    }

    public void SetSkip(bool skip)
    {
        foreach (var trap in AmbushDic.Values)
            trap.SetSkip(skip);
    }

    public void SetPause(bool pause) => this.pause = pause;

    public void UpdateExt()
    {
        if (pause || AmbushDic.Count == 0 || (countDown += Time.FixedStep) < UpdateInterval)
            return;
        countDown = 0f;
        foreach (var (key, trap) in AmbushDic)
        {
            if (!trap.IsDestroy())
                trap.UpdateExt();
            else if (AmbushDic.Remove(key))
                trap.DestroyTrap();
        }
    }

    public void ClearData()
    {
        foreach (var trap in AmbushDic.Values)
            trap.DestroyTrap();
        AmbushDic.Clear();
    }
}
