namespace Lua;

/// <summary>The method changes this record in place. Scripts get it back after the result, like what is passed by reference.</summary>
[AttributeUsage(AttributeTargets.Parameter)]
public sealed class InOutAttribute : Attribute;
