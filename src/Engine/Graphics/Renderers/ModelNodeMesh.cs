namespace Engine;

/// <summary>A mesh that is drawn with the transform of a node.</summary>
public readonly record struct ModelNodeMesh(SceneObject Node, Mesh Mesh);
