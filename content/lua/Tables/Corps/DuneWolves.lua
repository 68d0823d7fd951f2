-- Wolf riders that jump behind enemy shooters and casters.

Corps {
  id = 302, type = Kinds.Army_Type.Army_Surprise, race = Kinds.Army_Race.Army_Desert, formation = 2, count = 8,
  name = { zh_cn = "沙丘狼骑", en = "Dune Wolves" },
  des = { zh_cn = "沙子不响，狼也不响。", en = "Sand makes no sound, and neither do they." },

  soldier = {
    figure = "wolfrider", scriptName = "CTiger", hp = 2600, atk = 235, def = 90, speed = 6.8, atkSpeed = 1.3,
    radius = 0.9, collisionRadius = 0.9, height = 3.6, moveCollision = 36, stopCollision = 28,
  },
  leader = { leader = 2, hp = 5200, atk = 295, scale = 1.15 },

  attack = {
    name = { zh_cn = "狼牙", en = "Wolf's Bite" },
    des = { zh_cn = "攻击一名敌人，有机会暴击。", en = "Strikes one enemy, at times twice as hard." },
    radius = 1.5, actionName = "Attack",
    effects = { Strike { Harm(100), Critical(0.15, 100) } },
  },
  skills = {
    {
      name = { zh_cn = "猛扑", en = "Pounce" }, look = "Blood",
      des = {
        zh_cn = "跳到敌方射手或法师身后，造成{1}%伤害，咬得他流血。",
        en = "Leaps behind an archer or a caster, bites for {1}%, and leaves him bleeding.",
      },
      cd = 11000, radius = 10, skillPriority = 2, moveType = Kinds.MoveType.Skill_Jump_Behind, actionTime_2 = 0.6,
      destinationType = Kinds.DesType.Enemy_Dis,
      effects = { OnArrival(Strike { Harm(Rising(190, 8)), Bleed(15, 4) }) },
    },
  },
  passives = {
    Headlong(302),
    {
      name = { zh_cn = "血腥味", en = "Scent of Blood" },
      des = { zh_cn = "每次击杀都使攻击提高{1}，最多三次。", en = "Each of their first three kills adds {1} to their attack." },
      results = {
        With({ maxLayers = 3, value_c = Rising(16, 4) }, OnKills(1)),
      },
    },
  },
}
