using System.Numerics;

namespace GameHost;

/// <summary>Shows the contents of a large box in three rings. Its object is a child of the box, and is destroyed with it.</summary>
public sealed class CopyBossBoxOpenManager : LootReveal
{
    /// <summary>Seconds until the items turn into lights, nearly all at the same time.</summary>
    public float continueTime = 3f;

    public void ShowEffect(List<string> ModelList)
    {
        ShowReset();
        if (ModelList.Count == 0)
            return;
        foreach (var (model, slot, delay) in AssignSlots(ModelList, Orientation.Count, delay: 0.2f, interval: 0.09f))
            RunAfter(delay, () => CreateObject(model, Orientation[slot], seconds: continueTime - delay + delay / 10f));
        RunAfter(continueTime, () => Owner.LocalScale = Vector3.Zero);
    }

    /// <summary>Restarts the effects of the template.</summary>
    public void ShowReset()
    {
        Owner.Active = false;
        Owner.Active = true;
    }

    protected override void OnCreate()
    {
        SetEffectPos(1f);
        SetEffectPos(1.5f);
        SetEffectPos(2f);
    }

    private void CreateObject(string model, CoordinateData slot, float seconds)
    {
        var position = Owner.Parent?.ToWorld(slot.Offset) ?? slot.Offset;
        if (ShowItem(model, position, size: 1f, seconds))
            Owner.Parent.SpawnAt(position, "animation/effect/FX_Bossbox_stary01");
    }
}
