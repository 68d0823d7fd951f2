using System.Numerics;
using GameHost;

/// <summary>Notes what the battle tells him.</summary>
internal sealed class Listener : UnitType
{
    public List<string> Heard { get; } = [];

    public Action? WhenDodging { get; set; }

    /// <summary>The skill shots and flyers of his that have reached somebody, or nobody.</summary>
    public List<CUnit?> Reached { get; } = [];

    protected internal override UnitForm Form { get; } = new();

    public override void DodgeCallback()
    {
        Heard.Add("dodged");
        WhenDodging?.Invoke();
    }

    public override void UpdateHiterCallback(CUnit sender, WarriorType nTypeS, int skillId) => Heard.Add("hit");

    public override void UpdateHarmCallback(CUnit nUnit, int nSkillid) => Heard.Add("harmed");

    public override bool UseSkill_Projectile_Callback(BattleSkillInfo effect, CUnit? unit, Vector3 point, int nIndex)
    {
        Reached.Add(unit);
        return true;
    }

    public override void ProjectAtkCallBack() => Heard.Add("arrived");
}
