/*
 * Checks the facade's registry of managers: a name is bound to the first manager added under it,
 * which lives as a component on the host object until it is removed.
 */
using Engine;
using GameHost;
using Xunit;

public sealed class ManagerTests : HeadlessGame
{
    [Fact]
    public void Managers_are_created_once_per_name()
    {
        Assert.Null(Facade.GetManager<Counting>("Counting"));
        Assert.False(Facade.ContainManager("Counting"));
        var created = Facade.AddManager<Counting>("Counting");
        // The name is already taken, so this object is ignored.
        Facade.AddManager("Counting", new object());
        Assert.Same(created, Facade.AddManager<Counting>("Counting"));
        Assert.Same(created, Facade.GetManager<Counting>("Counting"));
        Assert.Same(created, Assert.Single(Host.Components));
        Assert.Throws<InvalidCastException>(() => Facade.GetManager<LoomManager>("Counting"));

        Facade.RemoveManager("Counting");
        // Removing a name that is no longer there does nothing.
        Facade.RemoveManager("Counting");
        Assert.False(created.Exists());
        Assert.Null(Facade.GetManager<Counting>("Counting"));
    }

    [Fact]
    public void Managers_move_to_a_new_host_object()
    {
        Game.Objects.DestroyNow(Host);
        Assert.Throws<InvalidOperationException>(() => Facade.AddManager<Counting>("Counting"));
        // The failed call must leave no entry behind, or the name would stay blocked once a new
        // host exists.
        Assert.False(Facade.ContainManager("Counting"));
        var host = new SceneObject("GameManager");
        Assert.Same(host, Facade.AddManager<Counting>("Counting").Owner);
    }

    private sealed class Counting : Manager;
}
