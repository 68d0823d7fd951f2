/*
 * Checks that corps models come out of the object pool after preloading or after a pool is created
 * by hand, and that returned ones are deactivated and handed out again.
 */
using GameHost;
using Xunit;

public sealed class ShowModelTests : IDisposable
{
    private readonly TestPackage package = new([.. Enumerable.Range(0, 9).Select(i => ($"resources/Corps/M{i}.template", (object)"{}"))]);

    public void Dispose() => package.Dispose();

    [Fact]
    public void Corps_models_can_be_browsed_or_selected_directly()
    {
        Facade.AddManager<ObjectLimitManager>(ManagerName.ObjectLimitPool);
        var corps = Facade.AddManager<CorpsDataManager>(ManagerName.CorpsDataManager);
        // Corps 0 is the only disabled one. Its model M0 is requested below through a pool made by
        // hand.
        for (var i = 0; i < 9; i++)
            InstanceManager.Config.getBaseCorpsConfig()[i] = new BaseCorpsInfo { _picture = $"Corps/M{i}", enable = i != 0 };
        corps.preloadCorpsShowModelTemp();
        // Model 5 is requested three times without a return, so a single copy of it is not enough.
        int[] shown = [4, 5, 6, 5, 5, 1, 8];
        Assert.Equal(shown.Select(i => $"M{i}(Clone)"), shown.Select(i => corps.GetPoolObject($"Corps/M{i}")!.Name));
        var model = corps.GetPoolObject("Corps/M8")!;
        corps.ReturnObjectToPool("Corps/M8", model);
        Assert.False(model.Active);

        corps.CreateObjPool("hidden", "Corps/M0", 0, 1);
        var hidden = corps.GetPoolObject("hidden")!;
        corps.ReturnObjectToPool("hidden", hidden);
        Assert.Same(hidden, corps.GetPoolObject("hidden"));
    }
}
