namespace Engine;

/// <summary>Why a program cannot begin, said to the player.</summary>
public sealed class StartupException(string english, string chinese) : Exception($"{english}\n{chinese}");
