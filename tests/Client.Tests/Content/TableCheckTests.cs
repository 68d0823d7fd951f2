/*
 * Checks which mistakes in the Lua tables the content build reports, and at which line. The
 * constructor copies the shipped scripts into a source folder and adds templates for the assets
 * they name. A test then spoils that copy through Misspell, Change or Write, and compares the
 * lines of ErrorsOfBuild with a start such as "content/lua/Tables/Weapons.lua(7): " and a message.
 * Misspell edits one line and returns the expected start of its error, while Change edits the
 * whole file and leaves the line to its caller. xUnit makes a new object for each case, so the
 * constructor prepares the scripts again before it.
 */
using System.Text.RegularExpressions;
using Xunit;

public sealed class TableCheckTests : ContentFolder
{
    /// <summary>
    /// Templates are derived from the scripts before a test spoils them. A name that only a test
    /// brings in, such as the figure "elm", therefore has no template and is reported as an asset
    /// that does not exist.
    /// </summary>
    public TableCheckTests()
    {
        var shipped = Path.Combine(AppContext.BaseDirectory, "lua");
        foreach (var file in Directory.GetFiles(shipped, "*", SearchOption.AllDirectories))
        {
            var script = File.ReadAllText(file);
            // Keeps the path below the shipped folder, so that "Tables/Weapons.lua" becomes
            // "lua/Tables/Weapons.lua" under Sources, where Misspell and Change read it again.
            Write($"lua/{Path.GetRelativePath(shipped, file)}", script);
            // The pattern sees the name of a figure but not who wears it, so the name gets a
            // template in all three folders: "footman" gives Soldier/footman, Leader/footman and
            // Scenery/footman.
            foreach (Match figure in Regex.Matches(script, "figure = \"(\\w+)\""))
                foreach (var folder in new[] { "Soldier", "Leader", "Scenery" })
                    Write($"resources/Model/{folder}/{figure.Groups[1]}.template", "{}");
            // Group 1 is the whole quoted path and group 2 only its first folder. The closing
            // quote belongs to the pattern, so a path with other characters than letters, digits,
            // underscores and slashes gets no template.
            foreach (Match asset in Regex.Matches(script, "\"((Animation|BehaviorTreeAssets|Model)/[\\w/]+)\""))
                Write($"resources/{asset.Groups[1]}.template", "{}");
        }
        // Comes after the loop, which would replace this template by "{}" if a script quoted its
        // path. The component makes Enraged an effect that exists but is no "gesture", as one
        // mistake below needs. Mistaken stays in EffectRows too but gets no template, so that its
        // use is reported as a missing asset.
        Write("resources/Animation/effect/Enraged.template", """{ "components": [{ "class": "StateBuffEffect" }] }""");
        // This folder has no other effects, no sounds and no battlefields.
        File.AppendAllText($"{Sources}/lua/Tables/All.lua", """
            EffectRows = { EffectRows.Enraged, EffectRows.Mistaken }
            CheckFields = nil
            for _, units in ipairs { SkillsConfigExt, SkillsConfig } do
              for _, unit in ipairs(units) do unit.soundStr = nil end
            end
            """);
        Write("package/appinfo.json", """{ "appVersion": "1.2.0", "curLevel": 10 }""");
    }

