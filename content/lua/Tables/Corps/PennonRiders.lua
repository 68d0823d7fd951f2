-- Light cavalry that attacks shooters and casters.

Corps {
  id = 305, type = Kinds.Army_Type.Army_Surprise, race = Kinds.Army_Race.Army_Human, formation = 2, count = 8,
  name = { zh_cn = "飞旗轻骑", en = "Pennon Riders" },
  des = { zh_cn = "命令还没念完，他们已经出发了。", en = "They are off before the order has been read to its end." },

  soldier = {
    figure = "cavalry", scriptName = "CUnicorn", hp = 2500, atk = 230, def = 90, speed = 7, atkSpeed = 1.4,
    radius = 0.8, collisionRadius = 0.8, height = 3.7, moveCollision = 32, stopCollision = 26,
  },
  leader = { leader = 2, hp = 5000, atk = 290, scale = 1.15 },

  attack = {
    name = { zh_cn = "轻枪", en = "Spear" },
    des = { zh_cn = "刺击一名敌人。", en = "Strikes one enemy." },
    radius = 1.8, actionName = "Attack",
    effects = { Strike { Harm(100) } },
  },
  skills = {
    {
      name = { zh_cn = "突袭", en = "Foray" }, look = "Slash",
      des = {
        zh_cn = "冲向敌方射手或法师，造成{1}%伤害，并打断其攻击或施法。",
        en = "Rides at an archer or a caster, stabs for {1}%, and breaks off what he is about.",
      },
      cd = 9000, radius = 16, skillPriority = 2, moveType = Kinds.MoveType.Skill_Raid, actionTime_1 = 4,
      destinationType = Kinds.DesType.Enemy_Dis,
      effects = { OnArrival(Strike { Interrupt(), Harm(Rising(170, 7)) }) },
    },
  },
  passives = {
    Headlong(305),
    {
      name = { zh_cn = "年轻气盛", en = "Young Blood" },
      des = { zh_cn = "每两秒恢复{1}%生命。", en = "Heals {1}% of their health every two seconds." },
      results = { Regenerates(Rising(1, 0.1), 2) },
    },
  },
}
