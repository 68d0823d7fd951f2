namespace GameHost;

public sealed class AmbushManager
{
    public Dictionary<string, CAmbush>? AmbushDic { get; private set; }

    public void initAmbush(Dictionary<string, CAmbush>? traps, BattleManager battle) => throw new NotImplementedException();

    public void SetSkip(bool skip) => throw new NotImplementedException();

    public void SetPause(bool pause) => throw new NotImplementedException();

    public void UpdateExt() => throw new NotImplementedException();

    public void ClearData() => throw new NotImplementedException();
}
