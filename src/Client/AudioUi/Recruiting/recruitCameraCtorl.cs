using System.Numerics;
using System.Text.Json.Nodes;
using Engine;

namespace GameHost;

/// <summary>
/// The camera of the recruiting scene. Scripts pass it the drawn cards one by one. For each, it flies to its next waypoint, places the
/// card's model on the next slot, and requests another card when the model has finished its introduction.
/// </summary>
public sealed partial class recruitCameraCtorl : Component
{
    private const string NextEvent = "WND_EVENT_RECRUIT_NEXT";
    private const string FinishEvent = "WND_EVENT_RECRUIT_FINISH";
    private const int NoCard = -1;
    private const int ItemKind = 9;

    /// <summary>
    /// Maximum number of cards in a short draw, at whose end the camera stays at the last card. At the end of a longer draw it moves on, to
    /// show all cards.
    /// </summary>
    private const int MaxShortDraw = 2;
    private const float MoveDelay = 0.1f;
    private const float MoveSeconds = 0.55f;

    private static readonly Vector3 PositionOnSlot = new(0f, 0f, 0.013f);
    private static readonly Vector3 RotationOnSlot = new(90f, 180f, 180f);

    public SceneObject[] wayPoints = [];

    /// <summary>Index of the next waypoint, which equals the number of placed cards.</summary>
    public int wayPointsIndex;

    private ParticleSystem? pRecuitEffect;
    private int corpsBased;
    private int corpsSuper;
    private string corpsName = "";
    private string corpsRes = "";

    /// <summary>
    /// False while the last recruited model plays its introduction. When that is over, the next card is requested from the scripts.
    /// </summary>
    private bool isIntroductionOver;
    private SceneObject? pRecruitModelobj;

    /// <summary>Initialises the component. Clears the list of placed models, without returning them to their pools.</summary>
    public void Awake()
    {
        pRecuitEffect = Owner.Get<ParticleSystem>();
        (objectPoolDic, isIntroductionOver) = ([], false);
    }

    /// <summary>Shows the next card: an item if <paramref name="nCorpsSuper"/> is 9, otherwise a corps. The id −1 ends the draw.</summary>
    public void DoCardMoveTo(int nCorpsBased, int nCorpsSuper, string resPath)
    {
        if (wayPointsIndex > wayPoints.Length)
            return;
        corpsBased = nCorpsBased;
        corpsSuper = nCorpsSuper;
        isIntroductionOver = true;
        if (nCorpsBased == NoCard && wayPointsIndex <= MaxShortDraw)
        {
            RaiseScreenEvent(FinishEvent);
            return;
        }
        (corpsName, corpsRes) = ($"{(nCorpsSuper == ItemKind ? "Item" : "Corps")}{nCorpsBased}{wayPointsIndex}", resPath);
        if (wayPoints.ElementAtOrDefault(wayPointsIndex) is not { } stop)
            return;
        Game.Current.Tweens.Start(Owner.Position, stop.Position, MoveSeconds, position => Owner.Position = position)
            .SetDelay(MoveDelay).SetEase(Ease.ExpoOut).SetTarget(this).OnComplete(AnimationEnd);
    }

    /// <summary>Called when the camera has arrived at its waypoint.</summary>
    public void AnimationEnd()
    {
        if (corpsBased == NoCard)
        {
            RaiseScreenEvent(FinishEvent);
            return;
        }
        Log.Info("AnimationEnd end : ");
        AddRecruitObjectPoolDic(corpsName, corpsRes);
        pRecruitModelobj = GetRecruitPoolObject(corpsName);
        if (pRecruitModelobj is null)
            RaiseScreenEvent(NextEvent);
        else
            Place(pRecruitModelobj);
    }

    public void playRecuitEffect() => pRecuitEffect?.Play();

    protected override void OnCreate() => Awake();

    protected override void OnFrame()
    {
        if (isIntroductionOver || pRecruitModelobj?.Get<CRecruitModelShow>()?.getShowActionFinish() != true)
            return;
        isIntroductionOver = true;
        RaiseScreenEvent(NextEvent);
    }

    private static void RaiseScreenEvent(string eventName) => GameToScreenEventSender.Raise(eventName, new JsonObject());

    private static float ScaleOf(int card) => card switch { 13 => 0.32f, 19 => 0.37f, _ => 0.41f };

    private void Place(SceneObject model)
    {
        if (corpsSuper == ItemKind)
            ShowItem(model.Child("UIPanel")?.Get<WorldUiPanel>()?.Content);
        objectPoolDic[corpsName] = model;
        model.Parent = SceneObject.Find($"recruit{++wayPointsIndex:00}");
        model.SetLocal(PositionOnSlot, RotationMath.FromEuler(RotationOnSlot), new Vector3(ScaleOf(corpsBased)));
        model.Add<CRecruitModelShow>();
        isIntroductionOver = false;
    }

    private void ShowItem(UiComponent? panel)
    {
        if (panel is null || InstanceManager.Config.getBaseDataConfigByDefId(corpsBased) is not { } item)
            return;
        panel.Icon = item.sIcon ?? "";
        panel.Controller("Ctrl_Quality")?.SelectedIndex = item.nQuality;
    }
}
