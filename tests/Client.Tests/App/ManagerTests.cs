using Engine;
using GameHost;
using Xunit;

public sealed class ManagerTests : HeadlessGame
{
    [Fact]
    public void Managers_are_made_once_by_name()
    {
        Assert.Null(Facade.GetManager<Counting>("Counting"));
        Assert.False(Facade.ContainManager("Counting"));
        var made = Facade.AddManager<Counting>("Counting");
        Facade.AddManager("Counting", new object());
        Assert.Same(made, Facade.AddManager<Counting>("Counting"));
        Assert.Same(made, Facade.GetManager<Counting>("Counting"));
        Assert.Same(made, Assert.Single(Host.Components));
        Assert.Throws<InvalidCastException>(() => Facade.GetManager<LoomManager>("Counting"));

        Facade.RemoveManager("Counting");
        Facade.RemoveManager("Counting");
        Assert.False(made.Exists());
        Assert.Null(Facade.GetManager<Counting>("Counting"));
    }

    [Fact]
    public void A_new_host_object_takes_over()
    {
        Game.Objects.DestroyNow(Host);
        Assert.Throws<InvalidOperationException>(() => Facade.AddManager<Counting>("Counting"));
        Assert.False(Facade.ContainManager("Counting"));
        var host = new SceneObject("GameManager");
        Assert.Same(host, Facade.AddManager<Counting>("Counting").Owner);
    }

    private sealed class Counting : Manager;
}
