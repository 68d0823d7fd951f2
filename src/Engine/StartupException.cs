namespace Engine;

/// <summary>Thrown if the program cannot start. The message explains to the player why, in both languages.</summary>
public sealed class StartupException(string english, string chinese) : Exception($"{english}\n{chinese}");