    /// <summary>
    /// Spoils fifteen scripts at once and adds a sixteenth file that is not listed, then expects
    /// exactly sixteen errors. A check that stopped at the first mistake, or reported one twice,
    /// would fail here.
    /// </summary>
    [Fact]
    public void All_mistakes_are_reported_together_each_once_and_with_its_line()
    {
        // Has to run before the array below, whose elements change the scripts while they are
        // evaluated. This build still sees them unspoiled.
        Build();
        // Each element spoils a different script, so no edit disturbs the line of another.
        // Replacements must not cause a second error: "speed" becomes a text while its old number
        // moves to "guardDis", and a required field is renamed to one that raises no error about
        // an unknown name, such as "patchId" for "count". Where the error belongs to another line
        // than the edit, "at" names it: a corps without "count" is reported at "Corps {".
        string[] expected =
        [
            Misspell("Corps/BorderMilitia", "count = 24", "count = 30") + "formation 1 has room for only 24 soldiers besides the leader",
            Misspell("Corps/StoneCallers", "baseCorpsID = 204", "baseCorpsID = 999")
                + "\"summonedObjects.baseCorpsID\" refers to corps 999, which does not exist",
            Misspell("Corps/OldGrove", "leader = 2", "leader = 2, figure = \"elm\"") + "there is no asset \"Model/Soldier/elm\"",
            Misspell("Corps/MoonwoodArchers", "\"Arrow\"", "\"Mistaken\"") + "there is no asset \"Animation/effect/Mistaken\"",
            Misspell("Corps/SunmanePride", "\"SunMane\"", "\"Enraged\"") + "the effect \"Animation/effect/Enraged\" must be a \"gesture\"",
            Misspell("Corps/PennonRiders", "\"CUnicorn\"", "\"Unicorn\"") + "\"scriptName\" refers to \"Unicorn\", which does not exist",
            Misspell("Corps/PowderCompany", "scriptName = \"CHackbuteer\", ", "", at: "Shot(\"")
                + "soldiers of the kind \"CFootman\" cannot shoot \"Shot\"; give them a \"scriptName\" that can, such as \"CHackbuteer\""
                + " or \"CFireMage\"",
            Misspell("Corps/KilnOgres", "\"Attack\"", "\"Atack\"") + "\"actionName\" refers to \"Atack\", which does not exist",
            Misspell("Corps/Wallbearers", "formation = 1", "formation = 999")
                + "\"formation\" refers to formation 999, which does not exist",
            Misspell("Weapons", "weapon1 = 3", "weapon1 = 33") + "\"weapon1\" refers to weapon 33, which does not exist",
            // Table types with a fixed set of fields: unknown names and wrong types are errors.
            Misspell("Corps/CellarBrothers", "hp = 5800", "health = 5800") + "a soldier has no \"health\": see content/README.md",
            Misspell("Corps/HarvestWidows", "speed = ", "speed = \"fast\", guardDis = ") + "\"speed\" must be a number, not \"fast\"",
            Misspell("Corps/FanDancers", "Corps {", "Corps { cuont = 3,") + "a corps has no \"cuont\": see content/README.md",
            // Missing fields that the game would notice only when the corps is used.
            Misspell("Corps/Rattlebones", "count = ", "patchId = ", at: "Corps {") + "a corps needs \"count\"",
            Misspell("Corps/TombWardens", " cd = ", " cost = ", at: "Mirror of the Sun") + "a skill needs \"cd\"",
        ];
        Write("lua/Tables/Corps/Stray.lua", "");
        // Both sides are sorted, so the order of the reports is free, but their number and full
        // texts are not.
        Assert.Equal(
            expected.Append("content/lua/Tables/Corps/Stray.lua(1): \"Tables/All.lua\" does not list this file").Order(),
            ErrorsOfBuild().Split('\n').Order());
    }

    /// <summary>
    /// Replaces a whole corps by one that has nothing but an id.
    /// </summary>
    [Fact]
    public void Unreadable_corps_stop_the_build()
    {
        Write("lua/Tables/Corps/Wallbearers.lua", "Corps { id = 5 }");
        // Other errors may come along, for example from scripts that refer to the lost corps, so
        // one line with the right start is enough. The message itself is left open.
        Assert.Contains(ErrorsOfBuild().Split('\n'), f => f.StartsWith("content/lua/Tables/Corps/Wallbearers.lua(1): "));
    }

