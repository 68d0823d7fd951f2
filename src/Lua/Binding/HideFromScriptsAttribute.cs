namespace Lua;

/// <summary>Hides a public member from scripts.</summary>
[AttributeUsage(AttributeTargets.Method | AttributeTargets.Property | AttributeTargets.Field | AttributeTargets.Constructor)]
public sealed class HideFromScriptsAttribute : Attribute;
