using Engine;

namespace GameHost;

/// <summary>Holds a battle's traps, lets them look around five times a second, and clears the spent ones away.</summary>
public sealed class AmbushManager
{
    private const float UpdateInterval = 0.2f;

    private float countDown;
    private bool pause;

    /// <summary>The loader's own map.</summary>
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
