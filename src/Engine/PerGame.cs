namespace Engine;

/// <summary>
/// Holds a singleton that lasts as long as the running game, so that no state of one game reaches the next. Created on first use, on the
/// calling thread; thread-safe.
/// </summary>
public sealed class PerGame<T>(Func<T> make) where T : class
{
    private readonly Lock creationLock = new();
    private volatile GameAndValue? value;

    public T Value
    {
        get
        {
            var game = Game.Running;
            return value is { } held && held.Game == game ? held.Value : Create(game);
        }
    }

    /// <summary>Discards the singleton. The next access creates a new one.</summary>
    public void Reset() => value = null;

    private T Create(Game? game)
    {
        lock (creationLock)
        {
            if (value is not { } held || held.Game != game)
                value = held = new GameAndValue(game, make());
            return held.Value;
        }
    }

    private sealed record GameAndValue(Game? Game, T Value);
}
