namespace LocalServer;

/// <summary>Why there is no server, said to the player.</summary>
public sealed class NoStartException(string english, string chinese) : Exception($"{english}\n{chinese}");