    /// <summary>
    /// Each row names a script below "lua" without its extension, the text to replace, the
    /// replacement and a part of the expected message. Replacements contain no line breaks, and
    /// additions such as "X = { own = { 140 } }" stand in front of "local Home = {" on the same
    /// line, so the line found beforehand remains right. A misspelled required field, such as
    /// "cuont" for "count", must give the error about the unknown name alone, without another about
    /// the field that is now absent.
    /// </summary>
    [Theory]
    [InlineData("Tables/Corps/Wallbearers", "id = 201", "id = 101", "Tables/Corps/BorderMilitia:3 already defines the corps 101")]
    [InlineData("Tables/Weapons", "id = 2,", "id = 1,", "already defines the weapon 1")]
    [InlineData("Tables/Corps/Wallbearers", "Army_Defensive", "Army_Shoot", "a corps of this type needs an id from 401 to 499, not 201")]
    [InlineData("Tables/Corps/Wallbearers", "hp = 1700", "hp = Rising(1700, 10)", "\"hp\" cannot be Rising")]
    [InlineData("Tables/Corps/Wallbearers", "hp = 1700", "hp = ARMOURED", "there is no \"ARMOURED\"")]
    [InlineData("Campaign/Encounters", "Encounters.grove =", "Encounters.scouts =", "already defines \"Encounters.scouts\"")]
    [InlineData("Campaign/Encounters", "line(402, \"A little", "line(405, \"A little", "corps 405 talks but is not in this battle")]
    [InlineData("Tables/Corps/Wallbearers", "\"spearman\"", "\"Spearman\"", "\"Spearman\" must be written \"spearman\", like its file")]
    [InlineData("Tables/Corps/BorderMilitia", "Harm(100)", "Harm()", "Harm got a wrong argument: \"percent\" is missing")]
    [InlineData("Tables/Corps/BorderMilitia", "Strike { Harm(Rising(180, 6)), Stun(1.5, 0.3) }", "MoreAttack(5)", "this is a result")]
    [InlineData(
        "Tables/Corps/Wallbearers", "Shield(Rising(400, 30), 8)", "Stacking(2, Shield(Rising(400, 30), 8))", "shields cannot be Stacking")]
    [InlineData("Tables/Corps/BorderMilitia", "count = 24", "count = 24, count = 12", "this table already has \"count\"")]
    [InlineData("Tables/Formations", "\"11211\"", "\"1121x\"", "all lines of a formation")]
    [InlineData("Tables/SoulHearts", "zh_cn = \"攻击提高{1}%。\",", "", "is missing in the language \"zh_cn\"")]
    [InlineData("Tables/SkillVisuals", "burst = \"Steel\"", "brust = \"Steel\"", "a look has no \"brust\"")]
    [InlineData("Tables/Traps", "pause = 4", "pause = \"4\"", "\"pause\" must be a number, not \"4\"")]
    [InlineData("Campaign/Encounters", "[2] = 302, [3] = 302, strength = 0.6", "strength = 0.6", "an army needs a corps")]
    [InlineData("Tables/Corps/Wallbearers", " count = ", " cuont = ", "a corps has no \"cuont\"")]
    [InlineData("Tables/Weapons", "autoTarget = AutoTarget.Weak", "autTarget = AutoTarget.Weak", "a skill has no \"autTarget\"")]
    [InlineData("Tables/Weapons", "zh_cn = \"凛冬\",", "", "\"Deep Winter\" is missing in the language \"zh_cn\"")]
    [InlineData("Tables/Weapons", "weapon1 = 3, weapon2 = 6", "weapon1 = 3, weapon2 = 3", "two different weapons, not 3 twice")]
    [InlineData("Tables/Weapons", "SAttribute.ATK,", "SAttribute.ATTACK,", "there is no Kinds.SAttribute.ATTACK")]
    [InlineData("Campaign/Encounters", "[2] = 250", "[2] = 260", "there is no corps 260")]
    [InlineData("World/Monsters", "{ 309, 308, 207, 505 }", "{ 309, 308, 270, 505 }", "there is no corps 270")]
    [InlineData("Screens/Home", "local Home = {", "X = { waves = { {}, { [3] = 140 } } } local Home = {", "no corps 140")]
    [InlineData("Screens/Home", "local Home = {", "if Hoem then end local Home = {", "there is no \"Hoem\"")]
    [InlineData("Screens/Home", "local Home = {", "X = { own = { 140 } } local Home = {", "no corps 140")]
    [InlineData("Screens/Home", "local Home = {", "local FIGHT = Battle { field = 'ruins' } local Home = {", "a battle needs an enemy")]
    [InlineData("Campaign/Encounters", "OWN, time = 10", "OWN, tiem = 10", "an army has no \"tiem\"")]
    [InlineData("Campaign/Encounters", "weapons = { 5 }", "weapons = 5", "braces are missing around 5")]
    [InlineData("Campaign/Encounters", "\"embers\", seconds = 240", "\"ember\", seconds = 240", "there is no field \"ember\"")]
    [InlineData("Challenges/Tower", "goal = \"goal.toll\"", "gaol = \"goal.toll\"", "a battle has no \"gaol\"")]
    [InlineData("Challenges/Tower", "Goal.LoseAll", "Goal.LooseAll", "there is no Battle.Goal.LooseAll")]
    [InlineData("Challenges/Boss", "keepers = 307", "keepers = 370", "there is no corps 370")]
    [InlineData("Tables/Corps/Wallbearers", "name = {", "name = }", "unexpected symbol")]
    [InlineData("Tables/Corps/Wallbearers", "Harm(", "Harmm(", "there is no \"Harmm\"")]
    [InlineData("Battle", "Text \"battle.failed\"", "Text \"batle.failed\"", "there is no text \"batle.failed\"")]
    [InlineData("BattleScreens", "Text.Count(\"battle.soldiers\"", "Text.Count(\"battle.failed\"", "needs its singular")]
    [InlineData("Text/screens_en", "return {", "return { [\"new.word\"] = \"\",", "the text \"new.word\" is missing in the language")]
    public void Typos_are_reported_with_their_line(string script, string text, string by, string error)
    {
        var line = File.ReadLines($"{Sources}/lua/{script}.lua").TakeWhile(line => !line.Contains(text)).Count() + 1;
        Change($"lua/{script}.lua", text, by);
        // Demands one error in total, so a typo must not set off further ones elsewhere.
        var reported = Assert.Single(ErrorsOfBuild().Split('\n'));
        Assert.Contains(error, reported);
        Assert.StartsWith($"content/lua/{script}.lua({line}): ", reported);
    }

