/*
 * Decides which DataFileNode accessors work: Text, for example, throws for a Number.
 */
namespace Engine;

public enum DataFileNodeKind { Null, Flag, Number, Text, List, Group }
