-- Orcs who like to be hit, because then they may hit back.

Corps {
  id = 202, type = Kinds.Army_Type.Army_Defensive, race = Kinds.Army_Race.Army_Orcs, formation = 1, count = 24,
  name = { zh_cn = "赤牙战团", en = "Redtusk Clan" },
  des = { zh_cn = "伤疤越多，座位离火堆越近。", en = "The more scars, the nearer to the fire one sits." },

  soldier = {
    modeName = "footman", scriptName = "COrc", hp = 1900, atk = 95, def = 170, speed = 3.2, atkSpeed = 1.7,
    height = 2, hpHeight = 2.5, scale = 1.1, moveCollision = 34, stopCollision = 38,
  },
  leader = { leader = 1, hp = 4000, atk = 125, scale = 1.3 },

  attack = {
    name = { zh_cn = "战斧", en = "War Axe" },
    des = { zh_cn = "劈砍一名敌人。", en = "Strikes one enemy." },
    radius = 1.3, actionName = "Attack",
    effects = { Strike { Harm(100) } },
  },
  skills = {
    {
      name = { zh_cn = "狂怒", en = "Fury" },
      des = { zh_cn = "失去三成生命后，攻击大幅提高。", en = "Once he has lost a third of his health, his attack rises." },
      cd = 15000, radius = 3, nocuity = Kinds.Nocuity.Friendly, destinationType = Kinds.DesType.Self,
      conditionType = Kinds.ConditionType.HP_CHANGE_SELF, hpChange = -30,
      effects = { Bless { Strengthen(Kinds.SAttribute.ATK, 40, 8) } },
      levAnalysis = "uid:{1}:toAttributes:attributesid:1:percent:1.5",
    },
  },
  passives = {
    {
      name = { zh_cn = "血气旺盛", en = "Thick Blood" },
      des = { zh_cn = "每两秒恢复少量生命。", en = "Heals a little every two seconds." },
      results = { { prType = Kinds.PassiveResultsType.Result_Recover_HP, intervalTime = 2, percent = 0.01 } },
      levAnalysis = "rid:{1}:percent:0.0005",
    },
  },
}
