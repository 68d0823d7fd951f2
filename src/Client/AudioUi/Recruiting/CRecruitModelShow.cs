using Engine;

namespace GameHost;

/// <summary>Knows when a recruit has shown himself: when he stands idle, or earlier if an event of his clip says so.</summary>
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

    /// <summary>What cannot move has nothing to show, and nobody shall wait for it.</summary>
    protected override void OnFrame() => bShowActionFinish |= pRecruitModel?.CurrentState is null or "" or "Idle";
}
