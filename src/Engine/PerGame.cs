namespace Engine;

/// <summary>
/// A static value that starts anew with each game, so that nothing of one game reaches the next: what the
/// services of the client keep their single instance in. Made on first use, on whichever thread asks first.
/// </summary>
public sealed class PerGame<T>(Func<T> make) where T : class
{
    private readonly Lock making = new();
    private volatile Entry? entry;

    public T Value
    {
        get
        {
            var game = Game.Running;
            return entry is { } held && held.Game == game ? held.Value : Make(game);
        }
    }

    private T Make(Game? game)
    {
        lock (making)
        {
            if (entry is not { } held || held.Game != game)
                entry = held = new Entry(game, make());
            return held.Value;
        }
    }

    private sealed record Entry(Game? Game, T Value);
}
