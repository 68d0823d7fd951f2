/*
 * Each test writes content with a mistake, or a harmless look-alike, and compares the complete
 * message of the build, so an unexpected further error also fails it. The constructor supplies
 * valid files for new and kept players, which the first test then damages. The other tests connect
 * scripts with the sounds, buildings, challenges and effects that they name.
 */
using Xunit;

/// <summary>Mistakes in content that the game would not report, or only to some players.</summary>
public sealed class SilentMistakeTests : ContentFolder
{
    public SilentMistakeTests()
    {
        // The files are copied from the directory of the test program, so the replacements below
        // depend on the exact text in them.
        foreach (var name in new[] { "newplayer", "keptplayer" })
            Write($"server/{name}.json", File.ReadAllBytes(Path.Combine(AppContext.BaseDirectory, "server", $"{name}.json")));
        Write("package/appinfo.json", """{ "appVersion": "1.2.0", "curLevel": 10 }""");
    }

    /// <summary>
    /// The last value is the text whose line is reported, if that is not the changed line: the
    /// missing "cardsDrawn" is reported at the first "{" of the file.
    /// </summary>
    [Theory]
    [InlineData("\"place\": 3 }", "\"place\": 13 }", "\"place\" must be from 1 to 12, not 13")]
    [InlineData("\"place\": 3 }", "\"place\": 2 }", "another corps already has the place 2")]
    [InlineData("\"coin\": 2000", "\"coin\": \"2000\"", "\"coin\" must be a whole number")]
    [InlineData("\"coin\": 2000", "\"coins\": 2000", "\"coin\" is missing")]
    [InlineData("\"cardsDrawn\"", "\"cardDrawn\"", "\"cardsDrawn\" is missing", "{")]
    [InlineData("\"herosList\": []", "\"herosList\": 1", "\"herosList\" must be a list: [ … ]")]
    [InlineData("\"stage\": 1, \"best\": 0 },", "\"stage\": 1.5, \"best\": 0 },", "\"stage\" must be a whole number")]
    [InlineData("[0, 0, ", "[0, ", "\"places\" must have 12 items")]
    public void Wrong_possessions_of_new_players_are_reported(string text, string by, string error, string? at = null)
    {
        var lines = File.ReadAllLines($"{Sources}/server/newplayer.json");
        // Both lines are looked up before the replacement, because afterwards the text is gone.
        // The indexes start at 0, hence the 1 added in the expected message.
        var place = Array.FindIndex(lines, line => line.Contains(at ?? text));
        var line = Array.FindIndex(lines, line => line.Contains(text));
        lines[line] = lines[line].Replace(text, by);
        Write("server/newplayer.json", string.Join('\n', lines));
        Assert.Equal($"content/server/newplayer.json({place + 1}): {error}", ErrorsOfBuild());
    }

    /// <summary>
    /// A literal is checked if it can become the name itself, also as a branch of "and … or".
    /// Strings that are compared, passed to another function or used as a key are no names of
    /// sounds, and a name joined with ".." is unknown before the game runs. "Click" is accepted for
    /// click.sound, so case does not matter.
    /// </summary>
    [Theory]
    [InlineData("Sound.Play \"clock\"", "clock")]
    [InlineData("Sound.Play(find(a, b) and \"click\" or \"clock\")", "clock")]
    [InlineData("Screens.Notice(Text(\"a\", b(\"c\")), \"clock\")", "clock")]
    [InlineData("Screens.Notice(Text(\"a\", \"b\"), x == \"c\" and \"click\" or \"click\")", null)]
    [InlineData("Sound.Play \"Click\" Sound.Play(\"cl\" .. x) Sound.Play(x or \"cl\" .. y) Sound.Play(x.name) Sound.Play(x[\"a\"])", null)]
    [InlineData("--[==[ unused:\n  Sound.Play \"clock\" ]==] Sound.Play \"click\"", null)]
    public void Missing_sounds_are_reported_unless_scripts_compose_their_names(string code, string? missing)
    {
        Write("sounds/Interface/click.sound", "layer sine 500");
        Write("lua/Main.lua", $"function Main(x)\n  {code}\nend");
        if (missing is null)
            Assert.True(Build());
        else
            Assert.Equal($"content/lua/Main.lua(2): there is no sound \"{missing}\" in \"sounds/Interface\"", ErrorsOfBuild());
    }

    [Fact]
    public void Buildings_need_an_object_in_the_scene_of_the_city()
    {
        // The first name is put together from two strings, so the check has to use the resulting
        // value "keep" to find it in the scene. "forge" is missing there and is reported at its
        // own line.
        Write("lua/City/Buildings.lua", "local rows = { { name = \"kee\" .. \"p\" } }\nrows[2] = { name = \"forge\" }\nreturn rows");
        Write("scenes/City.scene", """
            { "number": 4, "objects": [{ "name": "Town", "children": [{ "name": "Buildings", "children": [{ "name": "keep" }] }] }] }
            """);
        Assert.Equal("content/lua/City/Buildings.lua(2): there is no building \"forge\" in \"scenes/City.scene\"", ErrorsOfBuild());
    }

    [Fact]
    public void Challenges_need_a_script_a_reward_and_a_first_state()
    {
        // The rules know both challenges, but a script exists for "gate" alone, so "maze" is the
        // one to be reported.
        Write("server/rules.json", """{ "challenges": { "gate": {}, "maze": {} } }""");
        Write("lua/Challenges/Gate.lua", "return {}");
        Write("lua/Main.lua", "function Main()\n  Challenges.Open \"gate\"\n  Challenges.Open(\"maze\")\nend");
        Write("lua/City/Buildings.lua", "local function challenge() end\nreturn { { open = challenge 'maze' } }");
        // A function called "challenge" has its meaning in the list of buildings; here it is an
        // ordinary local, and "riddle" must not be reported.
        Write("lua/Puzzles.lua", "local function challenge() end\nreturn { challenge \"riddle\" }");
        const string error = ": the challenge \"maze\" needs lua/Challenges/Maze.lua, an entry in server/newplayer.json";
        // The list is not sorted first, so the order of the errors is part of the test.
        Assert.Equal([$"content/lua/City/Buildings.lua(2){error}", $"content/lua/Main.lua(3){error}"], ErrorsOfBuild().Split('\n'));
    }

    [Fact]
    public void Effects_that_exist_twice_are_reported_at_both_places()
    {
        Write("effects/new.effects", "sign Glow");
        Write("effects/old.effects", "sign Aura\nsign glow");
        Assert.Equal(
            [
                "content/effects/new.effects(1): the effect \"Glow\" is also defined in content/effects/old.effects(2)",
                "content/effects/old.effects(2): the effect \"glow\" is also defined in content/effects/new.effects(1)",
            ],
            ErrorsOfBuild().Split('\n'));
    }
}
