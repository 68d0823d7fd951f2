/*
 * Places a monster node's object and adds its name plate and circle. The base TransFrom stores the
 * node and calls OnInit, so both are done before SpeakType is copied.
 */
using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>The object of a monster node.</summary>
public sealed class CopyMonsterBehaviour : CopyItemBehaviour
{
    public override void TransFrom(BaseDnfRdmNodeCfgCS baseDnfRdmNodeCfg)
    {
        base.TransFrom(baseDnfRdmNodeCfg);
        nodeBaseInfo.SpeakType = Node.speaktype;
    }

    protected override void OnInit()
    {
        Owner.Position = Node.vecPostion;
        Owner.LocalScale = Node.vecScale;
        // Must precede AttachPlate, which subtracts this turn to keep the plate towards the
        // camera.
        Owner.LocalEulerAngles = new Vector3(0f, Node.rotate, 0f);
        SetUpNode();
        if (CreateNamePlate() is { } plate)
        {
            AttachPlate(plate, FigureHeadPath, 2.4f);
            var plateContent = plate.Get<WorldUiPanel>()?.Content;
            plateContent?.Child("title")?.Text = Node.name ?? "";
            plateContent?.Controller("Ctrl_Color")?.SelectedIndex = HighlightColorPage;
            plateContent?.Controller("Ctrl_ShowTop")?.SelectedIndex = 0;
        }
        Owner.SetChildrenActive("HpSlider(Clone)", false);
        // Comes after the placement because the circle is spawned at the foot's world position.
        UpdateBottomCircle();
    }
}
