namespace Bench;

/// <summary>How a fight on the road has gone.</summary>
/// <param name="Part">A floor, or "after floor 1" …</param>
/// <param name="Army">What the player had by then.</param>
/// <param name="Enemy">The enemy's strength in percent of the player's, as the screens tell it before the fight; 0 where they don't.</param>
/// <param name="Margin">As <see cref="SimulatedPlayer.Fight"/> gives it.</param>
/// <param name="Earned">All coins that he has had by then.</param>
/// <param name="Further">The number of this fight after the first defeat by the foe who holds him up; 0 when nobody does.</param>
/// <param name="Rehearsed">The margins of the same fight in the ways of <see cref="CastingComparison.All"/>, if it was tried in
/// them.</param>
internal sealed record FightResult(string Part, string Name, string Army, int Enemy, float Margin, int Earned, int Unspent, int Further,
    float[] Rehearsed);
