namespace GameHost;

/// <summary>A service of the game, registered by name in the <see cref="Facade"/> and alive for the whole run.</summary>
public abstract class Manager : Base;
