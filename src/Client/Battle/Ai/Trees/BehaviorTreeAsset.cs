using Engine;

namespace GameHost;

/// <summary>A loaded behaviour tree and the slot of the unit that it is for.</summary>
public sealed record BehaviorTreeAsset(BehaviorTreeType BehaviorTreeType, BehaviourTreeAsset Plan)
{
    public string BehaviorTreeName => Plan.Name;
}
