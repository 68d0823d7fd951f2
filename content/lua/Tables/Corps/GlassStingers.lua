-- Giant scorpions. Their venom makes further poison stronger, and heals them when a poisoned enemy dies.

local function sting()
  return Shown("Poisoned", Stacking(3, Sting(8)))
end

Corps {
  id = 307, type = Kinds.Army_Type.Army_Surprise, race = Kinds.Army_Race.Army_Desert, formation = 2, count = 8,
  name = { zh_cn = "琉璃沙蝎", en = "Glass Stingers" },
  des = { zh_cn = "在沙漠里，穿靴子之前先抖一抖。这几只抖不掉。", en = "In the desert, shake out your boots. It will not help with these." },

  soldier = {
    figure = "scorpion", scriptName = "CScorpionKing", hp = 2350, atk = 165, def = 170, speed = 5.4, atkSpeed = 1.5,
    radius = 1.05, collisionRadius = 1.05, height = 2.7, moveCollision = 40, stopCollision = 40,
  },
  leader = { leader = 2, hp = 4700, atk = 210, scale = 1.2 },

  attack = {
    name = { zh_cn = "毒螯", en = "Sting" },
    des = { zh_cn = "蜇一名敌人，留下毒液，最多三层。", en = "Stings one enemy and leaves venom in him, up to three times." },
    radius = 1.6, actionName = "Attack",
    effects = { Strike { Harm(100), sting() } },
  },
  skills = {
    {
      name = { zh_cn = "横行", en = "Scuttle" }, look = "Slash",
      des = {
        zh_cn = "在敌阵中冲撞三次，每次至少{1}%伤害，最后一次还会蜇人。",
        en = "Three dashes through the enemy, for {1}% and more. The last one stings.",
      },
      cd = 14000, radius = 6, skillPriority = 2, moveType = Kinds.MoveType.FixedDistanceAssault, actionTime_1 = 3,
      assaultTimes = 3, assaultDistance = 5, collisionRadius = 1.3,
      intervalActionTable = { { actionName = "Skill_1" }, { actionName = "Skill_1" }, { actionName = "Skill_1" } },
      effects = { OnContact(Strike { Harm(Rising(35, 2)) }), OnLastContact(Strike { Harm(Rising(50, 2)), sting() }) },
    },
    {
      name = { zh_cn = "喷毒", en = "Spit" },
      des = {
        zh_cn = "把毒液甩向远处的一小群敌人，造成{1}%伤害。",
        en = "Flings venom at a small group of enemies, from afar and for {1}%.",
      },
      cd = 8000, radius = 9, delay_logic = 0.5,
      effects = { Shot("Venom", Blast(1.8, { Harm(Rising(40, 2)), sting() }, { acount = 3 })) },
    },
  },
  passives = {
    Headlong(307),
    {
      name = { zh_cn = "毒上加毒", en = "Venom on Venom" }, look = "Poison",
      des = {
        zh_cn = "被它蜇过的敌人每中一次毒，都会再受{1}%伤害。",
        en = "Whom it has stung, every dose of venom hurts for {1}% more, whoever gives it.",
      },
      results = {
        {
          prType = Kinds.PassiveResultsType.Result_Observe_UpdateAttribute,
          effect = Strike({ Harm(Rising(12, 0.6)) }, { harmType = Kinds.Harm_Type.Magic }),
        },
      },
    },
    {
      name = { zh_cn = "食腐", en = "Carrion" },
      des = { zh_cn = "附近的敌人中毒而死时，每层毒液都为它恢复生命。", en = "It heals for each dose of venom in one who dies near it." },
      results = { OnDeathNear(5, Bless { HealByMaxHealth(1) }) },
    },
  },
}
