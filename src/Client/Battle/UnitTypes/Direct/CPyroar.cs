namespace GameHost;

/// <summary>Pack leader that gains no bonus from the units it summons.</summary>
public sealed class CPyroar : GreatBeastUnitWithSummons;
