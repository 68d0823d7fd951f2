-- Iron stoves on legs. They are unpleasant to touch, and worse to break.

Corps {
  id = 208, type = Kinds.Army_Type.Army_Defensive, race = Kinds.Army_Race.Army_Hell, formation = 2, count = 8,
  name = { zh_cn = "行走的火炉", en = "Walking Stoves" },
  des = { zh_cn = "冬天行军时，人人都想走在它们旁边。", en = "On a winter march everybody wants to walk beside them." },

  soldier = {
    figure = "stove", scriptName = "CHellfire", hp = 3950, atk = 185, def = 210, mDef = 120, speed = 2.6, atkSpeed = 2.1,
    radius = 1, collisionRadius = 1, height = 3.9, moveCollision = 44, stopCollision = 48,
  },
  leader = { leader = 2, hp = 8400, atk = 240, scale = 1.15 },

  attack = {
    name = { zh_cn = "铁钳", en = "Tongs" },
    des = { zh_cn = "攻击一名敌人。", en = "Strikes one enemy." },
    radius = 1.4, actionName = "Attack",
    effects = { Strike { Harm(100) } },
  },
  skills = {
    {
      name = { zh_cn = "敞开炉门", en = "Open the Hatch" }, look = "Fire",
      des = { zh_cn = "喷出炉火，点燃面前的敌人。", en = "A gust of fire sets those before him alight." },
      cd = 14000, radius = 3.5,
      effects = { Erupting(Spell(Blast(2, { Harm(60), Burn(8, 4) }, { acount = 4 }))) },
      levAnalysis = SummonedHarmRises(1, 3),
    },
  },
  passives = {
    {
      name = { zh_cn = "烫手", en = "Hot to the Touch" }, look = "Fire",
      des = {
        zh_cn = "近身攻击者有一半机会被烫伤，每人每3秒至多一次。",
        en = "Who strikes him from near is burnt half of the time; each once in 3 seconds at most.",
      },
      results = { StrikesBack(0.5, 3, Spell(Strike { Harm(40) })) },
      levAnalysis = ResultEffectRises(Kinds.SAttribute.HP_With_ATK, -1.5),
    },
    {
      name = { zh_cn = "炸炉", en = "The Stove Bursts" }, look = "Fire",
      des = { zh_cn = "倒下时炸开，重创周围的敌人。", en = "When he falls he bursts, and hurts all enemies around." },
      results = { OnDeath(Spell(Blast(3, { Harm(110) }, { acount = 6 }))) },
      levAnalysis = ResultEffectRises(Kinds.SAttribute.HP_With_ATK, -4),
    },
  },
}
