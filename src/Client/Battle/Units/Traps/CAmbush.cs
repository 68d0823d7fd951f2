using System.Numerics;
using Engine;

namespace GameHost;

public sealed partial class CAmbush : Component
{
    public Ambush_Kid? Ambush_KidObj { get; private set; }

    public int ACamp { get; private set; }

    public bool SetData(Ambush_Kid record)
    {
        Ambush_KidObj = record;
        return true;
    }

    public bool UseSkill_Projectile_Callback(BattleSkillInfo effect, CUnit? unit, Vector3 position, int index) => throw new NotImplementedException();
}
