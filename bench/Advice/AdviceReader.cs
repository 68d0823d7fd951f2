using System.Text.Json;
using Engine;

namespace Bench;

/// <summary>Reads the screens of a running game like a player, and the facts about his army.</summary>
internal sealed class AdviceReader
{
    private readonly TestBattle game;

    public AdviceReader(TestBattle game)
    {
        this.game = game;
        game.Run(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "Advice", "AdviceFacts.lua")));
    }

    /// <summary>The name of the open screen; "" while there is none.</summary>
    public string Screen => Evaluate("AdviceFacts.Screen()");

    public string[] TextKeys => Evaluate("AdviceFacts.TextKeys()").Split(' ');

    public PlayerFacts ReadFacts() => JsonSerializer.Deserialize<PlayerFacts>(Evaluate("AdviceFacts.Read()"))!;

    /// <summary>Returns the arrow of the hints on the open screen; null if there is none.</summary>
    public AdviceArrow? FindArrow()
    {
        var screen = Screen;
        return TestPlayerInput.Find($"{screen}/Pointer") is { Visible: true } pointer
            && Evaluate($"AdviceFacts.ArrowOn('{screen}')").Split(' ') is [var part, var key] ? new(part, new(key, pointer.Text)) : null;
    }

    /// <summary>Returns the lines of the result screen's note.</summary>
    public AdviceText[] ReadNote() =>
    [
        .. TestPlayerInput.Find("Result/note")!.Text.Split('\n')
            .Select(line => new AdviceText(Evaluate($"AdviceFacts.KeyOf([==[{line}]==])"), line)),
    ];

    /// <summary>Returns the name of a node, as sentences use it.</summary>
    public string NameOf(int node) => Evaluate($"AdviceFacts.NameOf({node})");

    /// <summary>Whether a node is a gate to another floor.</summary>
    public bool IsGate(int node) => game.Evaluate($"AdviceFacts.IsGate({node})") is true;

    private string Evaluate(string expression) => $"{game.Evaluate(expression)}";
}
