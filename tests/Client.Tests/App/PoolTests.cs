/*
 * Checks pools of scene objects, found by name, and pools of plain objects, found by type. Scene
 * pools create instances from a template up to a maximum, hand them out active and take them back
 * inactive. Most tests follow three numbers through Sizes: instances the pool counts as its own,
 * those at rest, and the maximum.
 */
using Engine;
using GameHost;
using Xunit;

public sealed class PoolTests : IDisposable
{
    private readonly TestPackage package = new(("resources/Unit/Guard.template", """{ "position": [1, 2, 3] }"""));
    private readonly ObjectPoolManager pools = Facade.AddManager<ObjectPoolManager>(ManagerName.ObjectPool);

    public void Dispose() => package.Dispose();

    [Fact]
    public void A_pool_grows_up_to_its_maximum()
    {
        var pool = pools.CreatePool("Guard", 3, 5, "Unit/Guard", out var template);
        Assert.Equal((3, 3, 5), Sizes("Guard"));
        var taken = Enumerable.Range(0, 5).Select(_ => pools.GetObject("Guard")!).ToList();
        Assert.Null(pools.GetObject("Guard"));
        // The template has height 2. The three instances made in advance rest 100 lower, at -98,
        // and are handed out there; the two made on demand keep the template's height.
        Assert.Equal([-98f, -98f, -98f, 2f, 2f], taken.Select(o => o.Position.Y));
        Assert.All(taken, o => Assert.True(o is { Active: true, Name: "Guard(Clone)" }));

        Assert.True(pools.Release("Guard", taken[0]));
        // A second release also returns true but does not store the instance twice: it is handed
        // out once, and the next request gives null.
        Assert.True(pools.Release("Guard", taken[0]));
        Assert.False(taken[0].Active);
        Assert.Same(taken[0], pools.GetObject("Guard"));
        Assert.Null(pools.GetObject("Guard"));
        Assert.Equal((pool, "Guard"), (pools.GetPool("Guard"), template!.Name));
    }

    [Fact]
    public void Prewarming_creates_missing_instances_up_to_the_limit()
    {
        var pool = pools.CreatePool("Guard", 2, 6, "Unit/Guard")!;
        pools.GetObject("Guard");
        pool.EnsureIdle(-1);
        // One of two instances is in use, so one rests. Two more are made to reach three at rest,
        // giving a size of 4; a negative count changes nothing.
        pool.EnsureIdle(3);
        Assert.Equal((4, 3, 6), Sizes("Guard"));
        // Nine cannot be reached: with one instance in use, the maximum of 6 leaves room for five
        // at rest.
        pool.EnsureIdle(9);
        Assert.Equal((6, 5, 6), Sizes("Guard"));
    }

    [Fact]
    public void Resized_pools_release_ownership_of_instances_in_use()
    {
        pools.CreatePool("Guard", 4, 5, "Unit/Guard");
        // The pool already exists, so it only shrinks to 2; the new maximum and the path have no
        // effect.
        pools.CreatePool("Guard", 2, 99, "ignored");
        Assert.Equal((2, 2, 5), Sizes("Guard"));
        pools.SetPoolLimit("Guard", 5, 0);
        Assert.Equal((5, 5, 8), Sizes("Guard"));
        pools.SetPoolLimit("Guard", 6, 2);
        Assert.Equal((6, 6, 10), Sizes("Guard"));

        var taken = pools.GetObject("Guard")!;
        pools.GetObject("Guard");
        // The two instances in use are no longer counted: size 6 becomes 4 and the maximum 10
        // becomes 8.
        pools.UpdateObjectPoolSize();
        Assert.Equal((4, 4, 8), Sizes("Guard"));
        pools.Release("Guard", taken, isNormalize: true);
        Assert.Equal((1, 1, 8), Sizes("Guard"));
        pools.GetObject("Guard");
        // The last instance at rest was just taken, so the size drops to zero and the pool itself
        // is removed.
        pools.UpdateObjectPoolSize();
        Assert.Null(pools.GetPool("Guard"));
    }

    [Fact]
    public void Destroyed_pools_keep_instances_in_use_alive()
    {
        foreach (var name in new[] { "EffHit", "BigEffect", "eff_small" })
            pools.CreatePool(name, 1, 1, "Unit/Guard");
        var taken = pools.GetObject("EffHit");
        pools.FuzzyDestroyPools("Eff");
        // The text may occur anywhere in the name but its case counts: "BigEffect" goes,
        // "eff_small" stays.
        Assert.Equal([false, false, true], new[] { "EffHit", "BigEffect", "eff_small" }.Select(n => pools.GetPool(n) is not null));
        Assert.True(taken.Exists());
        Assert.Equal((0, 0, 0), Sizes("EffHit"));
        Assert.False(pools.DestroyObject("EffHit"));
        Assert.True(package.Logged("No pool available with name: EffHit"));
    }

    [Fact]
    public void Pools_need_a_template()
    {
        Assert.Null(pools.CreatePool("Ghost", 1, 5, "Unit/Ghost"));
        Assert.True(package.Logged("CreatePool error prefab is null = Unit/Ghost"));
        Assert.True(package.Logged("NO poolObjectPrefab, poolName = Ghost"));
        // With a size of zero no instance is needed at once, so the pool is made without its
        // template; only the request below comes back empty.
        Assert.NotNull(pools.CreatePool("Ghost", 0, 5, "Unit/Ghost"));
        Assert.Null(pools.GetObject("Ghost"));
    }

    [Fact]
    public void Active_instances_can_be_released_by_pool_name()
    {
        pools.CreatePool("Guard", 2, 2, "Unit/Guard");
        var moved = pools.GetObject("Guard")!;
        pools.GetObject("Guard");
        // An instance moved away from its parent is not found by the call below, so just one of
        // the two comes to rest.
        moved.Parent = null;
        pools.ReturnAllPoolsObjEditor();
        Assert.Equal((2, 1, 2), Sizes("Guard"));
    }

    [Fact]
    public void Plain_objects_are_pooled_by_type()
    {
        Assert.Null(pools.Get<List<int>>());
        pools.CreatePool<List<int>>(actionOnRelease: list => list.Clear());
        var used = new List<int> { 1 };
        pools.Release(used);
        // The second release is logged and not stored; otherwise one list would still be inactive
        // after the Get below.
        pools.Release(used);
        Assert.True(package.Logged("already released to pool"));
        Assert.Same(used, pools.Get<List<int>>());
        Assert.Equal((0, 0), (used.Count, pools.GetPool<List<int>>()!.countInactive));
    }

    private (int Size, int AtRest, int Max) Sizes(string name) =>
        (pools.GetPoolSize(name), pools.GetPoolCurSize(name), pools.GetPoolMaxSize(name));
}
