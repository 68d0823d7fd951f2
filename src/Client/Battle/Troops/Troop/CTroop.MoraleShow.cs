/*
 * Morale changes queue the name of an effect, and the frame update plays the queue in order,
 * starting the next sign only when none is shown. The list of shown signs links the routine that
 * ends a sign after its delay with the reset that ends all of them early.
 */
using System.Collections;
using System.Numerics;
using Engine;

namespace GameHost;

// Signs above the troop that show changes of its morale, one at a time.
public sealed partial class CTroop
{
    private const float MoraleShowIntervalTime = 1.5f;
    private const float SignHeight = 7f;

    private readonly Queue<string> moraleShowList = [];
    private readonly List<(string Name, SceneObject Sign)> shownSigns = [];

    /// <summary>Shows a pooled effect above a position for <paramref name="delay"/> seconds.</summary>
    public IEnumerator PlayMorale_IE(Vector3 position, string name, float delay, bool skip)
    {
        if (skip || BattlePrefabManager.Instance.GetBattlePoolObject(name) is not { } sign)
            yield break;
        sign.Parent = Owner;
        sign.Position = position + Vector3.UnitY * SignHeight;
        shownSigns.Add((name, sign));
        yield return Yielders.GetWaitForSeconds(delay);
        // Removal fails if EndMoraleShows has already returned the sign, so it does not go back to
        // the pool twice.
        if (shownSigns.Remove((name, sign)))
            BattlePrefabManager.Instance.ReturnBattleObjectToPool(name, sign);
    }

    protected override void OnFrame()
    {
        // A pause keeps the queued names, whereas skipping or the end of the fight discards them.
        if (pause || moraleShowList.Count == 0)
            return;
        if (skipStatus || !battleManager.Exists() || !Fight.IsFighting)
            moraleShowList.Clear();
        else if (shownSigns.Count == 0)
            StartRoutine(PlayMorale_IE(centre, moraleShowList.Dequeue(), MoraleShowIntervalTime, skipStatus));
    }

    /// <summary>
    /// The offset matters only from 0 to 3: a drop from 3 to 2 shows a down sign, but one from 6 to
    /// 5 still shows UP_02.
    /// </summary>
    private void QueueMoraleShow(int value, int offset) => moraleShowList.Enqueue(value switch
    {
        <= -7 => ModesName.FX_UI_MoraleDOWN_03_Name,
        < 0 => ModesName.FX_UI_MoraleDOWN_01_Name,
        <= 3 => offset < 0 ? ModesName.FX_UI_MoraleDOWN_01_Name : ModesName.FX_UI_MoraleUP_01_Name,
        <= 6 => ModesName.FX_UI_MoraleUP_02_Name,
        _ => ModesName.FX_UI_MoraleUP_03_Name,
    });

    private void EndMoraleShows()
    {
        moraleShowList.Clear();
        foreach (var (name, sign) in shownSigns)
            BattlePrefabManager.Instance.ReturnBattleObjectToPool(name, sign);
        shownSigns.Clear();
    }
}
