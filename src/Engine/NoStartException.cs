namespace Engine;

/// <summary>Why a program cannot begin, said to the player.</summary>
public sealed class NoStartException(string english, string chinese) : Exception($"{english}\n{chinese}");
