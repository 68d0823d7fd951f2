using System.Numerics;

namespace ContentBuilder;

/// <summary>A video as its file describes it: drawings that move over each other, and a sound.</summary>
public sealed class VideoStoryboard
{
    public Vector2 Size { get; set; } = new(640f, 360f);

    public int FramesPerSecond { get; set; } = 24;

    public float Seconds { get; set; } = 5f;

    /// <summary>A ".sound" file, by its path from the content folder.</summary>
    public string Sound { get; set; } = "";

    /// <summary>From the back to the front, over black.</summary>
    public StoryboardLayer[] Layers { get; set; } = [];

    /// <summary>A drawing. Its curves hold pairs of a time and a value.</summary>
    public sealed class StoryboardLayer
    {
        /// <summary>An SVG file, by its path from the content folder.</summary>
        public string Picture { get; set; } = "";

        /// <summary>Where its middle is: pixels to the right of the video's middle, and below it.</summary>
        public Vector2[] X { get; set; } = [Vector2.Zero];

        public Vector2[] Y { get; set; } = [Vector2.Zero];

        public Vector2[] Scale { get; set; } = [Vector2.UnitY];

        public Vector2[] Alpha { get; set; } = [Vector2.UnitY];

        /// <summary>How many pixels it rises with each step, as those do who march.</summary>
        public float Bob { get; set; }

        public (Vector2 Middle, float Scale, float Alpha) At(float time)
        {
            const float StepsPerSecond = 2.4f;
            var rise = Bob * MathF.Abs(MathF.Sin(time * StepsPerSecond * MathF.PI));
            return (new Vector2(Value(X), Value(Y) - rise), Value(Scale), Value(Alpha));

            float Value(Vector2[] keys) => new Engine.AnimationCurve { Keys = keys }.At(time);
        }
    }
}
