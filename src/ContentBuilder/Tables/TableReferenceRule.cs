namespace ContentBuilder;

/// <summary>Defines which rows the rows of a kind refer to.</summary>
/// <param name="Kind">The kind of the rows with the references.</param>
/// <param name="Path">The path of the ids within a row, such as "sequence.uid". Lists on this path are traversed.</param>
/// <param name="Targets">The kinds of rows that the ids can refer to. An id of 0 refers to none.</param>
internal sealed record TableReferenceRule(string Kind, string Path, params string[] Targets);
