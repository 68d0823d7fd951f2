/*
 * Checks how templates written as JSON become scene objects: how members are set, how references
 * are bound, how templates nest and what is logged on errors. Each test packs its templates into a
 * bundle, loads one and looks at the instances. The Badge component has a member for each kind of
 * value a template can set here. Log entries are gathered in a list, so that a test can demand
 * silence or a single precise message.
 */
using Engine;
using Xunit;

public sealed class TemplateTests : IDisposable
{
    private readonly Game game = new();
    private readonly List<string> log = [];

    public TemplateTests() => Log.Written += Note;

    public void Dispose()
    {
        // Log.Written is a static event: without this, later tests would still write to this
        // instance's list.
        Log.Written -= Note;
        game.Dispose();
    }

    [Fact]
    public void Template_instances_own_their_parts_and_share_assets()
    {
        var bundle = AssetBundle.Open("test", TestBundle.Zip(
            ("Assets/Resources/Unit/Soldier.template", """
                {
                  "layer": 17, "position": [1, 2, 3], "rotation": [0, 90, 0], "scale": 2, // twice as large as made
                  "components": [{
                    "class": "Badge", "Head": "Bip/Head", "Mirror": "Bip/Head", "Cloth": "/Resources/red.material", "Title": "Guard",
                    "Ranks": [1, 2], "Drawn": { "Name": "spear", "Reach": 2.5 }, "Kind": "Elite",
                  }],
                  "children": [{ "name": "Bip", "active": false, "children": [{ "name": "Head", "components": [{ "class": "Badge" }] }] }],
                }
                """),
            ("Assets/Resources/red.material", """{ "Color": "#ff0000", "_Cutoff": 0.5 }""")));
        var template = bundle.Load<Template>("assets/resources/unit/soldier.template")!;
        var first = template.Instantiate();
        // The parent has layer 3, yet the instance and its descendants must keep the template's
        // layer 17.
        var second = template.InstantiateMany(3, new SceneObject("camp") { Layer = 3 })[1];

        Assert.Equal(["Soldier(Clone)", "Soldier(Clone)"], [first.Name, second.Name]);
        Assert.Equal((17, 17, 3f, 2f), (second.Layer, second.Child("Bip/Head")!.Layer, second.LocalPosition.Z, second.LocalScale.X));
        Assert.Equal(90f, first.LocalEulerAngles.Y, 3);
        var (one, two) = (first.Get<Badge>()!, second.Get<Badge>()!);
        // Paths are bound anew within each instance. Both members name the same object, but Mirror
        // is declared as a Badge and so receives that object's component.
        Assert.Same(second.Child("Bip/Head"), two.Head);
        Assert.Same(second.Child("Bip/Head")!.Get<Badge>(), two.Mirror);
        Assert.Same(one.Cloth, two.Cloth);
        Assert.Equal((1f, 0.5f), (one.Cloth!.Color.R, one.Cloth.GetFloat("_Cutoff")));
        // Emptying one instance's list must not touch the other's, so lists are copied while the
        // material is shared.
        one.Ranks.Clear();
        Assert.Equal([1, 2], two.Ranks);
        // The last value was written in OnCreate, which proves that the members and references are
        // set before that hook runs.
        Assert.Equal(("Guard", 2.5f, Badge.Rank.Elite, "Guard sees Head"), (two.Title, two.Drawn!.Reach, two.Kind, two.SeenInCreation));
        Assert.Empty(log);
    }

    [Fact]
    public void Templates_can_be_nested()
    {
        var bundle = AssetBundle.Open("test", TestBundle.Zip(
            ("Assets/a/Body.template", """{ "components": [{ "class": "Badge", "Head": "Head" }], "children": [{ "name": "Head" }] }"""),
            ("Assets/a/Rider.template", """
                {
                  "children": [{
                    "name": "Man", "template": "Body.template", "position": [0, 1, 0],
                    "children": [{ "name": "Head", "children": [{ "name": "Hat" }] }],
                  }],
                }
                """)));
        // Rider finds "Body.template" in its own folder, and its values are laid over that
        // template's root.
        var man = bundle.Load<Template>("assets/a/rider.template")!.Instantiate().Child("Man")!;
        Assert.Equal(1f, man.LocalPosition.Y);
        Assert.Same(man.Child("Head"), man.Get<Badge>()!.Head);
        // The child named Head merges with the one from Body instead of adding a second, so Man
        // has one child, which now also has a Hat.
        Assert.NotNull(Assert.Single(man.Children).Child("Hat"));
    }

    [Theory]
    [InlineData("{\n 'components': [\n  { 'class': 'Bagde' }] }", "(3): there is no component class 'Bagde'")]
    [InlineData("{\n 'components': [{ 'class': 'Badge',\n 'Titel': 1 }] }", "(3): Badge has no 'Titel' that can be set")]
    [InlineData("{\n 'components': [{ 'class': 'Badge', 'Title': 1 }] }", "(2): 'Title' must be a text")]
    [InlineData("{\n 'components': [{ 'class': 'Badge', 'Head': 'Hed' }] }", "(2): 'Head': there is no object 'Hed'")]
    [InlineData("{ 'children': [\n { 'components': [{ 'class': 'Badge', 'Mirror': '..' }] }] }",
        "(2): 'Mirror': the object '..' has no Badge")]
    [InlineData("{\n 'colour': 1 }", "(2): an object has no 'colour'")]
    [InlineData("{\n 'layer': 1,\n", "(3): ")]
    public void Invalid_templates_are_skipped_and_logged_with_their_line(string source, string error)
    {
        var bundle = AssetBundle.Open("test",
            TestBundle.Zip(("Assets/x.template", source.Replace('\'', '"')), ("Assets/y.template", "{}")));
        Assert.Null(bundle.Load<Template>("assets/x.template"));
        Assert.Contains("Assets/x.template" + error.Replace('\'', '"'), Assert.Single(log));
        // A faulty template must not spoil the others in its bundle.
        Assert.NotNull(bundle.Load<Template>("assets/y.template"));
    }

    [Fact]
    public void Missing_assets_are_logged_and_leave_members_unset()
    {
        var bundle = AssetBundle.Open("test", TestBundle.Zip(
            ("Assets/x.template", """{ "components": [{ "class": "Badge", "Cloth": "blue.material", "Title": "kept" }] }""")));
        var badge = bundle.Load<Template>("assets/x.template")!.Instantiate().Get<Badge>()!;
        // Unlike a wrong name or type, a missing asset does not reject the template: the remaining
        // members are still set.
        Assert.Equal((null, "kept"), (badge.Cloth, badge.Title));
        Assert.Contains("Assets/x.template(1): \"Cloth\": there is no Material \"blue.material\"", Assert.Single(log));
    }

    private void Note(LogEntry entry) => log.Add(entry.Text);
}

public sealed class Badge : Component
{
    public enum Rank { Plain, Elite }

    /// <summary>
    /// Templates address these members by name, so a rename must be carried into the JSON above.
    /// </summary>
    public SceneObject? Head;
    public Badge? Mirror;
    public Material? Cloth;
    public string Title = "";
    public List<int> Ranks = [];
    public Weapon? Drawn;

    public Rank Kind { get; set; }

    /// <summary>
    /// The private setter keeps this out of a template's reach; it only records what OnCreate saw.
    /// </summary>
    public string SeenInCreation { get; private set; } = "";

    protected override void OnCreate() => SeenInCreation = $"{Title} sees {Head?.Name}";

    public sealed class Weapon
    {
        public string Name = "";
        public float Reach;
    }
}
