using Engine;

namespace Desktop;

/// <summary>
/// Mixes all playing sounds into one stereo stream. The game's thread starts and stops sounds while the audio
/// thread calls <see cref="Mix"/>.
/// </summary>
internal sealed class Mixer(int rate, TimeProvider clock) : ISoundPlayer
{
    /// <summary>Time without a call of <see cref="Mix"/> after which the output counts as interrupted, as before the first.</summary>
    private static readonly TimeSpan InterruptionTime = TimeSpan.FromSeconds(0.5);

    private readonly Lock access = new();
    private readonly List<MixedSound> mixedSounds = [];
    private long lastMix;

    private bool IsInterrupted => clock.GetElapsedTime(lastMix) > InterruptionTime;

    public void Start(PlayingSound playingSound)
    {
        lock (access)
        {
            if (IsInterrupted)
                RemoveEnded();
            mixedSounds.Add(new MixedSound(playingSound));
        }
    }

    public void Stop(PlayingSound playingSound)
    {
        lock (access)
            mixedSounds.RemoveAll(p => p.Sound == playingSound);
    }

    /// <summary>
    /// Fills the buffer with the mix of all playing sounds, left and right in turn, limited to the range from -1 to 1. Removes sounds that
    /// have ended. After an interruption the others continue at their current position in the game.
    /// </summary>
    public void Mix(Span<float> samples)
    {
        samples.Clear();
        lock (access)
        {
            if (IsInterrupted)
            {
                RemoveEnded();
                mixedSounds.ForEach(static s => s.CatchUp());
            }
            lastMix = clock.GetTimestamp();
            for (var i = mixedSounds.Count - 1; i >= 0; i--)
                if (!mixedSounds[i].AddTo(samples, rate))
                    mixedSounds.RemoveAt(i);
        }
        foreach (ref var sample in samples)
            sample = MathF.Tanh(sample);
    }

    private void RemoveEnded() => mixedSounds.RemoveAll(static s => s.Sound.HasEnded);

    private sealed class MixedSound(PlayingSound playingSound)
    {
        private double position;

        public PlayingSound Sound { get; } = playingSound;

        public void CatchUp() => position = Sound.Position * Sound.Clip.Rate;

        /// <summary>
        /// Adds the next samples of this sound to the buffer; nothing while it is paused. Returns false once the sound has ended.
        /// </summary>
        public bool AddTo(Span<float> samples, int rate)
        {
            var clip = Sound.Clip;
            var (left, right) = (Sound.Left / short.MaxValue, Sound.Right / short.MaxValue);
            var step = Sound.Pitch * clip.Rate / rate;
            var length = clip.Samples.Length / clip.Channels;
            if (Sound.IsPaused)
                return true;
            for (var i = 0; i < samples.Length; i += 2)
            {
                if (position >= length)
                {
                    if (!Sound.Loops || length == 0)
                        return false;
                    position %= length;
                }
                samples[i] += left * Sample(clip, length, 0);
                samples[i + 1] += right * Sample(clip, length, clip.Channels - 1);
                position += step;
            }
            return true;
        }

        private float Sample(AudioClip clip, int length, int channel)
        {
            var before = (int)position;
            var after = before + 1 < length ? before + 1 : Sound.Loops ? 0 : before;
            var fraction = (float)(position - before);
            return clip.Samples[before * clip.Channels + channel] * (1f - fraction)
                + clip.Samples[after * clip.Channels + channel] * fraction;
        }
    }
}
