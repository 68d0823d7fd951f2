/*
 * Writes a figure's clips as glTF animations. AddClip turns each track into a channel on the
 * model's node, so the nodes must have been added first. Sample replaces a curve with evenly
 * spaced poses, and ToJson puts events into the animation's extras.
 */
using System.Numerics;
using System.Text.Json.Nodes;

namespace ContentBuilder;

internal sealed partial class FigureGltfWriter
{
    private const int PosesPerSecond = 30;

    private void AddClip(FigureAnimationClip clip)
    {
        var animation = model.CreateAnimation(clip.Name);
        foreach (var ((name, animatedProperty), curve) in clip.Tracks)
        {
            var node = source.FindNode(name)!;
            var placement = node.Placement;
            switch (animatedProperty)
            {
                // The channel replaces the node's own rotation, so the placement is combined with
                // the clip's turn before mirroring.
                case AnimatedProperty.Turn:
                    animation.CreateRotationChannel(nodes[node],
                        Sample(clip, curve, v => Mirror(placement.Rotation * Engine.RotationMath.FromEuler(v))));
                    break;
                case AnimatedProperty.At:
                    animation.CreateTranslationChannel(nodes[node], Sample(clip, curve, v => Mirror(placement.At + v)));
                    break;
                // A size track replaces the placement's size instead of multiplying it.
                default:
                    animation.CreateScaleChannel(nodes[node], Sample(clip, curve, v => v));
                    break;
            }
        }
        if (clip.Events.Count > 0)
            animation.Extras = new JsonObject { ["events"] = new JsonArray([.. clip.Events.Select(e => ToJson(e, clip.Length))]) };
    }

    private static Dictionary<float, T> Sample<T>(FigureAnimationClip clip, AnimationTrackCurve curve, Func<Vector3, T> convert)
    {
        // Rounding up keeps the last pose exactly at the clip's end: 0.11 s gives 4 steps, so 5
        // poses. A length of 0 would make the times NaN.
        var last = (int)MathF.Ceiling(clip.Length * PosesPerSecond);
        return Enumerable.Range(0, last + 1).ToDictionary(i => clip.Length * i / last, i => convert(curve.At(i / (float)last)));
    }

    private static JsonObject ToJson(FigureAnimationEvent clipEvent, float length)
    {
        // The event's fraction becomes seconds: 0.25 of a 1.5 s clip is 0.375.
        var json = new JsonObject { ["time"] = MathF.Round(clipEvent.At * length, 3), ["function"] = clipEvent.Function };
        if (clipEvent.Text is not null)
            json["text"] = clipEvent.Text;
        if (clipEvent.Int != 0)
            json["int"] = clipEvent.Int;
        if (clipEvent.Float != 0f)
            json["float"] = clipEvent.Float;
        return json;
    }
}
