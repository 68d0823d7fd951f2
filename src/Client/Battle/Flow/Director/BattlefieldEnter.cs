using Engine;

namespace GameHost;

/// <summary>
/// What the battle scene begins with: it makes the director, and when the scene is left it lets go of all that was pooled.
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
