namespace Engine;

/// <summary>Puts the nodes of a model where a clip wants them, and leads softly from one clip over to the next.</summary>
internal sealed class ModelPoser
{
    private readonly ModelRenderer figure;
    private readonly SceneObject[] nodes;
    private readonly Pose[] before;
    private float fade;
    private float fadeLeft;

    public ModelPoser(ModelRenderer figure)
    {
        this.figure = figure;
        nodes = [.. figure.Model!.AnimatedNodes.Select(i => figure.Nodes[i])];
        before = new Pose[nodes.Length];
    }

    /// <summary>Whether a camera saw the figure lately.</summary>
    private bool IsVisible => figure.LastVisibleFrame >= Time.Frames - 1;

    /// <summary>Keeps the present pose, to lead over from it within so many seconds.</summary>
    public void BeginFade(float seconds)
    {
        if (!IsVisible)
            return;
        (fade, fadeLeft) = (seconds, seconds);
        for (var i = 0; i < nodes.Length; i++)
            before[i] = new Pose(nodes[i].LocalPosition, nodes[i].LocalRotation, nodes[i].LocalScale);
    }

    /// <summary>Follows the clip, which went on by <paramref name="elapsed"/> seconds, as long as anybody sees it.</summary>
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
            Move(nodes[i], Pose.Lerp(clip.At(i, time), before[i], fadeLeft / fade));
    }

    /// <summary>Puts every node exactly where the clip has it.</summary>
    public void ApplyPose(AnimationClip clip, float time)
    {
        for (var i = 0; i < nodes.Length; i++)
            Move(nodes[i], clip.At(i, time));
    }

    private static void Move(SceneObject node, in Pose pose) => node.SetLocal(pose.Position, pose.Rotation, pose.Scale);
}
