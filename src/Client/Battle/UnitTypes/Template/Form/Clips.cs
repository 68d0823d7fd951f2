using Engine;

namespace GameHost;

/// <summary>The clip of a common attack, and the one that a leader plays in its place half of the time.</summary>
public sealed record Clips(string Usual, string? Flourish = null)
{
    public static Clips Plain { get; } = new(ActionName.Attack_Name);

    public static Clips WithFlourish { get; } = new(ActionName.Attack_Name, ActionName.Attack_Name_1);

    public string Pick(bool isLeader) => isLeader && Flourish is not null && RandomSource.Looks.Range(0, 2) == 1 ? Flourish : Usual;
}
