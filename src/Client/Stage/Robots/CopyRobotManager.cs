using System.Numerics;
using Engine;
using Zaro;

namespace GameHost;

/// <summary>
/// Lets other armies wander over a floor, so that it looks inhabited. Each robot is a visible figure that follows an invisible puppet,
/// which does the walking.
/// </summary>
public sealed partial class CopyRobotManager : Component
{
    /// <summary>Minimum number of seconds that a robot, one of the other armies on the floor, stays there.</summary>
    private const float MinStaySeconds = 60f;

    private const int MaxAttempts = 11;
    private const float PlateTilt = 45f, PlateHeight = 4f;

    /// <summary>
    /// Seconds between two attempts to add or remove a robot while there are too few. LongDecisionInterval applies otherwise.
    /// </summary>
    private const float ShortDecisionInterval = 2f, LongDecisionInterval = 5f;

    private readonly Dictionary<string, RobotMoveBehaviour> robotDic = [];
    private readonly OrderedDictionary<string, PuppetData> toAddDic = [];
    private SceneObject robotRootTrans = null!;
    private float intervalTime;

    /// <summary>Where robots leave the floor.</summary>
    public Vector3 EndPoint { get; set; }

    private static RandomSource Random => RandomSource.Cosmetic;

    /// <summary>A random point on the robots' ground; zero if none was found.</summary>
    public static Vector3 GetRandomLocation()
    {
        var (vertices, indices, areas) = Game.Current.Navigation.Triangulate();
        for (var attempt = 0; attempt < MaxAttempts && areas.Length > 0; attempt++)
        {
            var triangle = Random.Range(0, areas.Length - 1);
            if (areas[triangle] == PuppetAreaIndex)
                return Vector3.Lerp(Vector3.Lerp(Corner(0), Corner(1), Random.NextFraction()), Corner(2), Random.NextFraction());

            Vector3 Corner(int i) => vertices[indices[triangle * 3 + i]];
        }
        return Vector3.Zero;
    }

    public string GetRobotModel(int godId) => InstanceManager.Config.getBaseHeroInfoById(godId)?.robotModel ?? "";

    /// <summary>Returns false if a robot with this key exists, or if its hero has no model.</summary>
    public bool CreateRobotByData(PuppetData puppetData)
    {
        var key = puppetData.guid;
        if (robotDic.ContainsKey(key) || robotRootTrans.Spawn(GetRobotModel(puppetData.godId), $"robot_{key}") is not { } figure)
            return false;
        (figure.LocalPosition, figure.LocalScale) = (puppetData.initPos, Vector3.One);
        DungeonArmyChildNames.HideAll(figure);
        AddPlate(figure);
        var puppet = new SceneObject($"puppet_{key}", robotRootTrans) { LocalPosition = puppetData.initPos with { Y = PuppetLineY } };
        puppet.AddAgent(puppetData.speed, puppetData.angularSpeed, puppetData.acceleration, PuppetAreaMask);
        var robot = robotDic[key] = figure.Add<RobotMoveBehaviour>();
        robot.InitByPuppetData(puppetData);
        robot.SetPuppetTrans(puppet);
        return true;
    }

    /// <summary>Queues a robot, which is created in the next frame.</summary>
    public void AddRobotAync(PuppetData puppetData) => toAddDic.TryAdd(puppetData.guid, puppetData);

    public void OnRemoveRobotEvent(string guid)
    {
        toAddDic.Remove(guid);
        if (!robotDic.Remove(guid))
            return;
        robotRootTrans.Child($"robot_{guid}").Destroy();
        robotRootTrans.Child($"puppet_{guid}").Destroy();
    }

    protected override void OnCreate()
    {
        robotRootTrans = Owner.Child(CopyMapManager.strRobotRoot) ?? new SceneObject(CopyMapManager.strRobotRoot, Owner);
        Event.registerOut(nameof(OnRemoveRobotEvent), this, nameof(OnRemoveRobotEvent));
    }

    protected override void OnDestroyed() => Event.deregisterOut(this);

    protected override void OnFrame()
    {
        while (toAddDic.Count > 0)
        {
            var next = toAddDic.GetAt(0).Value;
            toAddDic.RemoveAt(0);
            CreateRobotByData(next);
        }
        intervalTime -= Time.Delta;
        if (intervalTime > 0f)
            return;
        if (AutoCreateRemove)
            AdjustRobotCount(robotDic.Count);
        intervalTime = robotDic.Count < MinRobotCount ? ShortDecisionInterval : LongDecisionInterval;
    }

    /// <summary>Adds a name plate to a robot's figure. It is empty until the scripts set a name.</summary>
    private static void AddPlate(SceneObject figure)
    {
        if (figure.Spawn(CopyManager.namePrefPath) is not { } plate)
            return;
        plate.GetOrAdd<TransBehaiour>().SetFixRotation(new Vector3(PlateTilt, 0f, 0f));
        plate.LocalPosition = new Vector3(0f, PlateHeight, 0f);
        plate.Get<WorldUiPanel>()?.Content?.Child("title")?.Text = "";
    }

    /// <summary>
    /// Adds a robot or sends one away, at random, unless their number would leave the allowed range.
    /// The chance of adding one is 80 % up to the middle of that range, and 40 % above it.
    /// </summary>
    private void AdjustRobotCount(int count)
    {
        if (Preferences.GetInt(DevicePerformance.MemoryLevel) <= 1)
            (MinRobotCount, MaxRobotCount) = (1, 2);
        var addsRobot = Random.Range(0, 10) < (count > (MinRobotCount + MaxRobotCount) / 2 ? 4 : 8);
        if (addsRobot && count < MaxRobotCount && HeroIdList.Count > 0)
            AddRobot();
        else if (!addsRobot && count > MinRobotCount)
            RemoveRobot();
    }

    private void AddRobot()
    {
        if (GetRandomLocation() is var position && position == Vector3.Zero)
            return;
        var hero = HeroIdList[Random.Range(0, HeroIdList.Count)];
        AddRobotAync(new PuppetData { guid = Guid.NewGuid().ToString(), godId = hero, initPos = position });
    }

    private void RemoveRobot()
    {
        if (robotDic.Values.FirstOrDefault(robot => robot.GetBornTime() > MinStaySeconds && !robot.BRemoveWhenWaiting) is not { } oldest)
            return;
        oldest.SetDestination(EndPoint);
        oldest.BRemoveWhenWaiting = true;
    }
}
