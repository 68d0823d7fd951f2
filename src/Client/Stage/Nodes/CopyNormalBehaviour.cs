using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>The object of any node that is not a monster: an item, a building or a character to talk to.</summary>
public sealed class CopyNormalBehaviour : CopyItemBehaviour
{
    /// <summary>
    /// Values of a node's "modelType": the node looks like a building (BuildingModel), a figure (FigureModel) or a sprite (SpriteModel).
    /// </summary>
    private const int BuildingModel = 0, FigureModel = 1, SpriteModel = 2;

    /// <summary>Value of a node's "resourceType" that makes its model float above the ground.</summary>
    private const int FloatingResourceType = 1;

    private const float MinFloatHeight = 1.3f, MaxFloatHeight = 1.6f;
    private const float SpriteHeight = 0.25f;

    /// <summary>
    /// Height of the name plate for a building whose model has no bind point for it. FigurePlateHeight and SpritePlateHeight are those for
    /// other models.
    /// </summary>
    private const float BuildingPlateHeight = 2f, FigurePlateHeight = 2.4f, SpritePlateHeight = 7.5f;

    /// <summary>Collider for a building whose model has none of its own. It receives the player's taps.</summary>
    private static readonly (Vector3 Centre, float Radius, float Height) BuildingCapsule = (new Vector3(0f, 3f, 0f), 2.5f, 10f);

    /// <summary>Collider for a node that is not a building, if its model has none of its own.</summary>
    private static readonly (Vector3 Centre, float Radius, float Height) SmallCapsule = (Vector3.UnitY, 1.5f, 2f);

    /// <summary>Text ids of the titles that a theme's nodes show above their names.</summary>
    private static readonly Dictionary<ThemeTaskType, int> ThemeTitles =
        new() { [ThemeTaskType.Grassland] = 32018, [ThemeTaskType.Forest] = 32041 };

    private bool HasPlate => Node.nodeType is >= CopyNodeType.Buff and <= CopyNodeType.Build_TSCSM
        and not (CopyNodeType.Build_SX_Res or CopyNodeType.Build_ZYJZ_Res);

    public override void TransFrom(BaseDnfRdmNodeCfgCS baseDnfRdmNodeCfg)
    {
        base.TransFrom(baseDnfRdmNodeCfg);
        (nodeBaseInfo.itemid, nodeBaseInfo.nShowType) = (Node.itemid, Node.showtype);
    }

    /// <summary>A building glows until the scripts report that it has nothing more to give. A mine then raises its flag.</summary>
    public override void UpdateBehaviour(CopyItemData copyItemData)
    {
        if (CopyUtil.GlowNamesOf(Node.nodeType) is not { Length: > 0 } glows)
            return;
        var isSpent = DungeonToScriptCalls.Call<int, bool?>("CopyDataMgr", "GetIsHideCircleEffect", Node.id) is true;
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
            FillNamePlate(plate.Get<WorldUiPanel>()?.Content);
        }
        UpdateBottomCircle();
    }

    protected override void UpdateCollider()
    {
        var isBuilding = CopyUtil.GlowNamesOf(Node.nodeType).Length > 0;
        var capsule = isBuilding ? BuildingCapsule : SmallCapsule;
        Capsule.Centre = capsule.Centre;
        Capsule.Radius = capsule.Radius;
        Capsule.Height = capsule.Height;
        var middle = Owner.Child("Center")?.LocalPosition;
        if (Node.modelType == SpriteModel)
            Capsule.Centre = new Vector3(0f, middle?.Y ?? 0f, 0f);
        else if (Node is { modelType: BuildingModel, trigger: TriggerType.BuildOccupy } && middle is { } marked)
            Capsule.Centre = marked with { X = 0f };
    }

    private void Place()
    {
        Owner.LocalScale = Node.vecScale;
        if (Node.resourceType == FloatingResourceType)
            Float(MinFloatHeight, MaxFloatHeight);
        else
            Owner.Position = Node.vecPostion + new Vector3(0f, Node.modelType == SpriteModel ? SpriteHeight : 0f, 0f);
        if (Node.nodeType == CopyNodeType.Item || (Node.modelType == FigureModel && (HasPlate || Node.trigger == TriggerType.BuildOccupy)))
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
        if (Node.modelType == BuildingModel)
            AttachPlate(plate, BuildingHeadPath, BuildingPlateHeight);
        else if (Node.modelType == FigureModel)
            AttachPlate(plate, Node.nodeType == CopyNodeType.Build_ZYJZ ? BuildingHeadPath : FigureHeadPath, FigurePlateHeight);
        else if (Node.modelType == SpriteModel)
            AttachPlate(plate, null, SpritePlateHeight, -PlateTilt);
    }

    private void FillNamePlate(UiComponent? plate)
    {
        var level = Node.nodeType == CopyNodeType.Build_XYC ? $" LV.{InstanceManager.CopyData.getCopyData().m_wishWellLevel}" : "";
        plate?.Child("title")?.Text = Node.name + level;
        if (ThemeTitles.TryGetValue(Node.themeTaskType, out var title))
            plate?.Child("titleTop")?.Text = DungeonToScriptCalls.Call<int, string>("utils", "GetTextById", title) ?? "";
        plate?.Controller("Ctrl_ShowTop")?.SelectedIndex = 1;
        plate?.Controller("Ctrl_TitleColor")?.SelectedIndex = HighlightColorPage;
    }
}