    /// <summary>
    /// The bow is there only as "bow.png", while the others are SVG files. An image with the right
    /// name but another extension must not count as the icon.
    /// </summary>
    [Fact]
    public void Weapons_need_an_icon_among_the_images_of_the_interface()
    {
        foreach (var image in new[] { "sword.svg", "bow.png", "orb.svg", "horn.svg", "shield.svg", "fire.svg" })
            Write($"ui/Common/icons/{image}", "");
        var line = File.ReadLines($"{Sources}/lua/Tables/Weapons.lua").TakeWhile(line => !line.Contains("icon = \"bow\"")).Count() + 1;
        // Only errors about images are counted here. Exactly one may remain, which also shows that
        // the five SVG icons were found.
        Assert.Equal(
            $"content/lua/Tables/Weapons.lua({line}): there is no image \"ui/Common/icons/bow.svg\"",
            Assert.Single(ErrorsOfBuild().Split('\n'), error => error.Contains("there is no image")));
    }

    /// <summary>
    /// Puts the same chain of a strike and its follow-up into three places where it is reported:
    /// inside another follow-up, inside a totem and inside OnDeath. The first skill holds nested
    /// uses that must pass without an error.
    /// </summary>
    [Fact]
    public void Follow_ups_that_the_host_ignores_are_reported_at_their_line()
    {
        const string own = "Bless { Heal(5) }", inner = "Followed(Strike { Stun(1) }, On.Kill,\n Bless { Heal(5) })";
        const string link = "Strike({ Stun(1) }, { trajectory = Kinds.Trajectory.Link, followUps = { Bless { Heal(5) } } })";
        // With two dollar signs, only double braces insert C# values, while single ones stay Lua
        // tables and "{1}" stays a placeholder. The helper "skill" adds Harm(Rising(9, 1)) because
        // a text with "{1}" needs a number that is Rising, and would otherwise cause an error of
        // its own.
        Write("lua/Tables/Corps/Wisp.lua", $$"""
            local function skill(unit)
              local text = { en = "{1}", zh_cn = "{1}" }
              return { name = text, des = text, cd = 1, radius = 1, effects = { Strike { Harm(Rising(9, 1)) }, unit } }
            end
            Corps {
              id = 551, type = 5, race = 1, formation = 1, count = 1, name = { en = "A", zh_cn = "A" }, des = { en = "A", zh_cn = "A" },
              soldier = { figure = "footman" }, leader = {}, attack = With({ actionName = "Attack" }, skill({{own}})),
              skills = {
                skill(Followed(Followed({{own}}, On.Harm, {{link}}), On.Kill, {{own}})),
                skill(Followed({{own}}, On.Harm,
                  {{inner}})),
                skill(Totem(5, 1,
                  {{inner}})),
              },
              passives = { { name = { en = "A", zh_cn = "A" }, des = { en = "{1}", zh_cn = "{1}" }, results = { MoreAttack(Rising(9, 1)),
                OnDeath({{inner}}) } } },
            }
            """);
        const string file = "content/lua/Tables/Corps/Wisp.lua", never = "this follow-up would never happen";
        Assert.Collection(ErrorsOfBuild().Split('\n').Order(),
            error => Assert.StartsWith($"{file}(11): {never}", error),
            error => Assert.StartsWith($"{file}(14): {never}", error),
            error => Assert.StartsWith($"{file}(18): {never}: only the", error));
    }

