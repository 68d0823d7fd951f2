namespace GameHost;

/// <summary>
/// Base class of the game's services. Most are registered by name in the <see cref="Facade"/>, and exist until the game is closed.
/// </summary>
public abstract class Manager : Base;
