-- Fast dancers without armour, who become hard to hit when they attack wounded enemies.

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
        zh_cn = "旋身攻击至多三名敌人，造成{1}%伤害，使其4秒内更易打空。",
        en = "Whirls into up to three enemies for {1}%. For 4 seconds they miss more often.",
      },
      cd = 12000, radius = 1.5,
      effects = { Blast(1.8, { Harm(Rising(60, 4)), LowerHitChance(15, 4) }, { acount = 3 }) },
    },
  },
  passives = {
    {
      name = { zh_cn = "踩上节拍", en = "In Step" },
      des = {
        zh_cn = "普通攻击命中受伤的敌人后，3秒内出手加快{1}%，也更难被近战击中。",
        en = "A common attack on the wounded makes her {1}% faster, and hard to hit, for 3 seconds.",
      },
      results = {
        OnHittingTheWounded(100, Bless { Refreshing(SpeedUpAttacks(Rising(15, 1), 3)), Refreshing(DodgeMelee(Rising(120, 3), 3)) }),
      },
    },
  },
}
