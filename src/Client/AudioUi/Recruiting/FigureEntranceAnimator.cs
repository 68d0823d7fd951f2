using Engine;

namespace GameHost;

/// <summary>Plays the entrance of a figure with another animator controller than that of its model.</summary>
public sealed class FigureEntranceAnimator : Component
{
    public AnimatorController? Controller { get; set; }

    protected override void OnCreate()
    {
        if (Controller is null || Owner.Get<Animator>() is not { } animator)
            return;
        animator.Controller = Controller;
        animator.Play(Controller.Start);
    }
}
