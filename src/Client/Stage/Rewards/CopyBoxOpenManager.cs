using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>The show of an ordinary box, and that of nodes which are collected without a visit. It ends its own object.</summary>
public sealed class CopyBoxOpenManager : LootReveal
{
    private const int SlotCount = 13;

    /// <summary>Seconds between two things, that one flies, and that it lies.</summary>
    private const float Pause = 0.03f, Flight = 0.5f, RestSeconds = 0.75f;

    /// <summary>
    /// The lights that go from the box to the places; those that the template leaves empty are made when they are needed.
    /// </summary>
    public SceneObject?[] Effect = new SceneObject?[SlotCount];

    public void ShowEffect(List<string> ModelList)
    {
        ShowReset();
        if (ModelList.Count == 0)
            return;
        foreach (var (model, slot, delay) in AssignPositions(ModelList, SlotCount, delay: 0.1f, Pause))
            RunAfter(delay, () => EffectPlay(slot, model));
        // What still lies there when the show ends would never be taken away.
        RunAfter(Math.Max(3f, ModelList.Count * Pause + 2f), Owner.Destroy);
    }

    /// <summary>A light over each of these nodes that has an object.</summary>
    public void ShowAutoPickEffect(List<int> gotNodeIdList)
    {
        var floor = SceneObject.Find(CopyManager.ScenePath)?.Get<CopyManager>();
        foreach (var node in gotNodeIdList.Select(id => floor?.GetCopyItemObj(id)).OfType<SceneObject>())
            if (node.Parent.SpawnAt(node.Position, "Animation/effect/FX_dnf_pick") is { } pickLight)
                ReplaceWithLight(node.Position, Flight, pickLight.Destroy);
        RunAfter(2f, Owner.Destroy);
    }

    public void ShowReset()
    {
        foreach (var light in Effect)
            light?.Active = false;
    }

    protected override void OnCreate() => SetEffectPos(1f);

    /// <summary>Its lights are used up with it.</summary>
    protected override void OnDestroyed() => Array.ForEach(Effect, StageObjectExtensions.Destroy);

    private void EffectPlay(int index, string model)
    {
        var place = Orientation[index];
        if ((Effect[index % Effect.Length] ??= Owner.Parent.SpawnAt(Owner.Position, "animation/effect/FX_wupin_diaoluo")) is { } light)
            (light.EulerAngles, light.Active) = (new Vector3(0f, place.angle, 0f), true);
        var landing = Owner.Position with { Y = 0f } + place.Offset;
        RunAfter(Flight, () => ShowItem(model, landing, size: 0.7f, RestSeconds));
    }
}
