-- Bull-headed giants who like to be hit, because then they may hit back.

Corps {
  id = 202, type = Kinds.Army_Type.Army_Defensive, race = Kinds.Army_Race.Army_Orcs, formation = 2, count = 8,
  name = { zh_cn = "赤角战团", en = "Redhorn Clan" },
  des = { zh_cn = "伤疤越多，座位离火堆越近。", en = "The more scars, the nearer to the fire one sits." },

  soldier = {
    figure = "tauren", scriptName = "CTauren", hp = 4600, atk = 240, def = 170, speed = 3.2, atkSpeed = 1.9,
    radius = 0.9, collisionRadius = 0.9, height = 3.5, moveCollision = 40, stopCollision = 42,
  },
  leader = { leader = 2, hp = 9000, atk = 310, scale = 1.15 },

  attack = {
    name = { zh_cn = "石锤", en = "Stone Hammer" },
    des = { zh_cn = "重击一名敌人。", en = "Strikes one enemy." },
    radius = 1.6, actionName = "Attack",
    effects = { Strike { Harm(100) } },
  },
  skills = {
    {
      name = { zh_cn = "狂怒", en = "Fury" }, look = "Roar",
      des = { zh_cn = "失去三成生命后，攻击大幅提高。", en = "Once he has lost a third of his health, his attack rises." },
      cd = 15000, radius = 3,
      conditionType = Kinds.ConditionType.HP_CHANGE_SELF, hpChange = -30,
      effects = { Bless { Strengthen(Kinds.SAttribute.ATK, 40, 8) } },
      levAnalysis = "uid:{1}:toAttributes:attributesid:1:percent:1.5",
    },
  },
  passives = {
    {
      name = { zh_cn = "厚皮", en = "Thick Hide" },
      des = { zh_cn = "生命低于一半后，每次受伤都使其更难被击倒。", en = "Once half of his health is gone, every blow makes him harder to fell." },
      results = {
        {
          prType = Kinds.PassiveResultsType.Result_HpReduceListen, percent_c = 0.5, compare_c = -1,
          effect = Bless { Strengthen(Kinds.SAttribute.DEF, 30, 4) },
        },
      },
      levAnalysis = "rid:{1}:uidExt:{1}:toAttributes:attributesid:2:percent:0.5",
    },
  },
}
