using Engine;

namespace GameHost;

/// <summary>The mark at the foot of the building that was touched: it pulses until the next touch, and then fades back to white.</summary>
public sealed partial class Build
{
    private const float FadeSeconds = 1.05263f;
    private const float NearlyWhite = 0.96f;

    /// <summary>The greys at the two ends of the pulse.</summary>
    public float Origin = 0.95f, Target = 0.7f;

    /// <summary>Seconds from one end of the pulse to the other.</summary>
    public float time = 1.8f;

    private SpriteRenderer? changing;
    private TintPhase tintPhase;

    /// <summary>The last grey of the pulse.</summary>
    private float now = 1f;

    private enum TintPhase { FadesBack, Pulses }

    private static float Oscillate(float from, float to, float seconds) =>
        float.Lerp(from, to, SmoothMotion.PingPong(Time.Now, seconds) / seconds);

    private void PulseMarker(SpriteRenderer? mark)
    {
        if (mark is null)
            return;
        changing?.Color = Color.White;
        (changing, tintPhase) = (mark, TintPhase.Pulses);
    }

    private void TintMarker()
    {
        if (changing is null)
            return;
        var grey = tintPhase == TintPhase.Pulses ? now = Oscillate(Origin, Target, time) : Oscillate(1f, now, FadeSeconds);
        var isOver = tintPhase == TintPhase.FadesBack && grey >= NearlyWhite;
        changing.Color = isOver ? Color.White : new Color(grey, grey, grey);
        if (isOver)
            changing = null;
    }
}
