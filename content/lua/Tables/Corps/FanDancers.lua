-- No armour at all. Once the dance has begun they are hard to hit.

Corps {
  id = 107, type = Kinds.Army_Type.Army_Aggressivity, race = Kinds.Army_Race.Army_Desert, formation = 1, count = 24,
  name = { zh_cn = "铁扇舞者", en = "Fan Dancers" },
  des = { zh_cn = "扇骨是钢的。观众往往很晚才发现。", en = "The ribs of the fans are steel. Their audience tends to notice late." },

  soldier = { figure = "fandancer", scriptName = "CIrene", hp = 790, atk = 95, def = 40, mDef = 110, speed = 4.6, atkSpeed = 1.1 },
  leader = { leader = 1, hp = 2050, atk = 125, scale = 1.2 },

  attack = {
    name = { zh_cn = "扇刃", en = "Fan's Edge" },
    des = { zh_cn = "切割一名敌人。", en = "Cuts one enemy." },
    radius = 1.2, actionName = "Attack", delay_logic = 0.3,
    effects = { Strike { Harm(100) } },
  },
  skills = {
    {
      name = { zh_cn = "扬沙", en = "Whirl of Sand" }, look = "Wind",
      des = {
        zh_cn = "旋身攻击至多三名敌人，使其4秒内更易打空。",
        en = "Whirls into up to three enemies, who miss more often for 4 seconds.",
      },
      cd = 12000, radius = 1.5,
      effects = { Blast(1.8, { Harm(60), Dazzle(15, 4) }, { acount = 3 }) },
      levAnalysis = HarmRises(1, 4),
    },
  },
  passives = {
    {
      name = { zh_cn = "踩上节拍", en = "In Step" },
      des = {
        zh_cn = "击中受伤的敌人后，3秒内出手更快，也更难被近战击中。",
        en = "For 3 seconds after hitting a wounded enemy she is faster, and dodges blows.",
      },
      results = { OnHittingTheWounded(100, Bless { Refreshing(Hasten(15, 3)), Refreshing(DodgeBlows(120, 3)) }) },
      levAnalysis = ResultEffectRises(Kinds.SAttribute.Dodge_WithNear_Distance_Warrior, 3),
    },
  },
}
