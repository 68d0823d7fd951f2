using System.Collections;
using Engine;
using ResManager;

namespace GameHost;

/// <summary>Lets the soldiers of one battle say their lines, in bubbles that it keeps. It sits below the battle's director.</summary>
public sealed partial class BattleTalkManager : Component
{
    private const string BubblePath = ModesName.Model_Other_Path + "BattleTalkUI";
    private const int BubblesAhead = 2;

    private readonly Stack<UITalkController> freeBubbles = [];

    /// <summary>The lines still to be said, by their <see cref="ETalkCondition"/>. They are copies: the triggers change them.</summary>
    private readonly List<BattleTalkData>[] lines = [.. Enum.GetValues<ETalkCondition>().Select(_ => new List<BattleTalkData>())];

    /// <summary>By skill. These are never used up.</summary>
    private readonly Dictionary<int, BattleTalkData> linesOfSkills = [];

    private BattleManager? battleManager;

    public void InitCurBattleTlakInfo(int talkID)
    {
        var config = BattleTalkConfigData.Instance;
        if (talkID < 1 || config.InitTalkDataConfig(talkID) is not { Count: > 0 } all)
            return;
        foreach (var line in all)
        {
            if (line._condition != (int)ETalkCondition.EUnitUseSkill)
                lines.ElementAtOrDefault(line._condition)?.Add(line with { });
            else if (line._soliderTalkid != 0)
                SortCalls(line, config.InitSoliderTalkDataConfig(line._soliderTalkid));
        }
        CreateUITalkObj(BubblesAhead);
    }

    public void CreateUITalkObj(int count)
    {
        for (var i = 0; i < count; i++)
            if (ResourceLoad.LoadPrefab(BubblePath)?.Get<UITalkController>() is { } bubble)
                ReleaseBubble(bubble);
    }

    /// <summary>Null when the resources have no bubble.</summary>
    public UITalkController? GetUiTaleController()
    {
        if (freeBubbles.Count == 0)
            CreateUITalkObj(1);
        return freeBubbles.TryPop(out var bubble) ? bubble : null;
    }

    public IEnumerator ShowUITalkControllerIE(float delay, CUnit unit, string? textStr, float duration)
    {
        yield return Yielders.GetWaitForSeconds(delay);
        if (unit.IsAlive())
            Say(unit, textStr, duration);
    }

    private void SortCalls(BattleTalkData line, IEnumerable<BattleTalkData> calls)
    {
        foreach (var call in calls)
            linesOfSkills[call._skillID] = line with { _talkeText = call._talkeText, _delayTime = call._delayTime };
    }

    /// <summary>One who is speaking already keeps his bubble. In a skipped fight nobody is seen, so nobody speaks.</summary>
    private void Say(CUnit unit, string? text, float duration)
    {
        if (unit.m_skipStatus)
            return;
        if ((unit.mCurUITalkController.Exists() ? unit.mCurUITalkController : GetUiTaleController()) is not { } bubble)
            return;
        bubble.SetTalkParent(unit.GetBind(ROLE_EFFECT_BIND.Head));
        bubble.Owner.Active = true;
        unit.mCurUITalkController = bubble;
        bubble.SetTalkText(text, duration, () =>
        {
            unit.mCurUITalkController = null;
            ReleaseBubble(bubble);
        });
    }

    /// <summary>Idle bubbles stand below the manager, and go with it when the battle begins anew.</summary>
    private void ReleaseBubble(UITalkController bubble)
    {
        bubble.Owner.Active = false;
        bubble.SetTalkParent(Owner);
        freeBubbles.Push(bubble);
    }
}
