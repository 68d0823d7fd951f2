/*
 * Runs Lua scripts against the Soldier class and its companions to check how members are found,
 * values converted, errors worded and objects released. The constructor binds the host types under
 * names in the table Game and defines the globals ann, one and walk, which the scripts then use.
 * Results come back through globals of the state or through the properties of the same Soldier
 * object. Each test case gets a fresh state, but the static Soldier.Count outlives it, so whoever
 * changes it has to bring it back to 7.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Text.Json.Nodes;
using Xunit;

namespace Lua.Tests;

/// <summary>Access of scripts to host classes.</summary>
public sealed class BindingTests : IDisposable
{
    private readonly LuaState state = new(_ => null);

    /// <summary>
    /// Types must be bound before the script runs, since it looks them up in Game at once. The
    /// function one gives a list holding a 7, and walk joins the pairs of a collection in the order
    /// pairs delivers them.
    /// </summary>
    public BindingTests()
    {
        state.Bind("Game.Soldier", typeof(Soldier));
        state.Bind("Game.Kind", typeof(Kind));
        state.Bind("Game.List_int", typeof(List<int>));
        state.Bind("Game.Dictionary_string_int", typeof(Dictionary<string, int>));
        state.BindCallback("Game.Soldier.Found");
        state.DoString("""
            Soldier, Kind = Game.Soldier, Game.Kind
            ann = Soldier.New("Ann", 3)
            function one()
              local list = Game.List_int.New()
              list:Add(7)
              return list
            end
            function walk(collection)
              local seen = ""
              for key, value in pairs(collection) do seen = seen .. key .. "=" .. value .. " " end
              return seen
            end
            """);
    }

    public void Dispose() => state.Dispose();

    /// <summary>
    /// Numbers reach the host as doubles, hence expected values such as 42.0. For failing
    /// expressions the expected value is the error text. Out parameters follow the result, so
    /// Split(7) gives "done", 3, 1. Host lists and arrays count from 0, while JSON arrays become
    /// Lua tables that count from 1. A missing dictionary key gives nil, but an unknown member is
    /// an error.
    /// </summary>
    [Theory]
    [InlineData("ann.Name", "Ann")]
    [InlineData("package.cpath:find('%./')", null)]
    [InlineData("(function(e) return e:MoveNext() and not e:MoveNext() end)(one():GetEnumerator())", true)]
    [InlineData("ann:Add(2, 3.5)", 5.5)]
    [InlineData("Soldier.Double(21)", 42.0)]
    [InlineData("Soldier.New('Bob').Level", 1.0)]
    [InlineData("Soldier.Limit", 99.0)]
    [InlineData("Soldier.Count", 7.0)]
    [InlineData("(function() ann.Count = 8 ann.Count = ann.Count - 1 return Soldier.Count end)()", 7.0)]
    [InlineData("ann.Kind == Kind.Archer", true)]
    [InlineData("Kind.IntToEnum(1)", 1.0)]
    [InlineData("tostring(ann)", "Soldier Ann")]
    [InlineData("ann:Same() == ann", true)]
    [InlineData("Soldier.New('Bob') == Soldier.New('Bob')", false)]
    [InlineData("ann.Place.x + ann.Place.z", 4.0)]
    [InlineData("(function(s) s.m_Speed = s.m_Speed + 1 return s.m_Speed end)(ann.Strength)", 4.0)]
    [InlineData("ann:Rank(5)", "int")]
    [InlineData("ann:Rank(5.5)", "float")]
    [InlineData("ann:Rank('x')", "text")]
    [InlineData("ann:Rank(ann)", "soldier")]
    [InlineData("ann:Rank(5, 6)", "two")]
    [InlineData("ann:Measure({ x = 1, y = 2 })", 2.0)]
    [InlineData("ann:Measure(ann.Place)", 3.0)]
    [InlineData("ann:Sum(1, 2, 3, 4)", 10.0)]
    [InlineData("ann:Greet()", "Hello Ann")]
    [InlineData("ann:Greet('Hi')", "Hi Ann")]
    [InlineData("ann:Enlist():Greet('x')", "Yes, sir!")]
    [InlineData("ann:Enlist().Name", "Rob")]
    [InlineData("Soldier.Greet(ann:Enlist(), 'x')", "Yes, sir!")]
    [InlineData("select(2, ann:Split(7))", 3.0)]
    [InlineData("select(3, ann:Split(7))", 1.0)]
    [InlineData("#{ann:Split(7)}", 3.0)]
    [InlineData("ann:Collect(nil, 4)[0]", 4.0)]
    [InlineData("ann.Friends[0].Name", "Cid")]
    [InlineData("ann.Friends.Count", 1.0)]
    [InlineData("ann.Scores.gold", 5.0)]
    [InlineData("ann.Scores.silver", null)]
    [InlineData("ann.Scores['.geti'](ann.Scores, 'gold')", 5.0)]
    [InlineData("ann.Bytes[1]", 2.0)]
    [InlineData("walk(ann.Scores)", "gold=5 ")]
    [InlineData("walk(ann.Bytes)", "0=1 1=2 ")]
    [InlineData("ann:Longest({ 'a', 'ccc', 'bb' })", "ccc")]
    [InlineData("ann:Longest({ 'a', -2.5 })", "-2.5")]
    [InlineData("ann:Longest({ 'a', {} })", "Soldier.Longest: text expected, got table")]
    [InlineData("ann.Gold + 1", 101.0)]
    [InlineData("ann.Letter.rows[2].id", 7.0)]
    [InlineData("ann:Store({ rows = { 1, 2.5, { name = 'a' } } })", "{\"rows\":[1,2.5,{\"name\":\"a\"}]}")]
    [InlineData("ann.Hidden", "Soldier has no member Hidden")]
    [InlineData("ann:Add('two', 3)", "Soldier.Add: left: number expected, got text")]
    [InlineData("ann.Add(2, 3)", "Soldier.Add: Soldier expected, got number; call methods with ':'")]
    [InlineData("ann:Fail()", "Soldier.Fail: the bow is broken")]
    [InlineData("Game.Soldier.Found('no function')", "Game.Soldier.Found: function expected, got string")]
    [InlineData("Game.Soldier.Found(print, 5)", "Game.Soldier.Found: table expected, got number")]
    public void Scripts_use_members(string expression, object? expected)
    {
        using var run = new Expression(state, expression);
        if (run.Failure is { } exception)
            Assert.Equal($"test:1: {expected}", exception.Message);
        else
            Assert.Equal(expected, run.Value);
    }

    [Fact]
    public void Scripts_write_members()
    {
        state.DoString("""
            ann.Gold = 12
            ann.Name, ann.Level, ann.Kind = "Eve", 7.9, Kind.Knight
            ann.Place = { x = 1, y = 2, z = 3 }
            Soldier.Count = 8
            ann.Scores.silver = 4
            ann.Friends[0] = ann
            ann:Learn("charge")
            local numbers = Game.List_int.New()
            numbers:Add(5)
            ann.Numbers = numbers
            """);
        var ann = (Soldier)state.GetAny("ann")!;
        // Level was set to 7.9 and is an int, so the fraction is cut off.
        Assert.Equal(("Eve", 7, Kind.Knight, new Vector3(1, 2, 3), 8, 4),
            (ann.Name, ann.Level, ann.Kind, ann.Place, Soldier.Count, ann.Scores["silver"]));
        Assert.Equal(12, (int)ann.Gold);
        Assert.Same(ann, ann.Friends[0]);
        Assert.Equal([5], ann.Numbers!);
        Assert.Equal("charge"u8.ToArray(), ann.Learned);
        // Count is static and would otherwise carry the 8 into other test cases that expect 7.
        Soldier.Count = 7;
        Assert.Throws<ScriptException>(() => state.DoString("ann.Title = 'x'"));
        Assert.Throws<ScriptException>(() => state.DoString("ann.Fixed = 5"));
    }

    [Fact]
    public void Write_only_properties_are_supported()
    {
        // The setter of Promotion adds to Level, so 3 + 2 = 5 proves that it was called. Reading
        // must fail both without a getter and with a private one.
        state.DoString("ann.Promotion, ann.Watchword = 2, 'owl' assert(ann.Level == 5)");
        Assert.Throws<ScriptException>(() => state.DoString("return ann.Promotion"));
        Assert.Throws<ScriptException>(() => state.DoString("return ann.Watchword"));
    }

    [Fact]
    public void Host_callbacks_call_script_functions()
    {
        // A plain script function is converted to a delegate when passed to Listen, whereas
        // Soldier.Found(f, t) builds a delegate that passes the table t as first argument, so note
        // receives window as self.
        state.DoString("""
            seen = {}
            function note(soldier, level) seen[#seen + 1] = soldier.Name .. level end
            window = { title = "w" }
            function window.note(self, soldier, level) seen[#seen + 1] = self.title .. level end
            ann.OnFound = Soldier.Found(window.note, window)
            ann:Listen(note)
            ann:Listen(Soldier.Found(window.note, window))
            sorted = ann:Choose(function(a, b) return b - a end)
            kept = ann.OnFound == Soldier.Found(window.note, window)
            """);
        var ann = (Soldier)state.GetAny("ann")!;
        ann.OnFound!(ann, 1);
        ann.Report(2);
        // Removal compares delegates, so converting the same function, or the same function and
        // table, a second time must give an equal delegate. Otherwise Report(3) would still add
        // entries to seen.
        state.DoString("ann:Forget(note) ann:Forget(Soldier.Found(window.note, window)) ann.OnFound = nil");
        ann.Report(3);
        Assert.Null(ann.OnFound);
        using var seen = state.GetTable("seen")!;
        Assert.Equal(["w1", "Ann2", "w2"], seen.ToArray());
        // Choose calls the comparison with (2, 1), and b − a gives −1; swapped arguments would
        // give 1.
        Assert.Equal(-1.0, state.GetAny("sorted"));
        Assert.Equal(true, state.GetAny("kept"));
    }

    [Fact]
    public void Lua_state_survives_ten_thousand_host_exceptions()
    {
        // Host exceptions become Lua errors, first 10,000 times in a loop and then inside a
        // coroutine. The message has no "test:1: " in front, since pcall calls the method directly
        // and not from a line of script.
        state.DoString("""
            failed = 0
            for i = 1, 10000 do
              if not pcall(ann.Fail, ann) then failed = failed + 1 end
            end
            local routine = coroutine.wrap(function() coroutine.yield(select(2, pcall(ann.Fail, ann))) end)
            message = routine()
            """);
        Assert.Equal(10000.0, state.GetAny("failed"));
        Assert.Equal("Soldier.Fail: the bow is broken", state.GetAny("message"));
        state.DoString("assert(ann:Add(1, 2) == 3)");
    }

    [Fact]
    public void Host_objects_are_released_when_scripts_drop_them()
    {
        var kept = Give(state, "kept");
        var forgotten = Give(state, "forgotten");
        state.DoString("forgotten = nil");
        // Lua has to collect first: only when it has let go of the host object can the .NET
        // collector free it.
        state.CollectGarbage();
        state.CollectGarbage();
        GC.Collect();
        Assert.True(kept.IsAlive);
        Assert.False(forgotten.IsAlive);
        state.DoString("assert(kept.Name == 'kept')");

        // Without inlining, the local variable is gone when the method returns, so no leftover
        // reference in the test's own frame keeps the soldier alive. Only the weak reference comes
        // back.
        [MethodImpl(MethodImplOptions.NoInlining)]
        static WeakReference Give(LuaState state, string name)
        {
            var soldier = new Soldier(name);
            state.SetGlobal(name, soldier);
            return new WeakReference(soldier);
        }
    }

    [Fact]
    public void Compiled_code_does_not_keep_host_objects()
    {
        // The closure step captures the soldier and is made anew in each call. Compiled code for
        // the loop that held on to such a closure would keep its soldier alive.
        state.DoString("""
            function march(soldier)
              local function step(i) return soldier ~= nil and i end
              local steps = 0
              for i = 1, 300 do steps = steps + step(i) end
            end
            """);
        // ToArray runs all five marches now; a lazy sequence would create the soldiers only after
        // the collection.
        var soldiers = Enumerable.Range(0, 5).Select(_ => March(state)).ToArray();
        state.CollectGarbage();
        GC.Collect();
        Assert.DoesNotContain(soldiers, soldier => soldier.IsAlive);

        [MethodImpl(MethodImplOptions.NoInlining)]
        static WeakReference March(LuaState state)
        {
            var soldier = new Soldier("Dan");
            using var march = state.GetFunction("march")!;
            march.Invoke<Soldier, object?>(soldier);
            return new WeakReference(soldier);
        }
    }

    [Fact]
    public void Compiled_loops_continue_after_a_garbage_collection()
    {
        var calls = 0;
        // Called from within the running loop, this forces a full collection at every 97th call,
        // about a hundred times in all, and returns its argument unchanged.
        state.SetGlobal("host", new Func<double, double>(value =>
        {
            if (++calls % 97 == 0)
                state.CollectGarbage();
            return value;
        }));
        // Each round adds 2 × i, so the sum is 10000 × 10001 = 100010000; a lost or repeated round
        // would change it.
        state.DoString("""
            local function double(i) return host(i) + i end
            local sum = 0
            for i = 1, 10000 do sum = sum + double(i) end
            assert(sum == 100010000, sum)
            """);
    }

    /// <summary>
    /// Evaluates one expression by assigning it to the global "result" and keeps either its value
    /// or the script error. Both properties are null when the expression gives nil. Exceptions of
    /// other types pass through and fail the test.
    /// </summary>
    private sealed class Expression : IDisposable
    {
        public Expression(LuaState state, string text)
        {
            try
            {
                state.DoString($"result = {text}", "=test");
                Value = state.GetAny("result");
            }
            catch (ScriptException exception)
            {
                Failure = exception;
            }
        }

        public object? Value { get; }

        public ScriptException? Failure { get; }

        /// <summary>
        /// Some values hold on to the state, such as script tables, and are released here; plain
        /// numbers and texts need nothing.
        /// </summary>
        public void Dispose() => (Value as IDisposable)?.Dispose();
    }

    /// <summary>
    /// Archer is 1, which the case Kind.IntToEnum(1) and the default of Soldier.Kind build on.
    /// </summary>
    public enum Kind
    {
        Knight,
        Archer,
    }

    /// <summary>A value that converts to a number.</summary>
    public readonly struct Purse(int coins)
    {
        /// <summary>
        /// Stores the complement, so 100 coins are kept as −101 and only the conversion operators
        /// give the right number. Reading the field directly would show up as a wrong value. A
        /// default purse converts to −1.
        /// </summary>
        private readonly int hidden = ~coins;

        public static implicit operator int(Purse purse) => ~purse.hidden;

        public static implicit operator Purse(int coins) => new(coins);
    }

    /// <summary>Has only numeric fields, but is not a vector.</summary>
    public struct Strength
    {
        public float m_power, m_Speed;
    }

    public delegate void Found(Soldier who, int level);

    /// <summary>
    /// Private and not bound itself, so scripts must treat it as a Soldier, while calls to Greet
    /// still reach this override, even as Soldier.Greet(recruit, word).
    /// </summary>
    private sealed class Recruit() : Soldier("Rob")
    {
        public override string Greet(string word) => "Yes, sir!";
    }

    public class Soldier(string name, int level = 1)
    {
        public const int Limit = 99;

        /// <summary>
        /// Scripts reach this through the class and through an instance alike; both must see the
        /// same value.
        /// </summary>
        public static int Count = 7;

        public readonly int Fixed = 1;

        public Found? OnFound;

        /// <summary>
        /// Being private, the event can be changed only through Listen and Forget and raised only
        /// through Report.
        /// </summary>
        private event Found? Listeners;

        public string Name { get; set; } = name;

        public int Level { get; set; } = level;

        public int Promotion { set => Level += value; }

        public string Watchword { private get; set; } = "";

        public Kind Kind { get; set; } = Kind.Archer;

        public Vector3 Place { get; set; } = new(1, 2, 3);

        /// <summary>
        /// Each read builds a new struct, so a script changes only its own copy and the next read
        /// gives 2 and 3 again.
        /// </summary>
        public Strength Strength => new() { m_power = 2, m_Speed = 3 };

        /// <summary>
        /// Each soldier creates a friend named Cid, and Cid gets an empty list; without that
        /// exception the constructor would call itself without end.
        /// </summary>
        public List<Soldier> Friends { get; } = name == "Cid" ? [] : [new Soldier("Cid")];

        public List<int>? Numbers { get; set; }

        public Dictionary<string, int> Scores { get; } = new() { ["gold"] = 5 };

        public byte[] Bytes { get; } = [1, 2];

        public byte[]? Learned { get; private set; }

        public Purse Gold { get; set; } = 100;

        public JsonNode Letter { get; } = JsonNode.Parse("""{ "rows": [{ "id": 5 }, { "id": 7 }], "none": null }""")!;

        /// <summary>
        /// Reading it from a script must fail with the same words as a name that does not exist.
        /// </summary>
        [HideFromScripts]
        public int Hidden { get; set; }

        public static int Double(int value) => value * 2;

        /// <summary>
        /// The parameter names matter: the error for a text as first argument mentions "left".
        /// </summary>
        public double Add(float left, double right) => left + right;

        public Soldier Same() => this;

        /// <summary>
        /// The overload is chosen by the arguments: 5 takes int and 5.5 float, a string or a
        /// soldier its own version, and a second number the last one.
        /// </summary>
        public string Rank(int value) => "int";

        public string Rank(float value) => "float";

        public string Rank(string value) => "text";

        public string Rank(Soldier value) => "soldier";

        public string Rank(int first, int second) => "two";

        /// <summary>
        /// A plain table is matched by its fields, so { x, y } leads here and gives 2, while a
        /// Vector3 from the host takes the other overload and gives 3.
        /// </summary>
        public int Measure(Vector2 flat) => 2;

        public int Measure(Vector3 deep) => 3;

        public int Sum(params int[] values) => values.Sum();

        public Soldier Enlist() => new Recruit();

        public virtual string Greet(string word = "Hello") => $"{word} {Name}";

        public string Split(int value, out int half, out int rest)
        {
            (half, rest) = (value / 2, value % 2);
            return "done";
        }

        public void Fail() => throw new InvalidOperationException("the bow is broken");

        public void Learn(byte[] skill) => Learned = skill;

        public void Listen(Found listener) => Listeners += listener;

        public void Forget(Found listener) => Listeners -= listener;

        /// <summary>
        /// Does nothing when nobody listens, as after the last listener was removed.
        /// </summary>
        public void Report(int value) => Listeners?.Invoke(this, value);

        /// <summary>
        /// The list is used without a check, so a script that passes nil must have been given a
        /// list to fill. The ref parameter then comes back as the call's result, as the method
        /// itself returns nothing.
        /// </summary>
        public void Collect(ref List<int> found, int value) => found.Add(value);

        /// <summary>
        /// The elements must arrive as text, so the number −2.5 turns into "-2.5" and wins by
        /// length over "a". An empty list gives null.
        /// </summary>
        public string Longest(IReadOnlyList<string> words) => words.MaxBy(w => w.Length)!;

        public string Store(JsonObject letter) => letter.ToJsonString();

        public int Choose(Comparison<int> compare) => compare(2, 1);

        public override string ToString() => $"Soldier {Name}";
    }
}
