namespace Engine;

/// <summary>
/// A static value that starts anew with each game, so that nothing of one game reaches the next: what the
/// services of the client keep their single instance in. Made on first use, on whichever thread asks first.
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