    /// <summary>
    /// The script puts the same Lua tables into several effects, skills and corps. The build must
    /// treat every use as a unit of its own, although the tables are identical.
    /// </summary>
    [Fact]
    public void Definitions_can_use_a_table_several_times()
    {
        // The loop adds five follow-ups to the first, so "followed" has six for the same event.
        // Both corps then use the same skill twice and the same passive twice. The last part goes
        // through the units of both lists and fails if a "uid" occurs again, which would happen if
        // a shared table were numbered only once.
        Write("lua/Tables/Corps/Wisp.lua", """
            local text, fire = { en = "{1}", zh_cn = "{1}" }, { look = "Fire" }
            local harm, stun = Harm(Rising(120, 6)), Strike { Stun(1) }
            local strike, blast = Strike({ harm, Poisonous(3, Bleed(4, 3)) }, fire), Blast(2, { harm }, fire)
            local followed = Followed(strike, On.Harm, Erupting(stun))
            for i = 2, 6 do followed = Followed(followed, On.Harm, stun) end
            local skill = {
              name = text, des = text, cd = 9000, radius = 1.5,
              effects = {
                strike, blast, followed, Totem(5, 1, Totem(5, 1, blast)), Erupting(blast), OnArrival(Erupting(stun)), OnArrival(stun),
              },
            }
            local passive = { name = text, des = text, results = { MoreAttack(Rising(5, 1)), OnKills(2, stun) } }
            local soldier = { figure = "footman" }
            local attack = { name = text, des = text, radius = 1, actionName = "Attack", effects = { strike } }
            for _, id in ipairs { 551, 554 } do
              Corps {
                id = id, type = 5, race = 1, formation = 1, count = 24, name = text, des = text,
                soldier = soldier, leader = soldier, attack = attack, skills = { skill, skill }, passives = { passive, passive },
              }
            end
            local known = {}
            for _, units in ipairs { SkillsConfigExt, SkillsConfig } do
              for _, unit in ipairs(units) do
                assert(not known[unit.uid], "two effect units have the same id")
                known[unit.uid] = true
              end
            end
            """);
        // A failed Lua assert has to show up here as well, since the script has no other way to
        // tell the test.
        Assert.True(Build());
    }

    /// <summary>
    /// A level must change something and the text must show it. The rows take away the growth, make
    /// it too small with Rising(100, 1), fix the skill at its first level, let a field grow that
    /// cannot, or remove "{1}" from the description.
    /// </summary>
    [Theory]
    [InlineData("Corps/Wallbearers", "Rising(100, 4)", "100", "no number that is Rising belongs to {1}")]
    [InlineData("Corps/Wallbearers", "Rising(100, 4)", "Rising(100, 1)", "\"Javelin\" shows its level")]
    [InlineData("Corps/Wallbearers", "cd = 20000", "isSteady = true, cd = 20000", "\"Javelin\" always stays at its first level")]
    [InlineData("Corps/Wallbearers", "cd = 20000", "cd = Rising(20000, 500)", "\"cd\" cannot be Rising")]
    [InlineData("Weapons", "strike {1}% harder", "strike harder", "\"Rally\" shows its level")]
    public void Levels_without_any_effect_stop_the_build(string script, string text, string by, string error)
    {
        Change($"lua/Tables/{script}.lua", text, by);
        // One matching error is enough, since Change may hit several places of the script. The
        // line is left open: the start ends at the bracket.
        Assert.Contains(ErrorsOfBuild().Split('\n'), f => f.StartsWith($"content/lua/Tables/{script}.lua(") && f.Contains(error));
    }

    /// <summary>
    /// Replaces a text in the first line that contains it. Returns the expected beginning of the error, which names that line, or the one
    /// that contains <paramref name="at"/>.
    /// </summary>
    private string Misspell(string table, string text, string by, string? at = null)
    {
        var path = $"lua/Tables/{table}.lua";
        var lines = File.ReadAllLines($"{Sources}/{path}");
        // Searched before the replacement, because without "at" the text itself marks the line.
        // FindIndex counts from 0 and errors from 1, so index 6 gives "(7)".
        var slot = Array.FindIndex(lines, line => line.Contains(at ?? text)) + 1;
        var changed = Array.FindIndex(lines, line => line.Contains(text));
        // Replaces every occurrence in this line but leaves later lines alone. If no line has the
        // text, the index is -1 and the access throws, so an outdated text cannot go unnoticed.
        lines[changed] = lines[changed].Replace(text, by);
        Write(path, string.Join('\n', lines));
        return $"content/{path}({slot}): ";
    }

    /// <summary>
    /// Unlike Misspell, this replaces the text everywhere in the file, and changes nothing if the
    /// text does not occur.
    /// </summary>
    private void Change(string path, string text, string by) =>
        Write(path, File.ReadAllText($"{Sources}/{path}").Replace(text, by));
}
