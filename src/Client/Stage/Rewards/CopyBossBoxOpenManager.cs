using System.Numerics;

namespace GameHost;

/// <summary>The show of a great box, on three rings. It stands below the box, and goes with it.</summary>
public sealed class CopyBossBoxOpenManager : LootReveal
{
    /// <summary>Seconds until the things turn into lights, nearly all at once.</summary>
    public float continueTime = 3f;

    public void ShowEffect(List<string> ModelList)
    {
        ShowReset();
        if (ModelList.Count == 0)
            return;
        foreach (var (model, slot, delay) in AssignPositions(ModelList, Orientation.Count, delay: 0.2f, pause: 0.09f))
            RunAfter(delay, () => CreateObject(model, Orientation[slot], seconds: continueTime - delay + delay / 10f));
        RunAfter(continueTime, () => Owner.LocalScale = Vector3.Zero);
    }

    /// <summary>Lets the effects of the template begin anew.</summary>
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

    private void CreateObject(string model, CoordinateData place, float seconds)
    {
        var position = Owner.Parent?.ToWorld(place.Offset) ?? place.Offset;
        if (ShowItem(model, position, size: 1f, seconds))
            Owner.Parent.SpawnAt(position, "animation/effect/FX_Bossbox_stary01");
    }
}
