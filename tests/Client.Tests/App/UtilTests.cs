/*
 * Checks helpers used by scripts and game code: conversion of loosely typed values, time
 * differences, reading Lua tables, replacing components and stopping endless loops. Most are
 * static calls without shared state; the component and loop tests also look at the host object and
 * the log.
 */
using Engine;
using GameHost;
using Lua;
using Xunit;

public sealed class UtilTests : HeadlessGame
{
    [Fact]
    public void Values_are_converted_as_scripts_expect()
    {
        // Halves are rounded to the even neighbour, so 2.5 gives 2 and 3.5 gives 4; null counts as
        // 0.
        Assert.Equal([2, 4, 42, 1, 0], new object?[] { 2.5, 3.5, "42", true, null }.Select(Util.Int));
        Assert.Throws<OverflowException>(() => Util.Int(3e9));
        Assert.Throws<FormatException>(() => Util.Int("4.2"));
        Assert.Equal(1f, Util.Float(1.005f));
        // The id is the part after the last underscore, or the whole text if there is none.
        Assert.Equal(["345", "345"], new[] { "role_12_345", "345" }.Select(Util.Uid));
        Assert.Equal("900150983cd24fb0d6963f7d28e17f72", Util.md5("abc"));
        Assert.StartsWith("md5file() fail, error:", Assert.Throws<IOException>(() => Util.md5file("/no/such/file")).Message);
    }

    [Fact]
    public void DateDiff_formats_the_difference_and_stores_the_new_lap()
    {
        var start = new DateTime(2024, 2, 28, 22, 0, 0);
        var end = start.Add(new TimeSpan(1, 2, 3, 4, 5));
        var lap = end;
        Assert.Equal("1天2小时3分钟4秒5毫秒", Util.DateDiff(start, ref lap));
        Assert.Equal(start, lap);
        // The first call left lap at start, so this one measures the other way; the text is the
        // same because the sign is dropped.
        Assert.Equal("1天2小时3分钟4秒5毫秒", Util.DateDiff(end, ref lap));
    }

    [Fact]
    public void GetLuaTableValue_parses_entries_from_their_text()
    {
        using var lua = new LuaState(_ => null);
        lua.DoString("record = { id = '12', level = 5, weight = 5.5, list = { 10, 'x' }, flag = true }");
        var record = lua.GetTable("record")!;
        // Text and numbers are both parsed, and a missing key gives the default of the type asked
        // for.
        Assert.Equal((12, 5, 0), (Read<int>("id"), Read<int>("level"), Read<int>("missing")));
        Assert.Equal((5.5f, "5", null), (Read<float>("weight"), Read<string>("level"), Read<string>("missing")));
        Assert.Equal([10.0, "x"], Read<object[]>("list")!);
        // The text "5.5" is not a whole number, so it is rejected rather than rounded.
        Assert.Throws<FormatException>(() => Read<int>("weight"));
        Assert.Throws<FormatException>(() => Read<int>("flag"));
        Assert.Throws<InvalidCastException>(() => Read<object[]>("level"));

        T? Read<T>(string key) => Util.GetLuaTableValue<T>(record, key);
    }

    [Fact]
    public void Replacing_a_component_takes_effect_in_the_same_frame()
    {
        var old = Host.Add<LuaBehaviour>();
        var added = Util.Add<LuaBehaviour>(Host);
        // Both lookups must find the new component before a frame has passed; the old one need
        // only be gone after the frame.
        Assert.Same(added, Host.Get<LuaBehaviour>());
        Assert.Same(added, Host.Get(LuaHelper.GetType("LuaBehaviour")!));
        Frames(1);
        Assert.False(old.Exists());
        Assert.Same(added, Assert.Single(Host.Components));
    }

    [Fact]
    public void Endless_script_loops_are_aborted_and_reported()
    {
        var rounds = 0;
        // The counter belongs to the caller and rises by one per call. Rounds 1 to 3 pass, and the
        // fourth exceeds the limit, ends the loop and logs the calling method.
        while (!Util.DeadLoopBreak(ref rounds, 3)) { }
        Assert.Equal(4, rounds);
        Assert.Contains($"Method:{nameof(Endless_script_loops_are_aborted_and_reported)}", Assert.Single(Logged).Text);
    }
}
