-- Frogs that leap behind the front rank and poison enemies.

Corps {
  id = 110, type = Kinds.Army_Type.Army_Aggressivity, race = Kinds.Army_Race.Army_Nagas, formation = 3, count = 11,
  name = { zh_cn = "泥沼牛蛙", en = "Mire Bullfrogs" },
  des = { zh_cn = "个个都说自己原是王子。", en = "Every one of them says that he used to be a prince." },

  soldier = {
    figure = "bullfrog", scriptName = "CCrocodile", hp = 1950, atk = 190, def = 80, speed = 3.8, atkSpeed = 1.5,
    radius = 0.7, collisionRadius = 0.7, height = 2.4, moveCollision = 28, stopCollision = 28,
  },
  leader = { leader = 1, hp = 4600, atk = 240, scale = 1.2 },

  attack = {
    name = { zh_cn = "鱼叉", en = "Eel Fork" },
    des = { zh_cn = "刺击一名敌人。", en = "Stabs one enemy." },
    radius = 1.6, actionName = "Attack",
    effects = { Strike { Harm(100) } },
  },
  skills = {
    {
      name = { zh_cn = "扑通", en = "Belly Flop" }, look = "Water",
      des = {
        zh_cn = "跳到敌人身后，溅起的泥水对至多三人造成{1}%伤害，并使其减速。",
        en = "Leaps behind the enemy. The splash hurts up to three for {1}%, and slows them.",
      },
      cd = 11000, radius = 10, skillPriority = 2, moveType = Kinds.MoveType.Skill_Jump_Behind,
      actionTime_1 = 0, actionTime_2 = 0.7, actionTime_3 = 0.4,
      effects = { OnArrival(Blast(2, { Harm(Rising(60, 4)), Slow(30, 3) }, { acount = 3 })) },
    },
  },
  passives = {
    Headlong(110),
    {
      name = { zh_cn = "鼓气", en = "Puffed Up" },
      des = {
        zh_cn = "生命首次低于四成时鼓起身子，获得可吸收{1}点伤害的护盾。",
        en = "Once below 40% of his health, he swells into a shield for {1} points of harm.",
      },
      results = { OnHealthBelow(40, Bless { Shield(Rising(480, 25), 8) }) },
    },
    {
      name = { zh_cn = "毒涎", en = "Foul Slime" }, look = "Poison",
      des = { zh_cn = "每次攻击都使敌人中毒3秒，每秒受到{1}%伤害。", en = "Each of his blows poisons for {1}% a second, for 3 seconds." },
      results = { AfterEachAttack(0.1, Strike { Poison(Rising(6, 0.3), 3) }) },
    },
  },
}
