namespace Bench;

/// <summary>A text that advises the player: that of an arrow, or the sentence after a defeat.</summary>
/// <param name="Key">Its key, such as "hint.train" or "result.train".</param>
internal sealed record AdviceText(string Key, string Text)
{
    /// <summary>The name of what it advises, such as "train".</summary>
    public string Subject => Key.Split('.').ElementAtOrDefault(1) ?? "";

    /// <summary>Whether it also mentions another subject.</summary>
    public bool Mentions(string subject) => Subject == subject || Text.Contains(subject, StringComparison.OrdinalIgnoreCase);
}

/// <summary>An arrow of the game's hints.</summary>
/// <param name="Part">The part of the screen at which it points, such as the sign of a building.</param>
internal sealed record AdviceArrow(string Part, AdviceText Text);
