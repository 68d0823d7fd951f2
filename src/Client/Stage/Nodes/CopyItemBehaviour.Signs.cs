using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>A node's name plate, the circle under it, and the marker of its duties.</summary>
public abstract partial class CopyItemBehaviour
{
    /// <summary>
    /// States of a node's name plate, which decide its colour: a duty's condition was met at the node (ConditionMet), or a duty requires
    /// beating this monster (MustBeBeaten).
    /// </summary>
    public const int ConditionMet = 1, MustBeBeaten = 2;

    protected const string FigureHeadPath = "Bip/Copy_Pos/Head_Bind";
    protected const string BuildingHeadPath = "Head_Bind";
    protected const string CircleName = "state_circle";

    /// <summary>
    /// Pages of the controllers that colour the texts on a name plate: PlainColorPage for the normal colour, HighlightColorPage for the
    /// highlighted one.
    /// </summary>
    protected const int PlainColorPage = 0, HighlightColorPage = 2;

    /// <summary>
    /// Angle by which a name plate leans back, in degrees. It matches the pitch of the camera, so that the plate faces the player.
    /// </summary>
    protected const float PlateTilt = 45f;

    private const string FootBind = "Bip/Copy_Pos/Foot_Bind";
    private const string TipsName = "duty_effect";
    private const float TipOverHead = 3.5f, TipOverName = 2.65f, TitleHeight = 0.75f, TipOverGround = 2.2f, TipSize = 0.9f;
    private const float CircleHeight = 0.1f, CircleSizePerRadius = 0.3f;

    /// <summary>Whether the name plate has a title above the name.</summary>
    protected virtual bool HasTitle => false;

    /// <summary>
    /// Local position of the duty marker. Over a name plate, the marker is in the plate's plane: right above the head it would cover the
    /// name wherever the camera looks down more steeply, as at the lower edge of the screen.
    /// </summary>
    public Vector3 getSignPos()
    {
        var isBuilding = Node.nodeType is >= CopyNodeType.Buff and <= CopyNodeType.Build_SMJT;
        if (Owner.Child(isBuilding ? BuildingHeadPath : FigureHeadPath) is not { } head)
            return new Vector3(0f, TipOverGround, 0f);
        if (Owner.Child(CopyUtil.NamePlate) is not { } plate)
            return head.LocalPosition + new Vector3(0f, TipOverHead, 0f);
        var height = HasTitle ? TipOverName + TitleHeight : TipOverName;
        return head.LocalPosition + Vector3.Transform(new Vector3(0f, height, 0f), plate.LocalRotation);
    }

    /// <summary>
    /// Shows this duty marker in place of any other; an empty name hides it. Each marker is created once, and then only toggled.
    /// </summary>
    public void BindDutyEffect(string effectName)
    {
        var tips = Owner.Child(TipsName) ?? new SceneObject(TipsName, Owner);
        tips.Active = effectName.Length > 0;
        if (!tips.Active)
            return;
        foreach (var known in tips.Children)
            known.Active = known.Name == effectName;
        if (tips.Child(effectName) is null && tips.Spawn(CopyUtil.DutyTipFolder + effectName, effectName) is { } tip)
        {
            tip.LocalPosition = getSignPos();
            tip.Rotation = Quaternion.Identity;
            tip.LocalScale = new Vector3(TipSize);
        }
    }

    /// <summary>Colours the name plate for <see cref="ConditionMet"/> or <see cref="MustBeBeaten"/>.</summary>
    public void UpdateNameState(int nameIndex)
    {
        var plate = Owner.Child(CopyUtil.NamePlate)?.Get<WorldUiPanel>()?.Content;
        plate?.Controller("Ctrl_Color")?.SelectedIndex = nameIndex == MustBeBeaten ? HighlightColorPage : PlainColorPage;
        plate?.Controller("Ctrl_TitleColor")?.SelectedIndex = nameIndex == MustBeBeaten ? PlainColorPage : HighlightColorPage;
    }

    /// <summary>Adds the circle under the node, unless the node has a ground effect.</summary>
    public void UpdateBottomCircle()
    {
        if (CopyUtil.IsPath(Node.effectPath) || Owner.Child(CircleName) is not null)
            return;
        var foot = (Owner.Child(FootBind) ?? Owner).Position with { Y = CircleHeight };
        var size = Owner.Get<CopyObjectBehaviour>()?.footCircleScale ?? Capsule.Radius * CircleSizePerRadius;
        var circle = CopyUtil.GetBottomStatePath(Node.haloHide, Node.nodeType, Node.isBoss);
        Owner.SpawnAt(foot, circle, CircleName)?.LocalScale = new Vector3(size);
    }

    /// <summary>
    /// Returns the node's name plate with its rotation reset. Creates the plate unless the model already has one;
    /// null if its template is missing.
    /// </summary>
    protected SceneObject? CreateNamePlate()
    {
        var plate = Owner.Child(CopyUtil.NamePlate) ?? Owner.Spawn(CopyUtil.NamePrefabPath);
        plate?.LocalRotation = Quaternion.Identity;
        return plate;
    }

    /// <summary>
    /// Moves a name plate to a bind point of the model, or to <paramref name="height"/>
    /// if the model lacks it, and turns the plate to the camera.
    /// </summary>
    protected void AttachPlate(SceneObject plate, string? bind, float height, float lean = PlateTilt)
    {
        plate.LocalPosition = (bind is null ? null : Owner.Child(bind))?.LocalPosition ?? new Vector3(0f, height, 0f);
        plate.Rotate(lean, -Owner.LocalEulerAngles.Y);
    }
}
