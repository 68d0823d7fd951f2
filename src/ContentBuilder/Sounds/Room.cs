/*
 * Returns the echo alone, which the caller mixes with the dry sound. Next sends a sample down
 * parallel ways, averages what comes back and smears it in the blurs one after another. Ring
 * buffers carry the sound from call to call, so one instance serves one channel, in order.
 */
namespace ContentBuilder;

/// <summary>The echo of a hall: sound that runs between its walls in several ways at once and loses its brightness.</summary>
internal sealed class Room(int spread)
{
    private readonly Way[] ways = [.. new[] { 809, 877, 937, 1009, 1063, 1117 }.Select(n => new Way(n + spread))];
    private readonly Way[] blurs = [.. new[] { 403, 320, 163 }.Select(n => new Way(n + spread))];

    public float Next(float value)
    {
        var echo = 0f;
        foreach (var way in ways)
            echo += way.Return(value, 0.84f);
        echo /= ways.Length;
        foreach (var blur in blurs)
            echo = blur.Blur(echo);
        return echo;
    }

    private sealed class Way(int length)
    {
        private readonly float[] line = new float[length];
        private int position;
        private float dull;

        public float Return(float value, float strength)
        {
            var echo = line[position];
            dull = echo * 0.72f + dull * 0.28f;
            Store(value + dull * strength);
            return echo;
        }

        public float Blur(float value)
        {
            var echo = line[position];
            // An impulse of 1 leaves at once as -0.5, after one trip as 1 and after two as 0.5.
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
