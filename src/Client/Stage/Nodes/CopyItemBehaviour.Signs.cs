using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>The name over a node, the circle under it and the tip of its duties.</summary>
public abstract partial class CopyItemBehaviour
{
    /// <summary>The states of a name plate: a duty is done here, and a duty wants this monster beaten.</summary>
    public const int Done = 1, IsTarget = 2;

    protected const string FigureHead = "Bip/Copy_Pos/Head_Bind";
    protected const string BuildingHead = "Head_Bind";
    protected const string CircleName = "state_circle";

    /// <summary>The pages of a plate's two colours.</summary>
    protected const int Plain = 0, Marked = 2;

    /// <summary>How far a plate leans back: as far as the camera looks down.</summary>
    protected const float PlateTilt = 45f;

    private const string FootBind = "Bip/Copy_Pos/Foot_Bind";
    private const string TipsName = "duty_effect";
    private const float TipOverHead = 3.5f, TitleHeight = 0.6f, TipOverGround = 2.2f, TipSize = 0.9f;
    private const float CircleHeight = 0.1f, CircleSizePerRadius = 0.3f;

    /// <summary>Whether its plate has a line above the name.</summary>
    protected virtual bool HasTitle => false;

    /// <summary>Where the tip of a duty floats.</summary>
    public Vector3 getSignPos() =>
        Owner.Child(Node.nodeType is >= CopyNodeType.Buff and <= CopyNodeType.Build_SMJT ? BuildingHead : FigureHead) is { } head
            ? head.LocalPosition + new Vector3(0f, HasTitle ? TipOverHead + TitleHeight : TipOverHead, 0f)
            : new Vector3(0f, TipOverGround, 0f);

    /// <summary>Shows this tip in place of any other; none for an empty name. Each is made once, and then only switched.</summary>
    public void BindDutyEffect(string effectName)
    {
        var tips = Owner.Child(TipsName) ?? new SceneObject(TipsName, Owner);
        tips.Active = effectName.Length > 0;
        if (!tips.Active)
            return;
        foreach (var known in tips.Children)
            known.Active = known.Name == effectName;
        if (tips.Child(effectName) is null && tips.Spawn(CopyUtil.DutyTipFolder + effectName, effectName) is { } tip)
            (tip.LocalPosition, tip.Rotation, tip.LocalScale) = (getSignPos(), Quaternion.Identity, new Vector3(TipSize));
    }

    public void UpdateNameState(int nameIndex)
    {
        var plate = Owner.Child(CopyUtil.NamePlate)?.Get<UiPanel>()?.Content;
        plate?.Controller("Ctrl_Color")?.SelectedIndex = nameIndex == IsTarget ? Marked : Plain;
        plate?.Controller("Ctrl_TitleColor")?.SelectedIndex = nameIndex == IsTarget ? Plain : Marked;
    }

    /// <summary>A node with an effect on the ground has no circle.</summary>
    public void UpdateBottomCircle()
    {
        if (CopyUtil.IsPath(Node.effectPath) || Owner.Child(CircleName) is not null)
            return;
        var foot = (Owner.Child(FootBind) ?? Owner).Position with { Y = CircleHeight };
        var size = Owner.Get<CopyObjectBehaviour>()?.footCircleScale ?? Capsule.Radius * CircleSizePerRadius;
        var circle = CopyUtil.GetBottomStatePath(Node.haloHide, Node.nodeType, Node.isBoss);
        Owner.SpawnAt(foot, circle, CircleName)?.LocalScale = new Vector3(size);
    }

    /// <summary>The model's own plate or a new one, not yet turned.</summary>
    protected SceneObject? CreateNamePlate()
    {
        var plate = Owner.Child(CopyUtil.NamePlate) ?? Owner.Spawn(CopyUtil.NamePrefabPath);
        plate?.LocalRotation = Quaternion.Identity;
        return plate;
    }

    /// <summary>Puts a plate at a bind point, or so high when the model lacks that, and turns it to the camera.</summary>
    protected void AttachPlate(SceneObject plate, string? bind, float height, float lean = PlateTilt)
    {
        plate.LocalPosition = (bind is null ? null : Owner.Child(bind))?.LocalPosition ?? new Vector3(0f, height, 0f);
        plate.Rotate(lean, -Owner.LocalEulerAngles.Y);
    }
}
