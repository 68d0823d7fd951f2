using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Moves a light to the army with growing speed, and destroys it there.</summary>
public sealed class CopyBoxEffectMoveManager : Component
{
    private const int MaxSteps = 50;
    private const float MaxSpeed = 10f;

    /// <summary>
    /// Fraction of its remaining distance to the army that the light of a reward covers in each fixed step at its initial speed.
    /// </summary>
    private const float StepFraction = 1f / 30f;

    private static readonly Vector3 HeadOffset = new(0f, 3.5f, 0f);

    private SceneObject? playerObj;
    private float timeIncreases = 1f;
    private float timeChange = 0.1f;
    private int timeAdd = 1;

    /// <summary>The light has arrived when it is within this distance on each axis.</summary>
    public float Section = 0.2f;

    protected override void OnFirstFrame() => playerObj = SceneObject.Find($"EnvironmentRoot/CopySceneRoot/{CopyMapManager.strRole}");

    protected override void OnFixedStep()
    {
        if (!playerObj.Exists())
            return;
        var direction = playerObj.Position + HeadOffset - Owner.Position;
        if (Vector3.LessThanOrEqualAll(Vector3.Abs(direction), new Vector3(Section)) || timeAdd++ >= MaxSteps)
        {
            Owner.Destroy();
            return;
        }
        Owner.Position += direction * timeIncreases * StepFraction;
        if (timeIncreases < MaxSpeed)
            (timeIncreases, timeChange) = (timeIncreases + timeChange, timeChange * 2f);
    }
}
