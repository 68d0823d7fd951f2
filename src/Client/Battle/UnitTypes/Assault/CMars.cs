namespace GameHost;

/// <summary>Has no abilities beyond those of <see cref="SelfBuffingAttacker"/>; it differs only in its skills.</summary>
public sealed class CMars : SelfBuffingAttacker;
