namespace Engine;

/// <summary>
/// A call at a moment of a clip: every component on the animator's object that has a public method named
/// <paramref name="Function"/> is called, with what the method's one parameter asks for: the whole event, its number, its
/// text, or nothing.
/// </summary>
public sealed record AnimationEvent(float Time, string Function, string? Text = null, int Int = 0, float Float = 0f, Asset? Object = null);
