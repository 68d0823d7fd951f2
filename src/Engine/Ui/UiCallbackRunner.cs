namespace Engine;

/// <summary>Calls what the game or a script listens with; a failure there is logged and stops nothing here.</summary>
internal static class UiCallbackRunner
{
    public static void Call<T>(this Action<T>? slot, T argument, object from)
    {
        try
        {
            slot?.Invoke(argument);
        }
        catch (Exception exception)
        {
            Report(from, exception);
        }
    }

    public static void Call(this Action? slot, object from)
    {
        try
        {
            slot?.Invoke();
        }
        catch (Exception exception)
        {
            Report(from, exception);
        }
    }

    private static void Report(object from, Exception exception) =>
        Log.Failure($"a callback of {from.GetType().Name} \"{(from as UiObject)?.Name}\"", exception);
}
