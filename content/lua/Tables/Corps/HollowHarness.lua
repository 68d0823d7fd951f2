-- Empty suits of armour, on which some attacks have little effect.

Corps {
  id = 207, type = Kinds.Army_Type.Army_Defensive, race = Kinds.Army_Race.Army_Ghost, formation = 2, count = 8,
  name = { zh_cn = "空甲卫", en = "Hollow Harness" },
  des = { zh_cn = "骑士们早就退伍了。没有人通知盔甲。", en = "The knights retired long ago. Nobody told the armour." },

  soldier = {
    figure = "harness", scriptName = "CHellEvilSpirit", hp = 3200, atk = 180, def = 190, mDef = 90, speed = 3.1, atkSpeed = 1.9,
    radius = 0.8, collisionRadius = 0.8, height = 3.8, moveCollision = 38, stopCollision = 44,
  },
  leader = { leader = 2, hp = 6800, atk = 240, scale = 1.15 },

  attack = {
    name = { zh_cn = "巨剑", en = "Greatsword" },
    des = { zh_cn = "攻击一名敌人。", en = "Strikes one enemy." },
    radius = 1.7, actionName = "Attack",
    effects = { Strike { Harm(100) } },
  },
  skills = {
    {
      name = { zh_cn = "寒锋", en = "Cold Edge" }, look = "Frost",
      des = {
        zh_cn = "横扫一群敌人，造成{1}%伤害，被砍伤者攻击降低5秒。",
        en = "Sweeps through a group for {1}%. Who is cut strikes more feebly for 5 seconds.",
      },
      cd = 12000, radius = 2.2,
      effects = { Followed(Blast(2.2, { Harm(Rising(100, 4)) }, { acount = 4 }), On.Harm, Strike { Weaken(Kinds.SAttribute.ATK, 20, 5) }) },
    },
  },
  passives = {
    {
      name = { zh_cn = "甲中无人", en = "Nobody Inside" },
      des = { zh_cn = "三成的攻击少造成{1}%伤害。", en = "Three blows in ten do {1}% less harm." },
      results = { MayReduceHits(0.3, Rising(50, 1.5)) },
    },
    {
      name = { zh_cn = "空洞的回响", en = "Hollow Ring" }, look = "Shadow",
      des = {
        zh_cn = "每失去四分之一生命，盔甲轰鸣，对周围的敌人造成{1}%伤害。",
        en = "With each quarter of his health that is lost, he hurts those around for {1}%.",
      },
      results = { OnHealthLost(25, Erupting(Spell(Blast(2.2, { Harm(Rising(45, 2.5)) }, { acount = 4 })))) },
    },
  },
}
