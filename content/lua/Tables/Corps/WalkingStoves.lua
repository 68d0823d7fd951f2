-- Iron stoves that burn melee attackers, and explode when they are destroyed.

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
      des = {
        zh_cn = "喷出炉火，对面前的敌人造成{1}%伤害，并点燃他们。",
        en = "A gust of fire hurts those before him for {1}%, and sets them alight.",
      },
      cd = 14000, radius = 3.5,
      effects = { Erupting(Spell(Blast(2, { Harm(Rising(60, 3)), Burn(8, 4) }, { acount = 4 }))) },
    },
  },
  passives = {
    {
      name = { zh_cn = "烫手", en = "Hot to the Touch" }, look = "Fire",
      des = {
        zh_cn = "近身攻击者有一半机会被烫伤，受到{1}%伤害。",
        en = "Burns about half of those who strike him from near, for {1}%.",
      },
      results = { StrikesBack(0.5, 3, Spell(Strike { Harm(Rising(40, 1.5)) })) },
    },
    {
      name = { zh_cn = "炸炉", en = "The Stove Bursts" }, look = "Fire",
      des = { zh_cn = "倒下时炸开，对周围的敌人造成{1}%伤害。", en = "When he falls he bursts, and hurts all enemies around for {1}%." },
      results = { OnDeath(Spell(Blast(3, { Harm(Rising(110, 4)) }, { acount = 6 }))) },
    },
  },
}
