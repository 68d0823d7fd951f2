using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>A trap. It fires its skill when its interval is over and a soldier of either side is in its area.</summary>
public sealed partial class CAmbush : Component
{
    /// <summary>Value of both the area and the radius in the definition of a trap that fires without waiting for soldiers.</summary>
    private const int NoArea = -1;

    private const int MaxCircleCode = 100;
    private const float MinRadius = 0.5f;

    /// <summary>The soldiers that the trap's last search has found, by id.</summary>
    private readonly Dictionary<uint, CUnit> found = [];

    private readonly TemporaryVisualEffectPlayer player;
    private BattleManager? battleManager;
    private BattleSequenceSkillInfo skill = new();
    private bool skipStatus;
    private bool enable = true;
    private float curTime;

    public CAmbush() => player = new TemporaryVisualEffectPlayer(this);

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
        battleManager = battle;
        curTime = 0f;
        enable = true;
        skipStatus = false;
        iActionSkilling = false;
        skill = new BattleSequenceSkillInfo();
        if (catalogue.GetSequenceSkillInfo(record.sid, skill))
            catalogue.UpdateSkillInfo(skill, record.lev, record.inlev, record.starLev);
    }

    public void SetSkip(bool skip) => skipStatus = skip;

    /// <summary>True when the trap has fired for the only time, and the skill is over.</summary>
    public bool IsDestroy() => !enable && !IsFiring;

    /// <summary>Fires the trap if it is due. Its interval restarts even if the last firing is still in progress.</summary>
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

    /// <summary>Destroys the trap. Effect units of its skill that are not delivered yet are dropped.</summary>
    public void DestroyTrap()
    {
        StopFiring();
        Game.Current.Objects.Destroy(Owner);
    }

    protected override void OnFixedStep()
    {
        if (Field is not { IsFighting: true })
            return;
        skillTime = MathF.Max(0f, skillTime - Time.FixedStep);
        curTime = MathF.Min(Ambush_KidObj.intervalTime, curTime + Time.FixedStep);
    }

    /// <summary>Finds the soldiers of both camps in a circle or rectangle around the trap. Returns false when there are none.</summary>
    private bool GetDestinationObjects(int rect, float radius)
    {
        found.Clear();
        var (centre, outline) = (Owner.Position, Owner.Get<CDrawGizmos>());
        if (rect > MaxCircleCode)
        {
            var (width, length) = SkillRectangleCorners.SidesOf(rect);
            var (right, ahead) = (Owner.Right * width / 2f, Owner.Forward * length / 2f);
            Vector3 front = centre + ahead, back = centre - ahead;
            Field!.GetBattleGridManager().CollectRect(front - right, front + right, back + right, back - right, found);
            outline?.SetRect(front - right, front + right, back - right, back + right);
            outline?.DrawRect = true;
        }
        else if (radius > MinRadius)
        {
            Field!.CollectRound(centre.X, centre.Z, radius, found, CampIds.Both);
            outline?.Radius = radius;
            outline?.DrawCircle = true;
        }
        return found.Count > 0;
    }
}
