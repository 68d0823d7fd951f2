-- Minotaurs that get stronger when they are hurt, and attack the enemy who has harmed them most.

Corps {
  id = 202, type = Kinds.Army_Type.Army_Defensive, race = Kinds.Army_Race.Army_Orcs, formation = 2, count = 8,
  name = { zh_cn = "赤角战团", en = "Redhorn Clan" },
  des = { zh_cn = "伤疤越多，座位离火堆越近。", en = "The more scars, the nearer to the fire one sits." },

  soldier = {
    figure = "tauren", scriptName = "CTauren", hp = 4250, atk = 205, def = 170, speed = 3.2, atkSpeed = 1.9,
    radius = 0.9, collisionRadius = 0.9, height = 3.5, moveCollision = 40, stopCollision = 42, fetter = 1,
  },
  leader = { leader = 2, hp = 8000, atk = 270, scale = 1.15 },

  attack = {
    name = { zh_cn = "石锤", en = "Stone Hammer" },
    des = { zh_cn = "重击一名敌人。", en = "Strikes one enemy." },
    radius = 1.6, actionName = "Attack",
    effects = { Strike { Harm(100) } },
  },
  skills = {
    {
      name = { zh_cn = "狂怒", en = "Fury" }, look = "Roar",
      des = {
        zh_cn = "失去三成生命后，攻击提高{1}%，持续8秒。",
        en = "Once he has lost 30% of his health, he strikes {1}% harder for 8 seconds.",
      },
      cd = 15000, radius = 3,
      conditionType = Kinds.ConditionType.HP_CHANGE_SELF, hpChange = -30,
      effects = { Bless { Strengthen(Kinds.SAttribute.ATK, Rising(40, 1.5), 8) } },
    },
    {
      name = { zh_cn = "低头猛撞", en = "Horns Down" }, look = "Quake",
      des = {
        zh_cn = "冲向伤他最重的敌人，造成{1}%伤害，将其撞晕。",
        en = "Runs at who has hurt him most, for {1}%, and knocks him senseless.",
      },
      cd = 11000, radius = 10, skillPriority = 1, moveType = Kinds.MoveType.Skill_Assault, actionTime_3 = 0.6,
      destinationType = Kinds.DesType.Enemy_MaxHarmer,
      effects = { OnArrival(Strike { Harm(Rising(130, 6)), Stun(1) }) },
    },
    {
      name = { zh_cn = "战舞", en = "Dance of the Clan" }, look = "Might",
      des = {
        zh_cn = "全族一同起舞，之后8秒攻击加快{1}%。有人倒下，舞蹈便中断。",
        en = "All dance, and are {1}% quicker for 8 seconds after, unless one falls meanwhile.",
      },
      cd = 20000, radius = 3, skillPriority = 2, conditionType = Kinds.ConditionType.Cooperate_Skill, delay_logic = 0.9,
      before = Bless { ReduceHarmTaken(50, 1.2) },
      -- All cast it together, aimed at the soldier who begins, but each affects only himself.
      nocuity = Kinds.Nocuity.Friendly, effects = { With({ nocuity = Kinds.Nocuity.Self }, Bless { SpeedUpAttacks(Rising(30, 1), 8) }) },
    },
    {
      name = { zh_cn = "大地三裂", en = "Three Rifts" }, look = "Quake", leaderOnly = true,
      des = {
        zh_cn = "队长震裂对手和另外两支最强敌军脚下的大地，造成{1}%伤害。",
        en = "Splits the ground under his foe and the two strongest other troops, for {1}%.",
      },
      cd = 14000, radius = 8, skillPriority = 3, destinationCount = 3,
      effects = { Erupting(Blast(2.5, { Harm(Rising(70, 4)) }, { acount = 5 })) },
    },
  },
  passives = {
    {
      name = { zh_cn = "厚皮", en = "Thick Hide" },
      des = { zh_cn = "生命低于一半后，每次受伤都使其更难被击倒。", en = "Once half of his health is gone, every blow makes him harder to fell." },
      results = { OnHealthBelow(50, Bless { Strengthen(Kinds.SAttribute.DEF, 30, 4) }) },
    },
  },
}
