namespace Engine;

/// <summary>A component that is seen. The kinds of it say what; the window knows how.</summary>
public abstract class Renderer : Component
{
    private Material? material;

    /// <summary>The material as it is shared with others; reading it makes no copy.</summary>
    public Material? SharedMaterial
    {
        get => material;
        set => (material, OwnsMaterial) = (value, false);
    }

    /// <summary>This renderer's own material: the first read makes a copy, so that a tint never reaches a neighbour.</summary>
    public Material Material
    {
        get
        {
            if (OwnsMaterial)
                return material!;
            OwnsMaterial = true;
            return material = material?.Copy() ?? new Material();
        }
        set => (material, OwnsMaterial) = (value, true);
    }

    public bool OwnsMaterial { get; private set; }

    internal int DrawIndex { get; set; }

    protected internal override void OnEnabled() => Game.Current.Drawn.Add(this);

    protected internal override void OnDisabled() => Game.Current.Drawn.Remove(this);
}
