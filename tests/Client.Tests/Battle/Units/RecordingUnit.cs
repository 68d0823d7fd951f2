using System.Numerics;
using GameHost;

/// <summary>Records the notifications that it gets from the battle.</summary>
internal sealed class RecordingUnit : SoldierBase
{
    public List<string> Notifications { get; } = [];

    public Action? OnDodge { get; set; }

    /// <summary>The targets that its skill shots and projectiles have hit; null for a miss.</summary>
    public List<CUnit?> Reached { get; } = [];

    protected internal override CombatBehaviourProfile Profile { get; } = new();

    public override void DodgeCallback()
    {
        Notifications.Add("dodged");
        OnDodge?.Invoke();
    }

    public override void UpdateHiterCallback(CUnit sender, WarriorType nTypeS, int skillId) => Notifications.Add("hit");

    public override void UpdateHarmCallback(CUnit nUnit, int nSkillid) => Notifications.Add("harmed");

    public override bool UseSkill_Projectile_Callback(BattleSkillInfo effect, CUnit? unit, Vector3 point, int nIndex)
    {
        Reached.Add(unit);
        return true;
    }

    public override void ProjectAtkCallBack() => Notifications.Add("arrived");
}
