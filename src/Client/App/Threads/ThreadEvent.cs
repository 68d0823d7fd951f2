namespace GameHost;

/// <summary>A job for the <see cref="ThreadManager"/>.</summary>
public sealed class ThreadEvent(string key, params object[] evParams)
{
    /// <summary><see cref="NotiConst.UPDATE_EXTRACT"/> or <see cref="NotiConst.UPDATE_DOWNLOAD"/>.</summary>
    public string Key { get; } = key;

    /// <summary>For a download, its URL and the path of the file.</summary>
    public IReadOnlyList<object> evParams { get; } = evParams;
}

/// <summary>A progress report of the <see cref="ThreadManager"/>.</summary>
public sealed record NotiData(string evName, object? evParam);
