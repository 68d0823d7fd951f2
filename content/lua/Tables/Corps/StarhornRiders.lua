-- Unicorn riders that heal the friends around them and remove harmful effects.

Corps {
  id = 303, type = Kinds.Army_Type.Army_Surprise, race = Kinds.Army_Race.Army_Forest, formation = 2, count = 8,
  name = { zh_cn = "星角骑士", en = "Starhorn Riders" },
  des = { zh_cn = "独角兽看得见谎言，所以骑士都沉默寡言。", en = "A unicorn sees every lie. Its riders do not talk much." },

  soldier = {
    figure = "unicorn", scriptName = "CUnicorn", hp = 2600, atk = 220, def = 120, mDef = 160, speed = 6.2,
    radius = 0.9, collisionRadius = 0.9, height = 3.4, moveCollision = 36, stopCollision = 30,
  },
  leader = { leader = 2, hp = 5400, atk = 280, scale = 1.15 },

  attack = {
    name = { zh_cn = "长枪", en = "Lance" },
    des = { zh_cn = "刺击一名敌人。", en = "Strikes one enemy." },
    radius = 1.9, actionName = "Attack",
    effects = { Strike { Harm(100) } },
  },
  skills = {
    {
      name = { zh_cn = "星光冲锋", en = "Starlight Charge" }, look = "Holy",
      des = { zh_cn = "冲向敌人，造成{1}%伤害，降低其防御。", en = "Rides an enemy down for {1}%, and lowers his defence." },
      cd = 13000, radius = 12, skillPriority = 2, moveType = Kinds.MoveType.Skill_Assault, actionTime_1 = 4,
      effects = { OnArrival(Strike { Harm(Rising(170, 7)), Weaken(Kinds.SAttribute.DEF, 20, 5) }) },
    },
    {
      name = { zh_cn = "愈合之光", en = "Healing Light" },
      des = {
        zh_cn = "治愈周围友军的一切毒、火与其他不适，并恢复{1}%生命。",
        en = "Rids the friends around them of poison, fire and all that ails them, and heals {1}%.",
      },
      cd = 20000, radius = 5,
      effects = { BlessAround(5, { Cleanse(), HealByMaxHealth(Rising(3, 0.15)) }) },
    },
  },
  passives = {
    Headlong(303),
    {
      name = { zh_cn = "星步", en = "Star Step" }, look = "Holy",
      des = {
        zh_cn = "有时闪开近战攻击，并因此恢复{1}%生命。",
        en = "At times they step out of a blow's way, and are {1}% the healthier for it.",
      },
      results = {
        {
          prType = Kinds.PassiveResultsType.Result_ADD_UseSkill_With_Dodge, pskillCD = 6,
          effect = Bless { HealByMaxHealth(Rising(3, 0.15)) },
        },
        DodgesMelee(Rising(60, 3)),
      },
    },
  },
}
