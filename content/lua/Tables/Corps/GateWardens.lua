-- Alone they are few. But they know names that answer.

Corps {
  id = 503, type = Kinds.Army_Type.Army_Magic, race = Kinds.Army_Race.Army_Hell, formation = 3, count = 11,
  name = { zh_cn = "界门司祭", en = "Gate Wardens" },
  des = { zh_cn = "门的那一边，也有人在等。", en = "There is somebody waiting on the other side of the gate, too." },

  soldier = {
    modeName = "firemage", scriptName = "CSummonArchon", hp = 1100, atk = 150, def = 60, mDef = 160, utype = 2, speed = 3, atkSpeed = 2,
  },
  leader = { leader = 1, hp = 2400, atk = 195, scale = 1.15 },
  summoned = { modeName = "footman", scriptName = "CFootman", hp = 1800, atk = 140, def = 120, utype = 1, speed = 4, height = 2.2, hpHeight = 2.8 },
  summonedCount = 4,

  attack = {
    name = { zh_cn = "暗焰", en = "Dark Flame" },
    des = { zh_cn = "攻击一名敌人。", en = "Strikes one enemy." },
    radius = 9, actionName = "Attack",
    effects = { Strike({ Harm(100) }, { harmType = Kinds.Harm_Type.Magic, projectile = "Spark", trajectory = Kinds.Trajectory.Bullet }) },
  },
  skills = {
    {
      name = { zh_cn = "开启界门", en = "Open the Gate" },
      des = { zh_cn = "召唤门后的元素为自己作战。", en = "Calls the elementals behind the gate into battle." },
      cd = 15000, radius = 12, skillPriority = 2, nocuity = Kinds.Nocuity.Friendly, destinationType = Kinds.DesType.Self,
      effects = {
        { scope = Kinds.ScopeType.Single, nocuity = Kinds.Nocuity.Friendly, impacts = Kinds.Impacts.Summon,
          summonedObjects = { { stype = Kinds.SummonedObjectType.SummonedObjectType_Unit, baseCorpsID = 503, hpParam = 1, scount = 4 } } },
      },
      levAnalysis = "uid:{1}:summonedObjects:baseCorpsID:503:hpParam:0.03",
    },
    {
      name = { zh_cn = "灵魂枷锁", en = "Chains of the Soul" },
      des = { zh_cn = "降低一片敌人的攻击。", en = "Lowers the attack of a whole group." },
      cd = 14000, radius = 10,
      effects = { Blast(3, { Harm(70), Weaken(Kinds.SAttribute.ATK, 20, 6) }, { harmType = Kinds.Harm_Type.Magic }) },
      levAnalysis = HarmRises(1, 4),
    },
  },
}
