using System.Collections;
using Engine;
using ResManager;

namespace GameHost;

/// <summary>
/// Shows the lines that soldiers say in a battle, in pooled speech bubbles. Its object is a child of the <see cref="BattleManager"/>.
/// </summary>
public sealed partial class BattleTalkManager : Component
{
    private const string BubblePath = ModesName.Model_Other_Path + "BattleTalkUI";
    private const int PrewarmedBubbles = 2;

    private readonly Stack<UITalkController> freeBubbles = [];

    /// <summary>
    /// Lines of dialogue that have not been said yet, by <see cref="ETalkCondition"/>. They are copies, because triggers change them.
    /// </summary>
    private readonly List<BattleTalkData>[] lines = [.. Enum.GetValues<ETalkCondition>().Select(_ => new List<BattleTalkData>())];

    /// <summary>Lines of dialogue that soldiers say when they cast a skill, by skill id. They can be said any number of times.</summary>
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
                AddSkillLines(line, config.InitSoliderTalkDataConfig(line._soliderTalkid));
        }
        CreateUITalkObj(PrewarmedBubbles);
    }

    public void CreateUITalkObj(int count)
    {
        for (var i = 0; i < count; i++)
            if (ResourceLoad.LoadPrefab(BubblePath)?.Get<UITalkController>() is { } bubble)
                ReleaseBubble(bubble);
    }

    /// <summary>Returns an unused or new speech bubble. Null when the template is missing.</summary>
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

    private void AddSkillLines(BattleTalkData line, IEnumerable<BattleTalkData> calls)
    {
        foreach (var call in calls)
            linesOfSkills[call._skillID] = line with { _talkeText = call._talkeText, _delayTime = call._delayTime };
    }

    /// <summary>
    /// Shows a line of dialogue in a speech bubble above a soldier. If the soldier is already speaking, its bubble shows the new line.
    /// Nothing is shown in a skipped fight.
    /// </summary>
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

    /// <summary>
    /// Hides a speech bubble and keeps it for reuse. Unused bubbles are children of this object, and are destroyed with it when the battle
    /// is restarted.
    /// </summary>
    private void ReleaseBubble(UITalkController bubble)
    {
        bubble.Owner.Active = false;
        bubble.SetTalkParent(Owner);
        freeBubbles.Push(bubble);
    }
}
