/*
 * Compares the load counts kept by ExUIPackage with the packages that UiPackage really holds,
 * which Present lists in a fixed order. The sample packages form a graph: A uses B, B and D use C,
 * and X and Y use each other. Unloading takes effect after a delay, or at once through
 * ClearUiResNow.
 */
using Engine;
using GameHost;
using Xunit;

public sealed class InterfacePackageTests : IDisposable
{
    private readonly TestPackage package = new(
        ("ui/palette.css", ".red { fill: #ff0000 }"), ("ui/styles.xml", "<styles/>"),
        Package("A", "B"), Package("B", "C"), Package("C"), Package("D", "C"), Package("X", "Y"), Package("Y", "X"));

    public void Dispose() => package.Dispose();

    [Fact]
    public void Packages_load_with_dependencies_and_unload_after_the_last_user()
    {
        ExUIPackage.LoadPackage("A");
        ExUIPackage.LoadPackage("D");
        ExUIPackage.LoadPackage("D");
        ExUIPackage.LoadPackage("none");
        Assert.Equal("ABCD", Present());
        // The text comes from B's Part inside A's Screen, so it proves that the dependency was
        // resolved.
        Assert.Equal("B", ((UiComponent)UiPackage.Create("A", "Screen")!).Child("B")!.Text);

        ExUIPackage.UnloadPackage("A");
        // D was loaded twice, so it stays after one unload and keeps C. A and B are still there
        // after 4 seconds and gone after 10.
        ExUIPackage.UnloadPackage("D");
        package.RunSeconds(4);
        Assert.Equal("ABCD", Present());
        package.RunSeconds(6);
        Assert.Equal("CD", Present());

        ExUIPackage.UnloadPackage("D");
        // This is the third unload of D for two loads. The surplus one must do no harm: C can be
        // loaded again below.
        ExUIPackage.UnloadPackage("D");
        ExUIPackage.ClearUiResNow();
        Assert.Equal("", Present());
        ExUIPackage.LoadPackage("C");
        Assert.Equal("C", Present());
    }

    [Fact]
    public void Cyclic_packages_load_once_and_can_be_reloaded()
    {
        ExUIPackage.LoadPackage("X");
        // The counts are reset but the packages stay registered. Loading Y then counts Y and,
        // through the cycle, X once each.
        ExUIPackage.ClearAllData();
        Assert.Equal("XY", Present());
        ExUIPackage.LoadPackage("Y");
        ExUIPackage.LogLoadedPackage();
        Assert.Equal((true, true), (package.Logged("包 X 正在被引用。个数 1"), package.Logged("包 Y 正在被引用。个数 1")));
        // X was not loaded by name since the reset, yet unloading it must free both ends of the
        // cycle.
        ExUIPackage.UnloadPackage("X");
        ExUIPackage.ClearUiResNow();
        Assert.Equal("", Present());
    }

    [Fact]
    public void Missing_package_bundles_are_reported_and_do_not_stop_unloading()
    {
        // The published bundle is gone and the one in the update folder is unreadable, so D cannot
        // load from either place.
        File.Delete(package.Published + "/res/ui_d.bundle");
        TestPackage.Write(package.UpdateFolder + "/res/ui_d.bundle", "damaged");
        ExUIPackage.LoadPackage("D");
        Assert.True(package.Logged("ab包：D不存在，请检查！"));
        ExUIPackage.UnloadPackage("D");
        ExUIPackage.ClearUiResNow();
        Assert.Equal("", Present());
    }

    private static (string, object) Package(string name, string? uses = null) => ($"ui/{name}/package.xml", $"""
        <package id="{name}" name="{name}">
          <component name="Part" size="10 10"><text name="title" text="{name}"/></component>
          <component name="Screen" size="10 10">{(uses is null ? "" : $"<component name=\"{uses}\" src=\"ui://{uses}/Part\"/>")}</component>
        </package>
        """);

    private static string Present() => string.Concat("ABCDXY".Where(name => UiPackage.Find(name.ToString()) is not null));
}
