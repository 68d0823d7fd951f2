using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>A purely visual projectile. It notifies its sender on arrival and returns to its pool; the battle does not track it.</summary>
public sealed class CProjectile_ex : Component
{
    private const float SecondsAfterArrival = 1f;

    private ProjectileVisuals visuals = null!;
    private UnitRef sender;
    private Vector3 targetPos, bendAxis;
    private float distanceToTarget, angle, speed;
    private float? sinceArrival;

    /// <summary>The pool that the object came from; null while it is in the pool.</summary>
    private string? modeName;

    /// <param name="senderPos">Start point relative to the sender: right, up and forward.</param>
    public bool CreateOneBullet(CUnit sender, Vector3 senderPos, Vector3 targeterPos, float angle, float speed, string modeName)
    {
        this.sender = sender;
        this.modeName = modeName;
        targetPos = targeterPos;
        this.angle = angle;
        this.speed = speed;
        sinceArrival = null;
        Owner.Position = HeadingRelativePositions.ToWorld(sender.Owner, senderPos);
        Owner.Rotation = RotationMath.LookRotation(targeterPos - Owner.Position);
        distanceToTarget = Vector3.Distance(Owner.Position, targeterPos);
        bendAxis = RandomSource.Cosmetic.Range(0, 2) == 0 ? Vector3.UnitX : Vector3.UnitY;
        visuals.Show(modeName);
        return true;
    }

    public void SetLayer(int layer) => visuals.SetLayer(layer);

    public bool OnDestroySelf()
    {
        if (modeName is not { } pool)
            return true;
        modeName = null;
        visuals.Reset();
        BattlePrefabManager.Instance.ReturnBattleObjectExToOutScreen(pool, this);
        return true;
    }

    protected override void OnCreate() => visuals = new ProjectileVisuals(Owner);

    protected override void OnFixedStep()
    {
        if (modeName is null)
            return;
        if (sinceArrival is null)
            Fly();
        else if ((sinceArrival += Time.FixedStep) >= SecondsAfterArrival)
            OnDestroySelf();
    }

    private void Fly()
    {
        var distance = (targetPos - Owner.Position).ToGround().Length();
        if (distance > ProjectileArcSteering.ArriveDistance)
        {
            ProjectileArcSteering.Step(Owner, targetPos, distanceToTarget, angle, bendAxis, Math.Min(speed * Time.FixedStep, distance));
            return;
        }
        sinceArrival = 0f;
        sender.Unit?.ProjectAtkCallBack();
    }
}
