/*
 * Computes the echo of one channel, sample by sample. Next feeds the input to parallel delay
 * lines, averages their outputs and passes the mean through the diffusers in series. The lines
 * keep their state between calls, so samples must arrive in playback order and another channel
 * needs its own instance.
 */
namespace ContentBuilder;

/// <summary>The reverberation of a hall: parallel delay lines that damp high frequencies, followed by diffusers.</summary>
internal sealed class Reverb(int spread)
{
    private readonly DelayLine[] delays = [.. new[] { 809, 877, 937, 1009, 1063, 1117 }.Select(n => new DelayLine(n + spread))];
    private readonly DelayLine[] diffusers = [.. new[] { 403, 320, 163 }.Select(n => new DelayLine(n + spread))];

    public float Next(float value)
    {
        var echo = 0f;
        foreach (var delayLine in delays)
            echo += delayLine.Process(value, 0.84f);
        echo /= delays.Length;
        foreach (var diffuser in diffusers)
            echo = diffuser.Diffuse(echo);
        return echo;
    }

    private sealed class DelayLine(int length)
    {
        private readonly float[] line = new float[length];
        private int position;
        private float filtered;

        public float Process(float value, float strength)
        {
            var echo = line[position];
            // The two weights add up to 1, so a steady level returns at 0.84 of itself per trip
            // and the feedback dies away.
            filtered = echo * 0.72f + filtered * 0.28f;
            Store(value + filtered * strength);
            return echo;
        }

        public float Diffuse(float value)
        {
            var echo = line[position];
            Store(value + echo * 0.5f);
            return echo - value * 0.5f;
        }

        private void Store(float value)
        {
            line[position] = value;
            position = (position + 1) % line.Length;
        }
    }
}
