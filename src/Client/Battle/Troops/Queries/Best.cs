namespace GameHost;

/// <summary>The best of the candidates offered so far. Among equals the first stays.</summary>
internal struct Best<T>(double toBeat, bool wantsLeast = false)
{
    private double score = toBeat;

    public T? Winner { get; private set; }

    public static Best<T> Greatest => new(double.MinValue);

    public static Best<T> Least => new(double.MaxValue, wantsLeast: true);

    /// <summary>As the skills' tables say it: type 0 asks for the greatest, any other for the least.</summary>
    public static Best<T> OfType(int type) => type == 0 ? Greatest : Least;

    public void Offer(T candidate, double value)
    {
        if (wantsLeast ? value < score : value > score)
            (Winner, score) = (candidate, value);
    }
}
