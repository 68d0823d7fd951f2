/*
 * Builds Lua scripts and expects either a list of errors with file and line or, for unusual but
 * valid code, success. The constructor writes the package information, a city and the script
 * Sound.lua, whose names the other scripts use correctly or misspell. The later tests cover an
 * update built together with its package, main code that never ends, and scripts that require each
 * other.
 */
using ContentBuilder;
using Xunit;

/// <summary>Names in scripts that would be nil in the game, and main code that never ends.</summary>
public sealed class ScriptNameTests : ContentFolder
{
    /// <summary>
    /// Follows the name in the messages about undefined names, so the tests can compare whole
    /// lines.
    /// </summary>
    private const string Hint = "; if it only exists in play, give it a default value";

    public ScriptNameTests()
    {
        Write("package/appinfo.json", """{ "appVersion": "1.2.0", "curLevel": 10 }""");
        Write("scenes/City.scene", """{ "number": 4, "objects": [] }""");
        // Defines the global Sound with Volume and Play. Fade is local: using it here is correct,
        // but using it in another script must be reported.
        Write("lua/Sound.lua", """
            Sound = { Volume = 1 }
            function Sound.Play(name) return name end
            local function Fade() end
            if Fade then Fade() end
            return Fade
            """);
    }

    [Fact]
    public void Undefined_names_are_reported_together_with_their_lines()
    {
        // Calls f with 300 different strings, which all become constants of the function Main.
        var constants = string.Concat(Enumerable.Range(0, 300).Select(number => $"f \"word{number}\" "));
        (string Code, string Name)[] lines =
        [
            ("Sond.Play(1)", "Sond"), ("Sound.Paly(1)", "Paly"), ("Fade()", "Fade"), ("veiw:Child(1)", "veiw"), ("view:Chidl(1)", "Chidl"),
            ("local size = Sound.Volume * Sound[\"Volum\"]", "Volum"), ("local values = { key = Engine.Ease.Linaer }", "Linaer"),
            ("view.Clicked = function() return Engine.Preferences.GetIntt(1) end", "GetIntt"),
            ("if not Sound.Muted then return end", "Muted"),
            // With so many constants, names are no longer part of the instructions that read them.
            ($"{constants} f(Sound.Vloume, Sound:Plya())", "Vloume"),
        ];
        // The "do … end" around each piece of code keeps its locals to itself and allows a
        // "return" in the middle of the function.
        Write("lua/Main.lua", $"function Main(view, f)\n{string.Join('\n', lines.Select(line => $"  do {line.Code} end"))}\nend");
        var expected = lines.Select((line, i) => $"content/lua/Main.lua({i + 2}): there is no \"{line.Name}\"{Hint}")
            .Append($"content/lua/Main.lua({lines.Length + 1}): there is no \"Plya\"{Hint}");
        // Both sides are sorted, so the order of the errors is free, but an additional or missing
        // one fails the test.
        Assert.Equal(expected.Order(), ErrorsOfBuild().Split('\n').Order());
    }

    [Fact]
    public void Names_can_be_defined_in_unusual_ways()
    {
        // Keys of JSON files count as defined names; the script reads both of these from its
        // message.
        Write("resources/config/Shop.json", """{ "Greeting": "Hello", "Best-Before": "Sunday" }""");
        // Names come into being here through loops, concatenation ("Get" .. name), a key held in a
        // local, _G and the table given to setfenv. The names in the comment and in the long
        // string are no code and must be ignored. The loop up to 10000 is long but ends, and it
        // leaves State as a deep chain of nested tables that the check has to cope with.
        Write("lua/Main.lua", """
            -- Engine.Nothing [[
            local Sides, Text = {}, "Engine.Nothing" .. [==[ Sound.Nothing ]] ]==]
            for _, name in ipairs { "Left", "Right" } do Sides[name] = { Text = Text } end
            for name in ("Early Late"):gmatch "%a+" do Sides["Get" .. name] = function() return name end end
            State = State or { Ready = false }
            for i = 1, 10000 do State = { Ready = State } end
            local bit = bit32 or require "bit"
            if Editor and Editor.isOpen then State = Editor end
            if jit then jit.flush() end
            function Main(Upper, message)
              if Left then return end
              local Key = "Cache"
              message[Key] = message[Key] or message.Cache
              Left = Upper or Sides.Left.Text .. message.lowerCase
              _G.Late, Sides.First = Sides.Right, State.Ready
              Sound.Play(Late or Sides.First or Engine.Ease.IntToEnum(1))
              Sound.Play(require "lpeg".Ct(Sides.GetEarly()), message.Greeting, message["Best-Before"], _ENV or getfenv())
              return setfenv(function() return Hidden, Cmt end, { Hidden = Upper })
            end
            """);
        Assert.True(Build());
    }

    [Fact]
    public void Errors_in_the_package_and_in_its_update_are_reported_at_once()
    {
        Write("lua/Main.lua", "function Main() Sound.Paly() end");
        // Sound is defined in the package and not in the update, so scripts of the update must see
        // the names of the package; "Stpo" alone is wrong.
        Write("update/lua/News.lua", "function News() Sound.Stpo() end");
        Write("update/package/appinfo.json", """{ "appVersion": "1.2.0" }""");
        // Build() covers the package alone, hence the direct call.
        var errors = Assert.Throws<InvalidContentException>(() => ContentBuild.RunWithUpdate(Sources, Output)).Message;
        Assert.Equal(
            [$"content/lua/Main.lua(1): there is no \"Paly\"{Hint}", $"update/lua/News.lua(1): there is no \"Stpo\"{Hint}"],
            errors.Split('\n').Order());
    }

    [Theory]
    [InlineData("local i = 0\nwhile true do i = i + 1 end", 2)]
    [InlineData("local list = {}\nwhile true do pcall(function() for i = 1, 50 do list[i] = i end end) end", 2)]
    [InlineData("local function count(i)\n  repeat i = i + 1 until i < 0\nend\ncount(1)", 4)]
    [InlineData("local function count(i) return 1 + count(i) end\ncount(1)", 2)]
    [InlineData("local list = setmetatable({}, { __index = function(list, i) return list[i + 1] end })\n\nlocal last = list[1]", 3)]
    public void Endless_loops_outside_functions_are_reported(string script, int line)
    {
        Write("lua/Main.lua", script);
        Assert.StartsWith($"content/lua/Main.lua({line}): this code never ends", ErrorsOfBuild());
    }

    [Fact]
    public void Scripts_that_require_each_other_are_reported()
    {
        Write("lua/Main.lua", "\nrequire \"News\"");
        Write("lua/News.lua", "require \"Main\"");
        // Both scripts are part of the circle, but it must be reported once.
        Assert.Contains(" requires itself", Assert.Single(ErrorsOfBuild().Split('\n')));
    }
}
