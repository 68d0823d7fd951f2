-- Pegasus riders that charge through the enemy's ranks and get a shield from it.

Corps {
  id = 301, type = Kinds.Army_Type.Army_Surprise, race = Kinds.Army_Race.Army_Human, formation = 2, count = 8,
  name = { zh_cn = "云端骑士", en = "Cloud Riders" },
  des = { zh_cn = "没有人驯服过天马。它们只是愿意带人一起飞。", en = "Nobody ever tamed a pegasus. They merely take some people along." },

  soldier = {
    figure = "pegasus", scriptName = "CPegasusKnight", hp = 2100, atk = 200, def = 110, speed = 6.5, atkSpeed = 1.6,
    radius = 1, collisionRadius = 1, height = 3.4, moveCollision = 40, stopCollision = 30,
  },
  leader = { leader = 2, hp = 4200, atk = 255, scale = 1.15 },

  attack = {
    name = { zh_cn = "铁蹄", en = "Hooves" },
    des = { zh_cn = "攻击一名敌人。", en = "Strikes one enemy." },
    radius = 1.6, actionName = "Attack",
    effects = { Strike { Harm(100) } },
  },
  skills = {
    {
      name = { zh_cn = "俯冲", en = "Swoop" }, look = "Wind",
      des = {
        zh_cn = "冲入敌阵，对沿途的敌人造成{1}%伤害，可能将其撞晕。",
        en = "Charges through the enemy's ranks for {1}%, and stuns some.",
      },
      cd = 14000, radius = 14, skillPriority = 2, moveType = Kinds.MoveType.SuddenStrike, actionTime_1 = 0.3,
      destinationType = Kinds.DesType.Opposite_Troop_Unit_Require_LittleArmor,
      effects = { OnContact(Strike { Harm(Rising(45, 2)), Stun(1, 0.3) }) },
    },
  },
  passives = {
    Headlong(301),
    {
      name = { zh_cn = "云的庇护", en = "Shelter of the Clouds" }, look = "Shield",
      des = {
        zh_cn = "俯冲第一次伤到敌人时，获得可吸收{1}点伤害的护盾。",
        en = "Their swoop's first wound gives them a shield for {1} points of harm.",
      },
      results = {
        {
          prType = Kinds.PassiveResultsType.Result_SkllDamageCallback, conditionSid = 10301001,
          effect = Bless { Shield(Rising(280, 60), 10) },
        },
      },
    },
    {
      name = { zh_cn = "落马不落志", en = "Down, Not Out" }, look = "Wind",
      des = {
        zh_cn = "第一波中，天马坠地时掀开周围的敌人，造成{1}%伤害，骑士继续步战20秒。",
        en = "In the first wave, a falling pegasus hits for {1}%, and its rider fights on for 20 seconds.",
      },
      results = Unhorsed(Blast(2.5, { Harm(Rising(50, 3)), KnockBack(1.5) })),
    },
  },
}
