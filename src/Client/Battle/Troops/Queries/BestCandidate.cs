namespace GameHost;

/// <summary>The best of the candidates offered so far. Among equals the first stays.</summary>
internal struct BestCandidate<T>(double toBeat, bool wantsLeast = false)
{
    private double score = toBeat;

    public T? Winner { get; private set; }

    public static BestCandidate<T> Maximum => new(double.MinValue);

    public static BestCandidate<T> Minimum => new(double.MaxValue, wantsLeast: true);

    /// <summary>As the skills' tables say it: type 0 asks for the greatest, any other for the least.</summary>
    public static BestCandidate<T> OfType(int type) => type == 0 ? Maximum : Minimum;

    public void Offer(T candidate, double value)
    {
        if (wantsLeast ? value < score : value > score)
            (Winner, score) = (candidate, value);
    }
}
