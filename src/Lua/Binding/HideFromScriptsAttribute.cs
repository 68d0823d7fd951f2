namespace Lua;

/// <summary>Keeps a public member out of the scripts' sight.</summary>
[AttributeUsage(AttributeTargets.Method | AttributeTargets.Property | AttributeTargets.Field | AttributeTargets.Constructor)]
public sealed class HideFromScriptsAttribute : Attribute;
