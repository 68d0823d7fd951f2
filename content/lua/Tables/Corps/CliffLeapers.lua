-- Orcs that leap at the enemy and damage an area where they land.

Corps {
  id = 152, type = Kinds.Army_Type.Army_Aggressivity, race = Kinds.Army_Race.Army_Orcs, formation = 3, count = 11,
  name = { zh_cn = "跳崖狂徒", en = "Cliff Leapers" },
  des = { zh_cn = "他们的语言里没有“楼梯”这个词。", en = "Their language has no word for stairs." },

  soldier = {
    figure = "leaper", scriptName = "CFrenzyOrc", hp = 1900, atk = 175, def = 80, speed = 4.4, atkSpeed = 1.4,
    radius = 0.65, collisionRadius = 0.65, height = 3.2, moveCollision = 32, stopCollision = 30,
  },
  leader = { leader = 2, hp = 4000, atk = 230, scale = 1.15 },

  attack = {
    name = { zh_cn = "双斧", en = "Two Axes" },
    des = { zh_cn = "攻击一名敌人。", en = "Strikes one enemy." },
    radius = 1.3, actionName = "Attack",
    effects = { Strike { Harm(100) } },
  },
  skills = {
    {
      name = { zh_cn = "从天而降", en = "From Above" }, look = "Quake",
      des = {
        zh_cn = "跃向敌人，落地时对周围的敌人造成{1}%伤害并使其减速。",
        en = "Leaps at the enemy. Where he lands, all are hurt for {1}% and slowed.",
      },
      cd = 12000, radius = 10, skillPriority = 2, moveType = Kinds.MoveType.Skill_Jump_Front, actionTime_2 = 0.6, actionTime_3 = 0.5,
      effects = { OnArrival(Blast(2, { Harm(Rising(90, 4)), Slow(30, 2) }, { acount = 4 })) },
    },
  },
  passives = {
    Headlong(152),
  },
}
