using System.Text.RegularExpressions;
using Xunit;

public sealed class TableCheckTests : ContentFolder
{
    public TableCheckTests()
    {
        var shipped = Path.Combine(AppContext.BaseDirectory, "lua");
        foreach (var file in Directory.GetFiles(shipped, "*", SearchOption.AllDirectories))
        {
            var script = File.ReadAllText(file);
            Write($"lua/{Path.GetRelativePath(shipped, file)}", script);
            foreach (Match figure in Regex.Matches(script, "figure = \"(\\w+)\""))
                Write($"resources/Model/Soldier/{figure.Groups[1]}.template", "{}");
        }
        Write("resources/Animation/effect/Enraged.template", """{ "components": [{ "class": "StateBuffEffect" }] }""");
        // The other effects are not here.
        File.AppendAllText($"{Sources}/lua/Tables/All.lua", "EffectRows = { EffectRows.Enraged, EffectRows.Mistaken }");
        Write("package/appinfo.json", """{ "appVersion": "1.2.0", "curLevel": 10 }""");
    }

    [Fact]
    public void Every_row_that_names_what_does_not_exist_is_told_with_its_place()
    {
        Build();
        Change("lua/Tables/Corps/Wallbearers.lua", "formation = 1", "formation = 999");
        Change("lua/Tables/Corps/StoneCallers.lua", "baseCorpsID = 204", "baseCorpsID = 999");
        Change("lua/Tables/Corps/OldGrove.lua", "leader = 2", "leader = 2, figure = \"oak\"");
        Change("lua/Tables/Weapons.lua", "weapon1 = 3", "weapon1 = 33");
        Change("lua/Tables/Corps/MoonwoodArchers.lua", "\"Arrow\"", "\"Mistaken\"");
        Change("lua/Tables/Corps/SunmanePride.lua", "\"SunMane\"", "\"Enraged\"");
        Change("lua/Tables/Corps/PennonRiders.lua", "scriptName = \"C", "scriptName = \"");
        Change("lua/Tables/Corps/Wallbearers.lua", "\"Attack\"", "\"Atack\"");
        Change("lua/Tables/Corps/BorderMilitia.lua", "count = 24", "count = 30");
        Write("lua/Tables/Corps/Stray.lua", "");
        var faults = ErrorsOfBuild().Split('\n');
        Assert.True(faults.Length == 11, string.Join('\n', faults));
        Assert.Contains(faults, f => f.EndsWith("corps 101: formation 1 has room for 24 beside the leader"));
        Assert.Contains("content/lua/Tables/Corps/Stray.lua(1): \"Tables/All.lua\" does not list this file", faults);
        Assert.Equal(2, faults.Count(f => f.Contains("PennonRiders.lua") && f.Contains("\"scriptName\" names \"")));
        Assert.Contains(faults, f => f.EndsWith("skill 10201000: \"actionName\" names \"Atack\", which does not exist"));
        Assert.Contains(faults, f => f.Contains("MoonwoodArchers.lua(3)") && f.EndsWith("there is no asset \"Animation/effect/Mistaken\""));
        Assert.Contains("content/lua/Tables/Corps/SunmanePride.lua(3): \"Animation/effect/Enraged\" is no gesture", faults);
        Assert.Contains(faults, f => f.EndsWith("weapon combination 2: \"weapon1\" names weapon 33, which does not exist"));
        Assert.Contains(faults, f => f.EndsWith("soldier 2032: there is no asset \"Model/Soldier/oak\""));
        Assert.Contains(faults,
            f => f.StartsWith("content/lua/Tables/Corps/Wallbearers.lua(3): corps 201: \"formation\" names formation 999"));
        Assert.Contains(faults, f => f.StartsWith("content/lua/Tables/Corps/StoneCallers.lua(5): ") && f.Contains("names corps 999"));
    }

    [Fact]
    public void A_corps_that_cannot_be_read_stops_the_build()
    {
        Write("lua/Tables/Corps/Wallbearers.lua", "Corps { id = 5 }");
        Assert.Contains(ErrorsOfBuild().Split('\n'), f => f.StartsWith("content/lua/Tables/Corps/Wallbearers.lua(1): "));
    }

