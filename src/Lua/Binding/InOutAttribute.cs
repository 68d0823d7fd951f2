namespace Lua;

/// <summary>
/// Marks an object that the method changes in place. Scripts get it back after the result, like a parameter passed by reference.
/// </summary>
[AttributeUsage(AttributeTargets.Parameter)]
public sealed class InOutAttribute : Attribute;
