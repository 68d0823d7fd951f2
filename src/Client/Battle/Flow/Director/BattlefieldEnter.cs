using Engine;

namespace GameHost;

/// <summary>
/// Entry point of the battle scene: creates the <see cref="BattleManager"/>, and clears all pools when the scene is left.
/// </summary>
public sealed class BattlefieldEnter : Component
{
    protected override void OnCreate()
    {
        Owner.Add<BattleManager>();
        BattlePrefabManager.Instance.initData();
    }

    protected override void OnDestroyed()
    {
        BattlePrefabManager.Instance.Clear();
        BattlePrefabManager.Instance.ClearData();
        BattleEventsLister.Instance.ClearAllCallback();
        Game.Current.Objects.Destroy(Owner.Get<BattleManager>());
    }
}
