namespace GameHost;

/// <summary>Has no abilities beyond those of <see cref="SelfBuffingAssaultUnit"/>; it differs only in its skills.</summary>
public sealed class CIrene : SelfBuffingAssaultUnit;
