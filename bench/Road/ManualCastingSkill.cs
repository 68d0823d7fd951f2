namespace Bench;

/// <summary>How well a player casts by hand. He needs time and aims inexactly, while the soldiers move on.</summary>
/// <param name="Pause">Shortest time between two casts, in seconds.</param>
/// <param name="MaxPause">Longest time between two casts, in seconds.</param>
/// <param name="Delay">Seconds between choosing a target and casting.</param>
/// <param name="AimError">Distance between the chosen position and the actual one.</param>
/// <param name="IsTactical">
/// Whether he aims at the most valuable soldiers and never at only a few, waits briefly for weapon combos, and saves his skills when the
/// rest of a wave is nearly beaten. Others cast whatever is ready at the densest crowd.
/// </param>
internal sealed record ManualCastingSkill(string Name, float Pause, float MaxPause, float Delay, float AimError, bool IsTactical)
{
    public static readonly ManualCastingSkill Beginner = new("beginner", 3f, 4f, Delay: 1f, AimError: 1.5f, IsTactical: false);

    public static readonly ManualCastingSkill Good = new("good", 1.5f, 2f, Delay: 0.4f, AimError: 0.8f, IsTactical: true);
}