    [Theory]
    [InlineData("Tables/Corps/Wallbearers", "id = 201", "id = 101", "there is a corps 101 already, in Tables/Corps/BorderMilitia:")]
    [InlineData("Tables/Corps/Wallbearers", "count = ", "cuont = ", "nothing reads the field \"cuont\"")]
    [InlineData("Tables/Weapons", "falls = Falls.OnWeakestFriend", "fals = Falls.OnWeakestFriend", "nothing reads the field \"fals\"")]
    [InlineData("Tables/Weapons", "zh_cn = \"凛冬\",", "", "\"Deep Winter\" is missing in the language \"zh_cn\"")]
    [InlineData("Tables/Weapons", "SAttribute.ATK,", "SAttribute.ATTACK,", "there is no Kinds.SAttribute.ATTACK")]
    [InlineData("Campaign/Encounters", "[2] = 250", "[2] = 260", "there is no corps 260")]
    [InlineData("World/Monsters", "{ 309, 308, 207, 505 }", "{ 309, 308, 270, 505 }", "there is no corps 270")]
    [InlineData("Screens/Home", "local Home = {", "X = { waves = { {}, { [3] = 140 } } } local Home = {", "no corps 140")]
    [InlineData("Screens/Home", "local Home = {", "X = { own = { 140 } } local Home = {", "no corps 140")]
    [InlineData("Screens/Home", "local Home = {", "local FIGHT = Battle { field = 'ruins' } local Home = {", "a battle needs an enemy")]
    [InlineData("Campaign/Encounters", "OWN, time = 10", "OWN, tiem = 10", "an army has no \"tiem\"")]
    [InlineData("Campaign/Encounters", "weapons = { 5 }", "weapons = 5", "braces are missing around 5")]
    [InlineData("Campaign/Encounters", "field = \"embers\", seconds = 240", "field = \"ember\", seconds = 240", "there is no field ember")]
    [InlineData("Challenges/Tower", "goal = \"goal.toll\"", "gaol = \"goal.toll\"", "a battle has no \"gaol\"")]
    [InlineData("Challenges/Tower", "Goal.LoseAll", "Goal.LooseAll", "there is no Battle.Goal.LooseAll")]
    [InlineData("Challenges/Boss", "keepers = 307", "keepers = 370", "there is no corps 370")]
    [InlineData("Tables/Corps/Wallbearers", "name = {", "name = }", "unexpected symbol")]
    [InlineData("Tables/Corps/Wallbearers", "Harm(", "Harmm(", "attempt to call global 'Harmm'")]
    [InlineData("Battle", "Text \"battle.failed\"", "Text \"batle.failed\"", "there is no text \"batle.failed\"")]
    [InlineData("Text/screens_en", "return {", "return { [\"new.word\"] = \"\",", "the text \"new.word\" is missing in the language")]
    public void A_slip_of_the_pen_is_told_with_its_line(string script, string text, string by, string fault)
    {
        var line = File.ReadLines($"{Sources}/lua/{script}.lua").TakeWhile(line => !line.Contains(text)).Count() + 1;
        Change($"lua/{script}.lua", text, by);
        var told = Assert.Single(ErrorsOfBuild().Split('\n'), f => f.Contains(fault));
        // A whole corps is at fault where it begins, a line above its id.
        Assert.StartsWith($"content/lua/{script}.lua({(text.StartsWith("id") ? line - 1 : line)}): ", told);
    }

    [Theory]
    [InlineData("Corps/Wallbearers", "Rising(100, 4)", "100", "no number {1}")]
    [InlineData("Corps/Wallbearers", "Rising(100, 4)", "Rising(100, 1)", "\"Javelin\" shows a level")]
    [InlineData("Corps/Wallbearers", "cd = 20000", "isSteady = true, cd = 20000", "\"Javelin\" keeps its first level")]
    [InlineData("Corps/Wallbearers", "cd = 20000", "cd = Rising(20000, 500)", "no level can raise \"cd\"")]
    [InlineData("Weapons", "strike {1}% harder", "strike harder", "\"Rally\" shows a level")]
    public void A_level_that_would_give_the_player_nothing_stops_the_build(string script, string text, string by, string fault)
    {
        Change($"lua/Tables/{script}.lua", text, by);
        Assert.Contains(ErrorsOfBuild().Split('\n'), f => f.StartsWith($"content/lua/Tables/{script}.lua(") && f.Contains(fault));
    }

    private void Change(string path, string text, string by) =>
        Write(path, File.ReadAllText($"{Sources}/{path}").Replace(text, by));
}
