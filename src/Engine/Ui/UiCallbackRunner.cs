namespace Engine;

/// <summary>Calls callbacks of the game and of scripts. Exceptions are logged and do not reach the interface.</summary>
internal static class UiCallbackRunner
{
    public static void Call<T>(this Action<T>? callback, T argument, object owner)
    {
        try
        {
            callback?.Invoke(argument);
        }
        catch (Exception exception)
        {
            Report(owner, exception);
        }
    }

    public static void Call(this Action? callback, object owner)
    {
        try
        {
            callback?.Invoke();
        }
        catch (Exception exception)
        {
            Report(owner, exception);
        }
    }

    private static void Report(object from, Exception exception) =>
        Log.Failure($"callback of {from.GetType().Name} \"{(from as UiObject)?.Name}\"", exception);
}
