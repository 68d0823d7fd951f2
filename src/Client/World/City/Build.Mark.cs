using Engine;

namespace GameHost;

/// <summary>The marker at the foot of the touched building. It pulses until the next touch, and then fades back to white.</summary>
public sealed partial class Build
{
    private const float FadeSeconds = 1.05263f;
    private const float NearlyWhite = 0.96f;

    /// <summary>The grey levels between which the marker pulses.</summary>
    public float Origin = 0.95f, Target = 0.7f;

    /// <summary>Seconds from one grey level to the other.</summary>
    public float time = 1.8f;

    private SpriteRenderer? animatedMarker;
    private BuildingMarkerTintPhase tintPhase;

    /// <summary>The last grey level of the pulse.</summary>
    private float now = 1f;

    private enum BuildingMarkerTintPhase { FadingBack, Pulsing }

    private static float Oscillate(float from, float to, float seconds) =>
        float.Lerp(from, to, SmoothMotionMath.PingPong(Time.Now, seconds) / seconds);

    private void PulseMarker(SpriteRenderer? marker)
    {
        if (marker is null)
            return;
        animatedMarker?.Color = Color.White;
        (animatedMarker, tintPhase) = (marker, BuildingMarkerTintPhase.Pulsing);
    }

    private void TintMarker()
    {
        if (animatedMarker is null)
            return;
        var grey = tintPhase == BuildingMarkerTintPhase.Pulsing ? now = Oscillate(Origin, Target, time) : Oscillate(1f, now, FadeSeconds);
        var isOver = tintPhase == BuildingMarkerTintPhase.FadingBack && grey >= NearlyWhite;
        animatedMarker.Color = isOver ? Color.White : new Color(grey, grey, grey);
        if (isOver)
            animatedMarker = null;
    }
}
