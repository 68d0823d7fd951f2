using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Shows the contents of an ordinary box, or of nodes collected without a visit. Destroys its own object at the end.</summary>
public sealed class CopyBoxOpenManager : LootReveal
{
    private const int SlotCount = 13;

    /// <summary>Times in seconds: between two items, of an item's flight, and until an item on the ground turns into a light.</summary>
    private const float Pause = 0.03f, FlightSeconds = 0.5f, RestSeconds = 0.75f;

    /// <summary>The lights that fly from the box to the slots. Those that the template leaves empty are created on demand.</summary>
    public SceneObject?[] Effect = new SceneObject?[SlotCount];

    public void ShowEffect(List<string> ModelList)
    {
        ShowReset();
        if (ModelList.Count == 0)
            return;
        foreach (var (model, slot, delay) in AssignSlots(ModelList, SlotCount, delay: 0.1f, Pause))
            RunAfter(delay, () => EffectPlay(slot, model));
        // The routines that remove the items end with this object, so it must stay until they are done.
        RunAfter(Math.Max(3f, ModelList.Count * Pause + 2f), Owner.Destroy);
    }

    /// <summary>Shows a light at each of these nodes that has an object.</summary>
    public void ShowAutoPickEffect(List<int> gotNodeIdList)
    {
        var floor = SceneObject.Find(CopyManager.ScenePath)?.Get<CopyManager>();
        foreach (var node in gotNodeIdList.Select(id => floor?.GetCopyItemObj(id)).OfType<SceneObject>())
            if (node.Parent.SpawnAt(node.Position, "Animation/effect/FX_dnf_pick") is { } pickLight)
                ReplaceWithLight(node.Position, FlightSeconds, pickLight.Destroy);
        RunAfter(2f, Owner.Destroy);
    }

    public void ShowReset()
    {
        foreach (var light in Effect)
            light?.Active = false;
    }

    protected override void OnCreate() => SetEffectPos(1f);

    /// <summary>Also destroys the lights that fly from the box to its contents, because they are not children of this object.</summary>
    protected override void OnDestroyed() => Array.ForEach(Effect, DungeonSceneObjectExtensions.Destroy);

    private void EffectPlay(int index, string model)
    {
        var slot = Orientation[index];
        if ((Effect[index % Effect.Length] ??= Owner.Parent.SpawnAt(Owner.Position, "animation/effect/FX_wupin_diaoluo")) is { } light)
            (light.EulerAngles, light.Active) = (new Vector3(0f, slot.angle, 0f), true);
        var landing = Owner.Position with { Y = 0f } + slot.Offset;
        RunAfter(FlightSeconds, () => ShowItem(model, landing, size: 0.7f, RestSeconds));
    }
}
