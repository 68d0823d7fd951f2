namespace Engine;

/// <summary>Applies the poses of clips to the nodes of a model, and cross-fades from one clip to the next.</summary>
internal sealed class ModelPoser
{
    private readonly ModelRenderer figure;
    private readonly SceneObject[] nodes;
    private readonly NodeTransform[] before;
    private float fade;
    private float fadeLeft;

    public ModelPoser(ModelRenderer figure)
    {
        this.figure = figure;
        nodes = [.. figure.Model!.AnimatedNodes.Select(i => figure.Nodes[i])];
        before = new NodeTransform[nodes.Length];
    }

    /// <summary>Whether a camera saw the model in this frame or the previous one. Invisible models are not posed.</summary>
    private bool IsVisible => figure.LastVisibleFrame >= Time.Frames - 1;

    /// <summary>
    /// Starts a cross-fade of the given duration from the current pose to the next clip. Does nothing if the model is not visible.
    /// </summary>
    public void BeginFade(float seconds)
    {
        if (!IsVisible)
            return;
        (fade, fadeLeft) = (seconds, seconds);
        for (var i = 0; i < nodes.Length; i++)
            before[i] = new NodeTransform(nodes[i].LocalPosition, nodes[i].LocalRotation, nodes[i].LocalScale);
    }

    /// <summary>
    /// Applies the pose at <paramref name="time"/> if the model is visible; <paramref name="elapsed"/> seconds of
    /// the cross-fade have passed.
    /// </summary>
    public void Update(AnimationClip clip, float time, float elapsed)
    {
        fadeLeft = IsVisible ? fadeLeft - elapsed : 0f;
        if (!IsVisible)
            return;
        if (fadeLeft <= 0f)
        {
            ApplyPose(clip, time);
            return;
        }
        for (var i = 0; i < nodes.Length; i++)
            Move(nodes[i], NodeTransform.Lerp(clip.At(i, time), before[i], fadeLeft / fade));
    }

    /// <summary>
    /// Moves the nodes to the clip's pose at a time in seconds, at once and without a cross-fade, even if the model is not visible.
    /// </summary>
    public void ApplyPose(AnimationClip clip, float time)
    {
        for (var i = 0; i < nodes.Length; i++)
            Move(nodes[i], clip.At(i, time));
    }

    private static void Move(SceneObject node, in NodeTransform transform) =>
        node.SetLocal(transform.Position, transform.Rotation, transform.Scale);
}
