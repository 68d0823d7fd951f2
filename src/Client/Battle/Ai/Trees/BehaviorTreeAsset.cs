using Engine;

namespace GameHost;

/// <summary>A loaded behaviour tree and the slot of the unit that it is for.</summary>
public sealed record BehaviorTreeAsset(BehaviorTreeType BehaviorTreeType, BehaviourTreeAsset Asset)
{
    public string BehaviorTreeName => Asset.Name;
}
