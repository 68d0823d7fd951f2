using System.Numerics;
using System.Text.Json.Nodes;

namespace ContentBuilder;

internal sealed partial class FigureGltfWriter
{
    private const int PosesPerSecond = 30;

    private void AddClip(FigureAnimationClip from)
    {
        var animation = model.CreateAnimation(from.Name);
        foreach (var ((name, animatedProperty), curve) in from.Tracks)
        {
            var node = source.FindNode(name)!;
            var placement = node.Placement;
            switch (animatedProperty)
            {
                case AnimatedProperty.Turn:
                    animation.CreateRotationChannel(nodes[node],
                        Sample(from, curve, v => Mirror(placement.Rotation * Engine.RotationMath.FromEuler(v))));
                    break;
                case AnimatedProperty.At:
                    animation.CreateTranslationChannel(nodes[node], Sample(from, curve, v => Mirror(placement.At + v)));
                    break;
                default:
                    animation.CreateScaleChannel(nodes[node], Sample(from, curve, v => v));
                    break;
            }
        }
        if (from.Events.Count > 0)
            animation.Extras = new JsonObject { ["events"] = new JsonArray([.. from.Events.Select(e => ToJson(e, from.Length))]) };
    }

    private static Dictionary<float, T> Sample<T>(FigureAnimationClip clip, AnimationTrackCurve curve, Func<Vector3, T> convert)
    {
        var last = (int)MathF.Ceiling(clip.Length * PosesPerSecond);
        return Enumerable.Range(0, last + 1).ToDictionary(i => clip.Length * i / last, i => convert(curve.At(i / (float)last)));
    }

    private static JsonObject ToJson(FigureAnimationEvent from, float length)
    {
        var json = new JsonObject { ["time"] = MathF.Round(from.At * length, 3), ["function"] = from.Function };
        if (from.Text is not null)
            json["text"] = from.Text;
        if (from.Int != 0)
            json["int"] = from.Int;
        if (from.Float != 0f)
            json["float"] = from.Float;
        return json;
    }
}
