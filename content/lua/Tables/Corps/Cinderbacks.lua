-- Armoured beasts that burn enemies when they are hurt, and heal by harming burning enemies.

Corps {
  id = 112, type = Kinds.Army_Type.Army_Aggressivity, race = Kinds.Army_Race.Army_Hell, formation = 2, count = 8,
  name = { zh_cn = "烬背兽", en = "Cinderbacks" },
  des = { zh_cn = "它们睡在炭窑里，醒来时脾气很差。", en = "They sleep in charcoal piles, and wake in a bad temper." },

  soldier = {
    figure = "pangolin", scriptName = "CCerberus", hp = 2800, atk = 205, def = 130, speed = 4, atkSpeed = 1.6,
    radius = 0.9, collisionRadius = 0.9, height = 2.5, moveCollision = 42, stopCollision = 42,
  },
  leader = { leader = 2, hp = 6000, atk = 265, scale = 1.2 },

  attack = {
    name = { zh_cn = "掘爪", en = "Digging Claws" },
    des = { zh_cn = "抓击一名敌人。", en = "Claws one enemy." },
    radius = 1.5, actionName = "Attack", delay_logic = 0.5,
    effects = { Strike { Harm(100) } },
  },
  skills = {
    {
      name = { zh_cn = "抖落火星", en = "Shake Off Sparks" }, look = "Fire",
      des = {
        zh_cn = "灼烧至多四名敌人，造成{1}%伤害，并降低其防御。",
        en = "Burns up to four enemies for {1}%, and softens their armour.",
      },
      cd = 10000, radius = 2, actionTime_1 = 1.3, delay_logic = 0.8,
      effects = {
        Followed(Blast(2.2, { Harm(Rising(40, 3)), Burn(8, 5) }, { acount = 4 }), On.Harm, Strike { Weaken(Kinds.SAttribute.DEF, 20, 5) }),
      },
    },
  },
  passives = {
    {
      name = { zh_cn = "叠鳞", en = "Layered Scales" },
      des = { zh_cn = "每次受伤都有三成机会减少{1}%伤害。", en = "Three harms in ten do {1}% less." },
      results = { MayReduceHits(0.3, Rising(50, 1.5)) },
    },
    {
      name = { zh_cn = "迸火", en = "Flare" }, look = "Fire",
      des = {
        zh_cn = "每失去三成生命，便灼烧身边的敌人，造成{1}%伤害。",
        en = "With each 30% of its health that is lost, it burns those around it for {1}%.",
      },
      results = { OnHealthLost(30, Blast(2.2, { Harm(Rising(20, 2)), Burn(8, 5) }, { acount = 4 })) },
    },
    {
      name = { zh_cn = "食火", en = "Fire Eater" },
      des = { zh_cn = "伤害燃烧中的敌人时，恢复相当于伤害{1}%的生命。", en = "Heals by {1}% of the harm that it does to those who burn." },
      results = { AtTheStart(Bless { StealLife(Rising(30, 1), WHOLE_FIGHT, Kinds.SBuffType.SBuffType_Burn) }) },
    },
  },
}
