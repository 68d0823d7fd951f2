namespace Engine;

/// <summary>
/// A method call at a certain time of a clip. Every component on the animator's object that has a public method named
/// <paramref name="Function"/> receives it. The method has no parameter, or one: the whole event, its integer, its float or its text.
/// </summary>
public sealed record AnimationEvent(float Time, string Function, string? Text = null, int Int = 0, float Float = 0f, Asset? Object = null);
