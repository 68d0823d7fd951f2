using Engine;
using ResManager;

namespace GameHost;

/// <summary>Holds the soldiers' trees for one battle scene, gives each soldier those that his row names, and lets them act.</summary>
public sealed class HeroBehaviorManager
{
    private const string Folder = "BehaviorTreeAssets/";

    /// <summary>In the order of <see cref="BehaviorTreeType"/>.</summary>
    private static readonly string[] Names =
    [
        "HeroAIAttack", "HeroAISkill", "HeroSwordman", "HeroDragonKnight", "HeroAIJumpSkill", "HeroAISuddenStrike", "HeroAICharm",
        "HeroAITDMode", "HeroAIChannelSkill", "HeroAIRaidSkill", "HeroAIFixedDistanceAssault",
    ];

    /// <summary>By full path.</summary>
    private readonly Dictionary<string, BehaviorTreeAsset> trees = [];

    public HeroBehaviorManager() => Init();

    public void Init()
    {
        for (var type = 0; type < Names.Length; type++)
        {
            var path = Folder + Names[type];
            if (ResourceLoad.LoadResource<BehaviourPlan>(path) is { } plan)
                trees[path] = new BehaviorTreeAsset((BehaviorTreeType)type, plan);
            else
                Log.Error($"The behaviour tree \"{path}\" is missing; soldiers go without it.");
        }
    }

    public void UnInit()
    {
        foreach (var asset in trees.Values)
            ResourceLoad.UnloadResource(asset.Plan);
        trees.Clear();
    }

    /// <summary>The trees are all switched off. One that he has already gives way to the new one.</summary>
    public bool AddBehaviorTree(CUnit? unit)
    {
        if (!unit.Exists())
            return false;
        foreach (var path in unit.BehaviorTreeStrList)
        {
            if (!trees.TryGetValue(path, out var asset))
                continue;
            ref var slot = ref unit.ArrayBehaviorTree[(int)asset.BehaviorTreeType];
            Empty(ref slot);
            slot = unit.Owner.Add<BehaviourTree>();
            slot.Plan = asset.Plan;
        }
        return true;
    }

    public bool RemoveBehaviorTree(CUnit? unit)
    {
        if (!unit.Exists())
            return false;
        foreach (ref var slot in unit.ArrayBehaviorTree.AsSpan())
            Empty(ref slot);
        return true;
    }

    public void DisableAllBehaviorTree() => Game.Current.Behaviours.DisableAll();

    /// <summary>Trees never act by themselves: this is their only clock.</summary>
    public void Tick() => Game.Current.Behaviours.Tick();

    private static void Empty(ref BehaviourTree? slot)
    {
        if (slot is null)
            return;
        slot.IsOn = false;
        Game.Current.Objects.Destroy(slot);
        slot = null;
    }
}
