using Engine;

namespace GameHost;

/// <summary>Detects when a recruit's model has finished its introduction: when it is idle, or earlier, at an animation event.</summary>
public sealed class CRecruitModelShow : Component
{
    private Animator? pRecruitModel;
    private bool bShowActionFinish;

    public bool getShowActionFinish() => bShowActionFinish;

    public void playModelShowAction()
    {
        if (pRecruitModel is null)
            return;
        bShowActionFinish = false;
        pRecruitModel.Play("Show");
    }

    public void eventModelShowActionFinish() => bShowActionFinish = true;

    public void eventBoxShowActionFinish() => bShowActionFinish = true;

    protected override void OnCreate() => pRecruitModel = Owner.Get<Animator>();

    /// <summary>
    /// Records when the model's introduction is over. A model without animations counts as finished, so that scripts do not wait for it.
    /// </summary>
    protected override void OnFrame() => bShowActionFinish |= pRecruitModel?.CurrentState is null or "" or "Idle";
}
