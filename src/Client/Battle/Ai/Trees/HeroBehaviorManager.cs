namespace GameHost;

public sealed class HeroBehaviorManager
{
    public const string TDModePath = "BehaviorTreeAssets/HeroAITDMode";

    public void UnInit() => throw new NotImplementedException();

    public bool AddBehaviorTree(CUnit? unit) => throw new NotImplementedException();

    public bool RemoveBehaviorTree(CUnit? unit) => throw new NotImplementedException();

    public void DisableAllBehaviorTree() => throw new NotImplementedException();

    public void Tick() => throw new NotImplementedException();

    public void SetUpdateManual() => throw new NotImplementedException();
}
