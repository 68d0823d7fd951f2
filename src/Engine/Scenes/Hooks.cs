using System.Reflection;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>The components that the game loop calls, in one list per hook, in the order of their creation.</summary>
internal sealed class Hooks
{
    private static readonly Dictionary<Type, HookKinds> Overridden = [];
    private static readonly Comparer<Component> ByCreation = Comparer<Component>.Create(static (a, b) => a.Id.CompareTo(b.Id));

    private readonly List<Component> pendingFirst = [];
    private readonly List<Component> runningFirst = [];
    private readonly HookList steps = new(HookKinds.Step, nameof(Component.OnFixedStep));
    private readonly HookList frames = new(HookKinds.Frame, nameof(Component.OnFrame));
    private readonly HookList lateFrames = new(HookKinds.Late, nameof(Component.OnLateFrame));
    private readonly HookList animations = new(HookKinds.Animation, nameof(Component.OnAnimate));
    private readonly HookList animationSteps = new(HookKinds.AnimationStep, nameof(Component.OnAnimationStep));
    private readonly HookList effects = new(HookKinds.Effects, nameof(Component.OnEffects));
    private readonly HookList[] lists;

    public Hooks() => lists = [steps, frames, lateFrames, animations, animationSteps, effects];

    [Flags]
    private enum HookKinds { None = 0, First = 1, Step = 2, Frame = 4, Late = 8, Animation = 16, Effects = 32, AnimationStep = 64 }

    /// <summary>Registers a component when it runs for the first time.</summary>
    public void Add(Component component)
    {
        var kinds = KindsOf(component.GetType());
        component.HasRunFirstFrame = (kinds & HookKinds.First) == 0;
        foreach (var list in lists)
            list.Add(component, kinds);
    }

    /// <summary>Queues a component that starts to run and has not had its <see cref="Component.OnFirstFrame"/>.</summary>
    public void QueueFirstFrame(Component component) => pendingFirst.Add(component);

    public void RunFirstFrames()
    {
        while (pendingFirst.Count > 0)
        {
            runningFirst.AddRange(pendingFirst);
            pendingFirst.Clear();
            foreach (var component in runningFirst)
            {
                if (component.IsDestroyed || !component.IsRunning || component.HasRunFirstFrame)
                    continue;
                component.HasRunFirstFrame = true;
                try
                {
                    component.OnFirstFrame();
                }
                catch (Exception exception)
                {
                    Log.Failure($"OnFirstFrame of {component.Describe()}", exception);
                }
            }
            runningFirst.Clear();
        }
    }

    public void RunSteps() => steps.Run();

    public void RunFrames() => frames.Run();

    public void RunLateFrames() => lateFrames.Run();

    public void RunAnimations() => animations.Run();

    public void RunAnimationSteps() => animationSteps.Run();

    public void RunEffects() => effects.Run();

    private static HookKinds KindsOf(Type type)
    {
        if (Overridden.TryGetValue(type, out var kinds))
            return kinds;
        kinds = Kind(nameof(Component.OnFirstFrame), HookKinds.First) | Kind(nameof(Component.OnFixedStep), HookKinds.Step)
            | Kind(nameof(Component.OnFrame), HookKinds.Frame) | Kind(nameof(Component.OnLateFrame), HookKinds.Late)
            | Kind(nameof(Component.OnAnimate), HookKinds.Animation) | Kind(nameof(Component.OnEffects), HookKinds.Effects)
            | Kind(nameof(Component.OnAnimationStep), HookKinds.AnimationStep);
        Overridden[type] = kinds;
        return kinds;

        HookKinds Kind(string hook, HookKinds kind)
        {
            var method = type.GetMethod(hook, BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public, []);
            return method!.DeclaringType == typeof(Component) ? HookKinds.None : kind;
        }
    }

    /// <summary>
    /// The components of one hook. Components may be added and destroyed while the list runs; new ones are called from the next run on.
    /// </summary>
    private sealed class HookList(HookKinds kind, string name)
    {
        private readonly List<Component> components = [];
        private readonly List<Component> added = [];
        private bool hasDestroyed;
        private int position;

        public void Add(Component component, HookKinds kinds)
        {
            if ((kinds & kind) != 0)
                added.Add(component);
        }

        public void Run()
        {
            foreach (var newcomer in added)
                components.Insert(~components.BinarySearch(newcomer, ByCreation), newcomer);
            added.Clear();
            for (position = 0; position < components.Count; position++)
            {
                try
                {
                    RunAll();
                }
                catch (Exception exception)
                {
                    Log.Failure($"{name} of {components[position].Describe()}", exception);
                }
            }
            if (hasDestroyed)
                components.RemoveAll(static c => c.IsDestroyed);
            hasDestroyed = false;
        }

        private void RunAll()
        {
            for (; position < components.Count; position++)
            {
                var component = components[position];
                if (component.IsDestroyed)
                    hasDestroyed = true;
                else if (component.IsRunning && component.HasRunFirstFrame)
                    Call(component);
            }
        }

        /// <summary>A battle makes thousands of these calls per step, so they avoid delegates.</summary>
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        private void Call(Component component)
        {
            switch (kind)
            {
                case HookKinds.Step: component.OnFixedStep(); break;
                case HookKinds.Frame: component.OnFrame(); break;
                case HookKinds.Late: component.OnLateFrame(); break;
                case HookKinds.Animation: component.OnAnimate(); break;
                case HookKinds.AnimationStep: component.OnAnimationStep(); break;
                case HookKinds.Effects: component.OnEffects(); break;
            }
        }
    }
}
