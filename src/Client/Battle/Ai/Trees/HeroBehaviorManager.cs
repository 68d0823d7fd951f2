using Engine;
using ResManager;

namespace GameHost;

/// <summary>Loads the behaviour trees for a battle, attaches them to the units and ticks them.</summary>
public sealed class HeroBehaviorManager
{
    private const string Folder = "BehaviorTreeAssets/";

    /// <summary>File names, indexed by <see cref="BehaviorTreeType"/>.</summary>
    private static readonly string[] Names =
    [
        "HeroAIAttack", "HeroAISkill", "HeroSwordman", "HeroDragonKnight", "HeroAIJumpSkill", "HeroAISuddenStrike", "HeroAICharm",
        "HeroAITDMode", "HeroAIChannelSkill", "HeroAIRaidSkill", "HeroAIFixedDistanceAssault",
    ];

    /// <summary>The loaded behaviour trees by their resource path.</summary>
    private readonly Dictionary<string, BehaviorTreeAsset> trees = [];

    public HeroBehaviorManager() => Init();

    public void Init()
    {
        for (var type = 0; type < Names.Length; type++)
        {
            var path = Folder + Names[type];
            if (ResourceLoad.LoadResource<BehaviourTreeAsset>(path) is { } asset)
                trees[path] = new BehaviorTreeAsset((BehaviorTreeType)type, asset);
            else
                Log.Error($"Behaviour tree \"{path}\" not found. Units run without it.");
        }
    }

    public void UnInit()
    {
        foreach (var asset in trees.Values)
            ResourceLoad.UnloadResource(asset.Asset);
        trees.Clear();
    }

    /// <summary>Adds the unit's trees, all disabled. Replaces trees that it already has.</summary>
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
            slot.Asset = asset.Asset;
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

    /// <summary>Runs all enabled trees once. They have no other update.</summary>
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
