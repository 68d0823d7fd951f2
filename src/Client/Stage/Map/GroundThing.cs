using System.Numerics;

namespace GameHost;

/// <summary>An object on a floor: its template path, its name and its local transform.</summary>
public readonly record struct GroundThing(string path, string name, Vector3 pos, Vector3 rot, Vector3 scale);
