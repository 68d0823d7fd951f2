using System.Numerics;

namespace ContentBuilder;

/// <summary>The definition of a video: images that move over each other, and a sound.</summary>
public sealed class VideoCompositionDefinition
{
    public Vector2 Size { get; set; } = new(640f, 360f);

    public int FramesPerSecond { get; set; } = 24;

    public float Seconds { get; set; } = 5f;

    /// <summary>Path of a ".sound" file, such as "/videos/opening.sound".</summary>
    public string Sound { get; set; } = "";

    /// <summary>The images of the video from back to front, over a black background.</summary>
    public VideoLayerDefinition[] Layers { get; set; } = [];

    /// <summary>An image of the video. Its curves are lists of keys, each with a time in seconds and a value.</summary>
    public sealed class VideoLayerDefinition
    {
        /// <summary>Path of the image's SVG file, such as "/pictures/localpic/bg.svg".</summary>
        public string Picture { get; set; } = "";

        /// <summary>
        /// Horizontal position over time: keys of a time in seconds, and the pixels from the centre of the video to that of the image, to
        /// the right.
        /// </summary>
        public Vector2[] X { get; set; } = [Vector2.Zero];

        /// <summary>
        /// Vertical position over time: keys of a time in seconds, and the pixels from the centre of the video to that of the image,
        /// downwards.
        /// </summary>
        public Vector2[] Y { get; set; } = [Vector2.Zero];

        public Vector2[] Scale { get; set; } = [Vector2.UnitY];

        public Vector2[] Alpha { get; set; } = [Vector2.UnitY];

        /// <summary>Height in pixels by which the image rises and falls again with each step of a march; 0 for none.</summary>
        public float Bob { get; set; }

        /// <summary>The layer's state at a time in seconds.</summary>
        public (Vector2 Middle, float Scale, float Alpha) At(float time)
        {
            const float StepsPerSecond = 2.4f;
            var rise = Bob * MathF.Abs(MathF.Sin(time * StepsPerSecond * MathF.PI));
            return (new Vector2(Value(X), Value(Y) - rise), Value(Scale), Value(Alpha));

            float Value(Vector2[] keys) => new Engine.AnimationCurve { Keys = keys }.At(time);
        }
    }
}
