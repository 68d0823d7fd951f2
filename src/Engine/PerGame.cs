namespace Engine;

/// <summary>
/// Holds a singleton that lasts as long as the running game, so that no state of one game reaches the next. Created on first use, on the
/// calling thread; thread-safe.
/// </summary>
public sealed class PerGame<T>(Func<T> make) where T : class
{
    private readonly Lock creationLock = new();
    private volatile PerGameEntry? entry;

    public T Value
    {
        get
        {
            var game = Game.Running;
            return entry is { } held && held.Game == game ? held.Value : Create(game);
        }
    }

    private T Create(Game? game)
    {
        lock (creationLock)
        {
            if (entry is not { } held || held.Game != game)
                entry = held = new PerGameEntry(game, make());
            return held.Value;
        }
    }

    private sealed record PerGameEntry(Game? Game, T Value);
}
