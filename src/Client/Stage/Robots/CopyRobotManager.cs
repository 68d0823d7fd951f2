using System.Numerics;
using Engine;
using Zaro;

namespace GameHost;

/// <summary>
/// Lets other armies wander over a floor, so that it looks inhabited. Each is a figure on the ground that follows an unseen puppet, which
/// does the walking.
/// </summary>
public sealed partial class CopyRobotManager : Component
{
    /// <summary>Seconds that a robot stays at least.</summary>
    private const float MinStaySeconds = 60f;

    private const int Attempts = 11;
    private const float PlateLean = 45f, PlateHeight = 4f;

    /// <summary>Seconds between two decisions while there are too few robots, and otherwise.</summary>
    private const float QuickDecisions = 2f, SlowDecisions = 5f;

    private readonly Dictionary<string, RobotMoveBehaviour> robotDic = [];
    private readonly OrderedDictionary<string, PuppetData> toAddDic = [];
    private SceneObject robotRootTrans = null!;
    private float intervalTime;

    /// <summary>Where they leave the floor.</summary>
    public Vector3 EndPoint { get; set; }

    private static RandomSource Random => RandomSource.Cosmetic;

    /// <summary>A point of the robots' ground; zero when none was found.</summary>
    public static Vector3 GetRandomLocation()
    {
        var (vertices, indices, areas) = Game.Current.Navigation.Triangulate();
        for (var attempt = 0; attempt < Attempts && areas.Length > 0; attempt++)
        {
            var triangle = Random.Range(0, areas.Length - 1);
            if (areas[triangle] == PuppetAreaIndex)
                return Vector3.Lerp(Vector3.Lerp(Corner(0), Corner(1), Random.NextFraction()), Corner(2), Random.NextFraction());

            Vector3 Corner(int i) => vertices[indices[triangle * 3 + i]];
        }
        return Vector3.Zero;
    }

    public string GetRobotModel(int godId) => InstanceManager.Config.getBaseHeroInfoById(godId)?.robotModel ?? "";

    /// <summary>False when there is one of this key, or no figure for it.</summary>
    public bool CreateRobotByData(PuppetData puppetData)
    {
        var key = puppetData.guid;
        if (robotDic.ContainsKey(key) || robotRootTrans.Spawn(GetRobotModel(puppetData.godId), $"robot_{key}") is not { } figure)
            return false;
        (figure.LocalPosition, figure.LocalScale) = (puppetData.initPos, Vector3.One);
        ArmyModelParts.HideAll(figure);
        AddPlate(figure);
        var puppet = new SceneObject($"puppet_{key}", robotRootTrans) { LocalPosition = puppetData.initPos with { Y = PuppetLineY } };
        puppet.AddAgent(puppetData.speed, puppetData.angularSpeed, puppetData.acceleration, PuppetAreaMask);
        var robot = robotDic[key] = figure.Add<RobotMoveBehaviour>();
        robot.InitByPuppetData(puppetData);
        robot.SetPuppetTrans(puppet);
        return true;
    }

    /// <summary>It comes in the next frame.</summary>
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
            UpdateCount(robotDic.Count);
        intervalTime = robotDic.Count < MinRobotCount ? QuickDecisions : SlowDecisions;
    }

    /// <summary>It has no name on it until the scripts write one.</summary>
    private static void AddPlate(SceneObject figure)
    {
        if (figure.Spawn(CopyManager.namePrefPath) is not { } plate)
            return;
        plate.GetOrAdd<TransBehaiour>().SetFixRotation(new Vector3(PlateLean, 0f, 0f));
        plate.LocalPosition = new Vector3(0f, PlateHeight, 0f);
        plate.Get<UiPanel>()?.Content?.Child("title")?.Text = "";
    }

    /// <summary>A thin floor fills quickly: up to the middle of the band 8 of 10 decisions bring a robot, above it 4.</summary>
    private void UpdateCount(int count)
    {
        if (Preferences.GetInt(DevicePerformance.MemoryLevel) <= 1)
            (MinRobotCount, MaxRobotCount) = (1, 2);
        var brings = Random.Range(0, 10) < (count > (MinRobotCount + MaxRobotCount) / 2 ? 4 : 8);
        if (brings && count < MaxRobotCount && HeroIdList.Count > 0)
            AddRobot();
        else if (!brings && count > MinRobotCount)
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
