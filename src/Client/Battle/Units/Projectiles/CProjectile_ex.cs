using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>A flyer that only shows. It tells its sender of its arrival and goes back by itself, unknown to the battle.</summary>
public sealed class CProjectile_ex : Component
{
    private const float StaysAfterArrival = 1f;

    private FlyerLook look = null!;
    private UnitRef m_sender;
    private Vector3 m_targetPos, bendAxis;
    private float m_distanceToTarget, m_angle, m_speed;
    private float? sinceArrival;

    /// <summary>Its pool; null while it lies there.</summary>
    private string? m_modeName;

    /// <param name="senderPos">Where it starts from a sender who faces forward.</param>
    public bool CreateOneBullet(CUnit sender, Vector3 senderPos, Vector3 targeterPos, float angle, float speed, string modeName)
    {
        (m_sender, m_modeName, m_targetPos, m_angle, m_speed, sinceArrival) = (sender, modeName, targeterPos, angle, speed, null);
        Owner.Position = Facing.Offset(sender.Owner, senderPos);
        Owner.Rotation = Angles.Look(targeterPos - Owner.Position);
        m_distanceToTarget = Vector3.Distance(Owner.Position, targeterPos);
        bendAxis = RandomSource.Looks.Range(0, 2) == 0 ? Vector3.UnitX : Vector3.UnitY;
        look.Show(modeName);
        return true;
    }

    public void SetLayer(int layer) => look.SetLayer(layer);

    public bool OnDestroySelf()
    {
        if (m_modeName is not { } pool)
            return true;
        m_modeName = null;
        look.PutAway();
        BattlePrefabManager.Instance.ReturnBattleObjectExToOutScreen(pool, this);
        return true;
    }

    protected override void OnCreate() => look = new FlyerLook(Owner);

    protected override void OnFixedStep()
    {
        if (m_modeName is null)
            return;
        if (sinceArrival is null)
            Fly();
        else if ((sinceArrival += Time.FixedStep) >= StaysAfterArrival)
            OnDestroySelf();
    }

    private void Fly()
    {
        var distance = (m_targetPos - Owner.Position).OnGround().Length();
        if (distance > Arc.ArriveDistance)
        {
            Arc.Step(Owner, m_targetPos, m_distanceToTarget, m_angle, bendAxis, Math.Min(m_speed * Time.FixedStep, distance));
            return;
        }
        sinceArrival = 0f;
        m_sender.Unit?.ProjectAtkCallBack();
    }
}
