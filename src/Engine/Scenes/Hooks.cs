/*
 * Decides by reflection which hooks a component's class overrides, and enters the component only
 * in the lists of those hooks, so that a loop over one hook touches no component without it. A
 * component is added once and stays listed while disabled; whether it is called is checked again
 * on each run. The first-frame hook has its own queue, and HasRunFirstFrame ties the two together:
 * until it is true, the lists skip the component. RunFirstFrames therefore has to run before a
 * newly queued component can get its other hooks.
 */
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>The components that the game loop calls, in one list per hook, in the order of their creation.</summary>
internal sealed class Hooks
{
    private static readonly Dictionary<Type, ComponentHookKinds> Overridden = [];
    /// <summary>
    /// Ids are counted up as objects are constructed, so a lower Id means an earlier creation.
    /// </summary>
    private static readonly Comparer<Component> ByCreation = Comparer<Component>.Create(static (a, b) => a.Id.CompareTo(b.Id));

    private readonly List<Component> pendingFirst = [];
    private readonly List<Component> runningFirst = [];
    private readonly ComponentHookList steps = new(ComponentHookKinds.Step, nameof(Component.OnFixedStep));
    private readonly ComponentHookList frames = new(ComponentHookKinds.Frame, nameof(Component.OnFrame));
    private readonly ComponentHookList lateFrames = new(ComponentHookKinds.Late, nameof(Component.OnLateFrame));
    private readonly ComponentHookList animations = new(ComponentHookKinds.Animation, nameof(Component.OnAnimate));
    private readonly ComponentHookList animationSteps = new(ComponentHookKinds.AnimationStep, nameof(Component.OnAnimationStep));
    private readonly ComponentHookList effects = new(ComponentHookKinds.Effects, nameof(Component.OnEffects));
    private readonly ComponentHookList[] lists;

    public Hooks() => lists = [steps, frames, lateFrames, animations, animationSteps, effects];

    /// <summary>
    /// A further hook needs a flag here, a list that is also in the array, a line in KindsOf and a
    /// case in Call.
    /// </summary>
    [Flags]
    private enum ComponentHookKinds { None = 0, First = 1, Step = 2, Frame = 4, Late = 8, Animation = 16, Effects = 32, AnimationStep = 64 }

    /// <summary>Registers a component when it runs for the first time.</summary>
    public void Add(Component component)
    {
        var kinds = KindsOf(component.GetType());
        // A class without OnFirstFrame counts as having run it, so it is never queued and its
        // other hooks can be called at once. Component.UpdateRunning reads this value right after
        // Add, so it has to be set here.
        component.HasRunFirstFrame = (kinds & ComponentHookKinds.First) == 0;
        foreach (var list in lists)
            list.Add(component, kinds);
    }

    /// <summary>Queues a component that starts to run and has not had its <see cref="Component.OnFirstFrame"/>.</summary>
    public void QueueFirstFrame(Component component) => pendingFirst.Add(component);

    public void RunFirstFrames()
    {
        // A first-frame hook may create or enable components, which queue themselves in turn; the
        // loop repeats until these have had their hook too.
        while (pendingFirst.Count > 0)
        {
            // The batch moves to a second list because a hook that adds to the queue would
            // otherwise change the list being enumerated.
            runningFirst.AddRange(pendingFirst);
            pendingFirst.Clear();
            foreach (var component in runningFirst)
            {
                // A component disabled while it waited is dropped here and queued again when it
                // next starts to run. One that was switched off and on again is in the queue
                // twice, and its second entry is skipped.
                if (component.IsDestroyed || !component.IsRunning || component.HasRunFirstFrame)
                    continue;
                // Set before the call, so a hook that throws is not repeated and the component
                // still gets its other hooks.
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

    private static ComponentHookKinds KindsOf(Type type)
    {
        if (Overridden.TryGetValue(type, out var kinds))
            return kinds;
        // The result is cached per class, so the reflection is done once for each class and not
        // for each component.
        kinds = Kind(nameof(Component.OnFirstFrame), ComponentHookKinds.First)
            | Kind(nameof(Component.OnFixedStep), ComponentHookKinds.Step)
            | Kind(nameof(Component.OnFrame), ComponentHookKinds.Frame)
            | Kind(nameof(Component.OnLateFrame), ComponentHookKinds.Late)
            | Kind(nameof(Component.OnAnimate), ComponentHookKinds.Animation)
            | Kind(nameof(Component.OnEffects), ComponentHookKinds.Effects)
            | Kind(nameof(Component.OnAnimationStep), ComponentHookKinds.AnimationStep);
        Overridden[type] = kinds;
        return kinds;

        ComponentHookKinds Kind(string hook, ComponentHookKinds kind)
        {
            var method = type.GetMethod(hook, BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public, []);
            // GetMethod finds the most derived version. If Component itself declares it, no class
            // in between overrides the hook; an override in an intermediate base class counts for
            // its subclasses too.
            return method!.DeclaringType == typeof(Component) ? ComponentHookKinds.None : kind;
        }
    }

    /// <summary>
    /// The components of one hook. Components may be added and destroyed while the list runs; new ones are called from the next run on.
    /// </summary>
    private sealed class ComponentHookList(ComponentHookKinds kind, string name)
    {
        private readonly List<Component> components = [];
        private readonly List<Component> added = [];
        private bool hasDestroyed;
        /// <summary>
        /// A field and not a local, so that Run still knows after an exception which component
        /// RunAll had reached.
        /// </summary>
        private int position;

        public void Add(Component component, ComponentHookKinds kinds)
        {
            if ((kinds & kind) != 0)
                added.Add(component);
        }

        public void Run()
        {
            // Ids are unique and a component is added once, so the search never finds a match and
            // returns the complement of the insertion index. With Ids 3, 7, 9 and newcomer 8 it
            // returns ~2, and the newcomer goes to index 2.
            foreach (var newcomer in added)
                components.Insert(~components.BinarySearch(newcomer, ByCreation), newcomer);
            added.Clear();
            // RunAll advances the same index, so this loop normally passes once and repeats only
            // after an exception. If component 2 of 5 throws, position is still 2 for the log
            // entry, then becomes 3, and RunAll goes on from there. One try block thus covers a
            // whole stretch of calls.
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
            // Removal waits until the run is over because it would shift the indices that position
            // counts on. A component destroyed after its turn may stay listed until a later run
            // meets it.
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
                case ComponentHookKinds.Step: component.OnFixedStep(); break;
                case ComponentHookKinds.Frame: component.OnFrame(); break;
                case ComponentHookKinds.Late: component.OnLateFrame(); break;
                case ComponentHookKinds.Animation: component.OnAnimate(); break;
                case ComponentHookKinds.AnimationStep: component.OnAnimationStep(); break;
                case ComponentHookKinds.Effects: component.OnEffects(); break;
            }
        }
    }
}
