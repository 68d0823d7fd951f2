using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>A trap. When its interval is over and anybody stands in it, friend or foe, it fires its skill.</summary>
public sealed partial class CAmbush : Component
{
    /// <summary>As shape code and radius: the trap waits for nobody.</summary>
    private const int NoArea = -1;

    private const int MaxCircleCode = 100;
    private const float MinRadius = 0.5f;

    /// <summary>Whom the last look around has found.</summary>
    private readonly Dictionary<uint, CUnit> arroyObj = [];

    private readonly TimedEffects effects;
    private BattleManager? battleManager;
    private BattleSequenceSkillInfo skill = new();
    private bool skipStatus;
    private bool enable = true;
    private float curTime;

    public CAmbush() => effects = new TimedEffects(this);

    public Ambush_Kid Ambush_KidObj { get; private set; } = new();

    public int ACamp => Ambush_KidObj.aCamp;

    public string? Key => Ambush_KidObj.key;

    public BattlefieldLogic? Field => battleManager?.GetBattlefieldLodgic();

    public bool SetData(Ambush_Kid record)
    {
        Ambush_KidObj = record;
        return true;
    }

    public void initAmbush(BattleManager battle)
    {
        var (record, catalogue) = (Ambush_KidObj, BattleSkillsManager.Instance);
        (battleManager, curTime, enable, skipStatus, iActionSkilling) = (battle, 0f, true, false, false);
        skill = new BattleSequenceSkillInfo();
        if (catalogue.GetSequenceSkillInfo(record.sid, skill))
            catalogue.UpdateSkillInfo(skill, record.lev, record.inlev, record.starLev);
    }

    public void SetSkip(bool skip) => skipStatus = skip;

    /// <summary>It has fired for the only time, and that is over.</summary>
    public bool IsDestroy() => !enable && !IsFiring;

    /// <summary>The interval begins anew also when the trap is still busy with its last firing.</summary>
    public void UpdateExt()
    {
        var record = Ambush_KidObj;
        if (!enable || curTime < record.intervalTime)
            return;
        if ((record.rect, record.radius) != (NoArea, NoArea) && !GetDestinationObjects(record.rect, record.radius))
            return;
        curTime = 0f;
        TriggerAmbush();
        enable = record.perpetually != 0;
    }

    /// <summary>Destroys it. What it has not delivered yet ends with it.</summary>
    public void DestroyTrap()
    {
        StopFiring();
        Game.Current.Objects.Destroy(Owner);
    }

    protected override void OnFixedStep()
    {
        if (Field is not { ReadyFight_Bool: true, StartFight_Bool: true })
            return;
        skillTime = MathF.Max(0f, skillTime - Time.FixedStep);
        curTime = MathF.Min(Ambush_KidObj.intervalTime, curTime + Time.FixedStep);
    }

    /// <summary>Collects the soldiers of both camps in a circle or rectangle around the trap; false when there are none.</summary>
    private bool GetDestinationObjects(int rect, float radius)
    {
        arroyObj.Clear();
        var (centre, outline) = (Owner.Position, Owner.Get<CDrawGizmos>());
        if (rect > MaxCircleCode)
        {
            var (width, length) = SkillAreaSize.SidesOf(rect);
            var (right, ahead) = (Owner.Right * width / 2f, Owner.Forward * length / 2f);
            Vector3 front = centre + ahead, back = centre - ahead;
            Field!.GetBattleGridManager().CollectRect(front - right, front + right, back + right, back - right, arroyObj);
            outline?.SetRect(front - right, front + right, back - right, back + right);
            outline?.DrawRect = true;
        }
        else if (radius > MinRadius)
        {
            Field!.CollectRound(centre.X, centre.Z, radius, arroyObj, CampIds.Both);
            outline?.Radius = radius;
            outline?.DrawCircle = true;
        }
        return arroyObj.Count > 0;
    }
}
