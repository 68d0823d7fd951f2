using Engine;

namespace GameHost;

/// <summary>One of the soldiers' trees as it was loaded, and the slot it belongs in.</summary>
public sealed record BehaviorTreeAsset(BehaviorTreeType BehaviorTreeType, BehaviourPlan Plan)
{
    public string BehaviorTreeName => Plan.Name;
}
