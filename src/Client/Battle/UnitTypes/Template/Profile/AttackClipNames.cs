using Engine;

namespace GameHost;

/// <summary>The clip of a common attack, and an optional variant that leaders play half of the time.</summary>
public sealed record AttackClipNames(string Usual, string? Flourish = null)
{
    public static AttackClipNames Plain { get; } = new(ActionName.Attack_Name);

    public static AttackClipNames WithLeaderVariant { get; } = new(ActionName.Attack_Name, ActionName.Attack_Name_1);

    public string Choose(bool isLeader) => isLeader && Flourish is not null && RandomSource.Cosmetic.Range(0, 2) == 1 ? Flourish : Usual;
}
