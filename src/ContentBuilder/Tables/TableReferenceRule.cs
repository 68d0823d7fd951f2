namespace ContentBuilder;

/// <summary>Says that the rows of a kind name rows of other kinds.</summary>
/// <param name="Kind">The rows that name others.</param>
/// <param name="Path">Where in a row the numbers stand, "sequence.uid"; lists on the way are gone through.</param>
/// <param name="Targets">What the numbers may name. 0 names nothing.</param>
internal sealed record TableReferenceRule(string Kind, string Path, params string[] Targets);
