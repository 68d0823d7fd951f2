namespace GameHost;

/// <summary>A job for the <see cref="ThreadManager"/>.</summary>
public sealed class ThreadEvent(string key, params object[] evParams)
{
    /// <summary><see cref="NotiConst.UPDATE_EXTRACT"/> or <see cref="NotiConst.UPDATE_DOWNLOAD"/>.</summary>
    public string Key { get; } = key;

    /// <summary>For a download the address and the file.</summary>
    public IReadOnlyList<object> evParams { get; } = evParams;
}

/// <summary>What the <see cref="ThreadManager"/> reports.</summary>
public sealed record NotiData(string evName, object? evParam);
