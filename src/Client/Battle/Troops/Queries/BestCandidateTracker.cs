namespace GameHost;

/// <summary>Keeps the best of the candidates offered so far. Of equal candidates, the first wins.</summary>
internal struct BestCandidateTracker<T>(double toBeat, bool wantsLowest = false)
{
    private double score = toBeat;

    public T? Winner { get; private set; }

    public static BestCandidateTracker<T> Maximum => new(double.MinValue);

    public static BestCandidateTracker<T> Minimum => new(double.MaxValue, wantsLowest: true);

    /// <summary>
    /// Creates a tracker by the number that skill tables give: 0 selects the
    /// candidate with the highest value, any other number the one with the lowest.
    /// </summary>
    public static BestCandidateTracker<T> OfType(int type) => type == 0 ? Maximum : Minimum;

    public void Offer(T candidate, double value)
    {
        if (wantsLowest ? value < score : value > score)
            (Winner, score) = (candidate, value);
    }
}
