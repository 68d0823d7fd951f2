using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>A node that is a monster.</summary>
public sealed class CopyMonsterBehaviour : CopyItemBehaviour
{
    public override void TransFrom(BaseDnfRdmNodeCfgCS baseDnfRdmNodeCfg)
    {
        base.TransFrom(baseDnfRdmNodeCfg);
        nodeBaseInfo.SpeakType = Node.speaktype;
    }

    protected override void OnInit()
    {
        (Owner.Position, Owner.LocalScale, Owner.LocalEulerAngles) = (Node.vecPostion, Node.vecScale, new Vector3(0f, Node.rotate, 0f));
        SetUpNode();
        if (CreateNamePlate() is { } plate)
        {
            AttachPlate(plate, FigureHead, 2.4f);
            var words = plate.Get<UiPanel>()?.Content;
            words?.Child("title")?.Text = Node.name ?? "";
            words?.Controller("Ctrl_Color")?.SelectedIndex = Marked;
            words?.Controller("Ctrl_ShowTop")?.SelectedIndex = 0;
        }
        Owner.SetChildrenActive("HpSlider(Clone)", false);
        UpdateBottomCircle();
    }
}
