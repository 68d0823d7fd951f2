using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Any node but a monster: an item, a building, somebody to talk to.</summary>
public sealed class CopyNormalBehaviour : CopyItemBehaviour
{
    /// <summary>The kinds of model, a node's "modelType".</summary>
    private const int Building = 0, Figure = 1, Picture = 2;

    /// <summary>The "resourceType" of what floats over the ground.</summary>
    private const int Floating = 1;

    private const float MinFloatHeight = 1.3f, MaxFloatHeight = 1.6f;
    private const float PictureLift = 0.25f;

    /// <summary>How high a name plate hangs over a model without a bind point for it.</summary>
    private const float OverBuilding = 2f, OverFigure = 2.4f, OverPicture = 7.5f;

    /// <summary>What can be touched of a node.</summary>
    private static readonly (Vector3 Centre, float Radius, float Height)
        BuildingBody = (new Vector3(0f, 3f, 0f), 2.5f, 10f), SmallBody = (Vector3.UnitY, 1.5f, 2f);

    /// <summary>The scripts' texts that stand over the names of a theme.</summary>
    private static readonly Dictionary<ThemeTaskType, int> ThemeTitles =
        new() { [ThemeTaskType.Grassland] = 32018, [ThemeTaskType.Forest] = 32041 };

    private bool HasPlate => Node.nodeType is >= CopyNodeType.Buff and <= CopyNodeType.Build_TSCSM
        and not (CopyNodeType.Build_SX_Res or CopyNodeType.Build_ZYJZ_Res);

    public override void TransFrom(BaseDnfRdmNodeCfgCS baseDnfRdmNodeCfg)
    {
        base.TransFrom(baseDnfRdmNodeCfg);
        (nodeBaseInfo.itemid, nodeBaseInfo.nShowType) = (Node.itemid, Node.showtype);
    }

    /// <summary>A building shines until the scripts say that it has nothing more to give. Over a mine the flag goes up then.</summary>
    public override void UpdateBehaviour(CopyItemData copyItemData)
    {
        if (CopyUtil.GlowsOf(Node.nodeType) is not { Length: > 0 } glows)
            return;
        var isSpent = StageScriptQueries.Call<int, bool?>("CopyDataMgr", "GetIsHideCircleEffect", Node.id) is true;
        foreach (var name in glows.Append(CircleName))
            Owner.SetChildrenActive(name, !isSpent);
        if (Node.nodeType != CopyNodeType.Build_ZYJZ || Owner.Child("dnf_qizhi") is not { } flag)
            return;
        flag.Active = isSpent;
        if (isSpent)
            flag.LocalPosition = flag.LocalPosition with { Y = 0f };
    }

    protected override void OnInit()
    {
        Place();
        SetUpNode();
        if (HasPlate && CreateNamePlate() is { } plate)
        {
            AttachNamePlate(plate);
            FillNamePlate(plate.Get<UiPanel>()?.Content);
        }
        UpdateBottomCircle();
    }

    protected override void UpdateCollider()
    {
        var isBuilding = CopyUtil.GlowsOf(Node.nodeType).Length > 0;
        (Capsule.Centre, Capsule.Radius, Capsule.Height) = isBuilding ? BuildingBody : SmallBody;
        var middle = Owner.Child("Center")?.LocalPosition;
        if (Node.modelType == Picture)
            Capsule.Centre = new Vector3(0f, middle?.Y ?? 0f, 0f);
        else if (Node is { modelType: Building, trigger: TriggerType.BuildOccupy } && middle is { } marked)
            Capsule.Centre = marked with { X = 0f };
    }

    private void Place()
    {
        Owner.LocalScale = Node.vecScale;
        if (Node.resourceType == Floating)
            Float(MinFloatHeight, MaxFloatHeight);
        else
            Owner.Position = Node.vecPostion + new Vector3(0f, Node.modelType == Picture ? PictureLift : 0f, 0f);
        if (Node.nodeType == CopyNodeType.Item || (Node.modelType == Figure && (HasPlate || Node.trigger == TriggerType.BuildOccupy)))
            Owner.LocalEulerAngles = new Vector3(0f, Node.rotate, 0f);
    }

    private void Float(float low, float high)
    {
        Owner.Position = Node.vecPostion with { Y = low };
        Game.Current.Tweens.Start(low, high, 1f, height => Owner.Position = Owner.Position with { Y = height })
            .SetEase(Ease.Linear).SetRepeat(-1, backAndForth: true).SetTarget(Owner);
    }

    protected override bool HasTitle => ThemeTitles.ContainsKey(Node.themeTaskType);

    private void AttachNamePlate(SceneObject plate)
    {
        if (Node.modelType == Building)
            AttachPlate(plate, BuildingHead, OverBuilding);
        else if (Node.modelType == Figure)
            AttachPlate(plate, Node.nodeType == CopyNodeType.Build_ZYJZ ? BuildingHead : FigureHead, OverFigure);
        else if (Node.modelType == Picture)
            AttachPlate(plate, null, OverPicture, -PlateTilt);
    }

    private void FillNamePlate(UiComponent? plate)
    {
        var level = Node.nodeType == CopyNodeType.Build_XYC ? $" LV.{InstanceManager.CopyData.getCopyData().m_wishWellLevel}" : "";
        plate?.Child("title")?.Text = Node.name + level;
        if (ThemeTitles.TryGetValue(Node.themeTaskType, out var title))
            plate?.Child("titleTop")?.Text = StageScriptQueries.Call<int, string>("utils", "GetTextById", title) ?? "";
        plate?.Controller("Ctrl_ShowTop")?.SelectedIndex = 1;
        plate?.Controller("Ctrl_TitleColor")?.SelectedIndex = Marked;
    }
}
