namespace Bench;

/// <summary>How somebody casts by hand. Nobody is as quick as he would like to be, nor exact, and the field has moved on meanwhile.</summary>
/// <param name="Pause">The fewest seconds from one cast to the next.</param>
/// <param name="LongestPause">The most.</param>
/// <param name="Delay">Seconds between the look at the field and the cast.</param>
/// <param name="Miss">So far beside the chosen place the skill falls.</param>
/// <param name="IsShrewd">
/// He aims at those who matter most and at no handful, waits a little for weapons that belong together, and saves his skills when the last
/// of a wave fall by themselves. Others cast whatever is ready at the thickest crowd.
/// </param>
internal sealed record ManualCastingSkill(string Name, float Pause, float LongestPause, float Delay, float Miss, bool IsShrewd)
{
    public static readonly ManualCastingSkill Beginner = new("beginner", 3f, 4f, Delay: 1f, Miss: 1.5f, IsShrewd: false);

    public static readonly ManualCastingSkill Good = new("good", 1.5f, 2f, Delay: 0.4f, Miss: 0.8f, IsShrewd: true);
}
