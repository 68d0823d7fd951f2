using Engine;

namespace GameHost;

/// <summary>Lets a figure come on the scene by another controller than that of its model.</summary>
public sealed class EntranceAnimation : Component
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
