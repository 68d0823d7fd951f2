using System.Numerics;
using SharpGLTF.Schema2;

namespace Engine;

/// <summary>
/// Samples the animation curves of glTF files at equal intervals, in one pass. The glTF library searches all keys for every sample.
/// </summary>
internal static class GltfAnimationSampler
{
    /// <summary>
    /// Samples an animation curve at equal intervals of <paramref name="step"/> seconds, beginning at time 0. Returns one value for each of
    /// the count samples, or null if there is no curve.
    /// </summary>
    public static Vector3[]? Read(IAnimationSampler<Vector3>? curve, int count, float step) => Read(curve, count, step, Vector3.Lerp);

    public static Quaternion[]? Read(IAnimationSampler<Quaternion>? curve, int count, float step) =>
        Read(curve, count, step, Quaternion.Slerp);

    private static T[]? Read<T>(IAnimationSampler<T>? curve, int count, float step, Func<T, T, float, T> blend)
    {
        if (curve is null)
            return null;
        if (curve.InterpolationMode == AnimationInterpolationMode.LINEAR)
            return ReadLinear([.. curve.GetLinearKeys()], count, step, blend);
        var sampler = curve.CreateCurveSampler(isolateMemory: true);
        return [.. Enumerable.Range(0, count).Select(i => sampler.GetPoint(i * step))];
    }

    private static T[] ReadLinear<T>((float Time, T Value)[] keys, int count, float step, Func<T, T, float, T> blend)
    {
        var values = new T[count];
        for (int i = 0, key = 0; i < count; i++)
        {
            while (key + 2 < keys.Length && keys[key + 1].Time <= i * step)
                key++;
            var (from, to) = (keys[key], keys[Math.Min(key + 1, keys.Length - 1)]);
            var fraction = to.Time > from.Time ? Math.Clamp((i * step - from.Time) / (to.Time - from.Time), 0f, 1f) : 0f;
            values[i] = blend(from.Value, to.Value, fraction);
        }
        return values;
    }
}
