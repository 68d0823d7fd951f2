/*
 * Checks a list of models of which only those near the current index are kept loaded.
 * GenerateLimitObjList sets up the names, start index and reach; stepping or InitLimitList then
 * moves the index and loads or drops models around it. Loaded models sit under the scene object
 * LimitObjectList, which Made turns into a short string for comparison.
 */
using Engine;
using GameHost;
using Xunit;

public sealed class LimitListTests : IDisposable
{
    private const string List = "CorpsPic";

    private readonly TestPackage package = new([.. Enumerable.Range(0, 10).Select(i => ($"resources/Corps/M{i}.template", (object)"{}"))]);
    private readonly ObjectLimitManager windows = Facade.AddManager<ObjectLimitManager>(ManagerName.ObjectLimitPool);
    private readonly string[] names = [.. Enumerable.Range(0, 10).Select(i => $"Corps/M{i}")];

    /// <summary>The numbers of the loaded models; active ones are in brackets.</summary>
    private static string Made => string.Join(' ', SceneObject.Find("LimitObjectList")!.Children
        .Where(model => model.Exists()).OrderBy(model => model.Name)
            .Select(model => model.Active ? $"[{model.Name[1]}]" : $"{model.Name[1]}"));

    public void Dispose() => package.Dispose();

    [Fact]
    public void Models_around_the_current_index_are_loaded()
    {
        windows.GenerateLimitObjList(List, names, 0, 3);
        Assert.Equal("", Made);
        Assert.Equal("M0(Clone)", windows.CurObjectFromLimit(List)!.Name);
        windows.InitLimitList(List, 0);
        Assert.Equal("0 1 2 3", Made);
        // Index 2 is still within the threshold of 3, so nothing new is loaded. The next step
        // reaches 3 and loads 3 - 3 to 3 + 3, that is 0 to 6.
        Assert.Equal(["M1(Clone)", "M2(Clone)"], Step(2));
        Assert.Equal("0 1 [2] 3", Made);
        Step(1);
        Assert.Equal("0 1 2 [3] 4 5 6", Made);
        Step(3);
        Assert.Equal("3 4 5 [6] 7 8 9", Made);
        Step(3);
        Assert.Null(windows.NextObjectFromLimit(List));
        Assert.True(package.Logged("Limit list out of range, name:CorpsPic,curIndex:9"));
        Assert.Equal("M8(Clone)", windows.LastObjectFromLimit(List)!.Name);
        // The reach is cut off at the start of the list: 1 - 3 becomes 0, and 1 + 3 gives 4.
        windows.InitLimitList(List, 1);
        Assert.Equal("0 1 2 3 4", Made);
    }

    [Fact]
    public void Changed_names_and_destroyed_models_are_recreated()
    {
        windows.GenerateLimitObjList(List, names[..5], 3, 3);
        Assert.Equal("0 1 2 3 4", Made);
        var kept = windows.CurObjectFromLimit(List);
        windows.UpdateLimitPrefList(List, names[..5]);
        Assert.Same(kept, windows.CurObjectFromLimit(List));
        // Two names replace five, so the current index 3 falls back to the last one, M7.
        windows.UpdateLimitPrefList(List, names[6..8]);
        Assert.Equal("6 7", Made);
        Assert.Equal("M7(Clone)", windows.CurObjectFromLimit(List)!.Name);

        windows.DestoryObject(List, 1);
        // Index 8 lies outside the two names and is passed over; only M7 is destroyed.
        windows.DestoryObject(List, 8);
        package.RunSeconds(1);
        Assert.Equal("6", Made);
        windows.DestoryAll();
        Assert.Equal("", Made);
        Assert.Equal("M7(Clone)", windows.CurObjectFromLimit(List)!.Name);
    }

    [Fact]
    public void Recycled_models_are_destroyed_in_groups()
    {
        windows.GenerateLimitObjList(List, names, 1, 1);
        var first = SceneObject.Find("LimitObjectList")!.Child("M0(Clone)")!;
        // The range moves from 0-2 to 1-3. M0 drops out but is only parked under the recycle
        // object; it is gone after the next move.
        windows.InitLimitList(List, 2);
        Assert.Equal(("RecycleObjectList", true), (first.Parent!.Name, first.Exists()));
        windows.InitLimitList(List, 3);
        Assert.False(first.Exists());
    }

    [Fact]
    public void Unknown_lists_and_invalid_start_indices_are_reported()
    {
        // This start index is refused, so no list is stored and the lookups below report it as
        // unknown.
        windows.GenerateLimitObjList(List, names[..5], 4, 3);
        Assert.True(package.Logged("Wrong prefeb string list"));
        Assert.Null(windows.CurObjectFromLimit(List));
        Assert.True(package.Logged("Limit list 404, name:CorpsPic"));
        Assert.False(windows.SetLimitThreshold(List, 1));
        windows.GenerateLimitObjList(List, names, 0, 3);
        // The name is taken: the call is logged and the first names stay, which is why the step
        // below yields M1.
        windows.GenerateLimitObjList(List, names[5..], 0, 3);
        Assert.True(package.Logged("name:CorpsPic"));
        // The threshold sets how many steps trigger loading, not the reach: one step now suffices,
        // yet 1 + 3 still gives models up to 4.
        Assert.True(windows.SetLimitThreshold(List, 1));
        Assert.Equal(["M1(Clone)"], Step(1));
        Assert.Equal("0 [1] 2 3 4", Made);
    }

    /// <summary>
    /// Runs the steps at once, even if the caller ignores the names. It must stay inside the list,
    /// since a step past the end gives null and reading its name would throw.
    /// </summary>
    private string[] Step(int steps) => [.. Enumerable.Range(0, steps).Select(_ => windows.NextObjectFromLimit(List)!.Name)];
}
