-- Catapults: slow, with a very long range and area damage.

Corps {
  id = 404, type = Kinds.Army_Type.Army_Shoot, race = Kinds.Army_Race.Army_Human, formation = 2, count = 8,
  name = { zh_cn = "投石车队", en = "Stonethrowers" },
  des = { zh_cn = "瞄准是一门艺术。他们更喜欢大石头。", en = "Aiming is an art. They prefer larger stones." },

  soldier = {
    figure = "catapult", scriptName = "CTroll", hp = 1800, atk = 200, def = 60, utype = 2, speed = 1.8, atkSpeed = 4,
    radius = 1.1, collisionRadius = 1.1, height = 3.3, moveCollision = 40, stopCollision = 48,
  },
  leader = { leader = 2, hp = 3200, atk = 245, scale = 1.1 },

  attack = {
    name = { zh_cn = "投石", en = "Stone" },
    des = { zh_cn = "砸中一小群敌人。", en = "Comes down on a small group of enemies." },
    radius = 18, actionName = "Attack",
    effects = { Shot("Stone", Blast(1.8, { Harm(100) }, { acount = 4 })) },
  },
  skills = {
    {
      name = { zh_cn = "火罐", en = "Pot of Fire" }, look = "Fire", warns = true,
      des = {
        zh_cn = "飞向最远的敌军，对落点周围的敌人造成{1}%伤害，并点燃他们。",
        en = "Breaks among the enemy's farthest troop for {1}%, and sets everybody around on fire.",
      },
      cd = 16000, radius = 20, skillPriority = 1, destinationType = Kinds.DesType.Enemy_Farthest_Troop,
      effects = { Shot("FireStone", Blast(3, { Harm(Rising(60, 3)), Burn(15, 5) })) },
    },
    {
      name = { zh_cn = "滚石", en = "Rolling Stone" }, look = "Quake",
      des = {
        zh_cn = "巨石滚过敌阵，对沿途的敌人造成{1}%伤害。",
        en = "A boulder rolls through the enemy's ranks, and over all in its way for {1}%.",
      },
      cd = 11000, radius = 18,
      effects = {
        PiercingProjectile({ summonedObjectMode = "Stone", speed = 14, lifeTime = 1.7, sradius = 1.2, scale = 2, sendPointStr = "0&0.6&1" },
          Strike { Harm(Rising(45, 2)) }),
      },
    },
  },
  passives = {
    {
      name = { zh_cn = "校准", en = "Finding the Range" }, isSteady = true,
      des = { zh_cn = "连续砸向同一目标，伤害越来越高。", en = "Each stone at the same target hits harder than the last." },
      results = { { prType = Kinds.PassiveResultsType.Result_ADD_Fervor, maxLayers = 4, percent_c = 0.08, intervalTime = 9 } },
    },
    {
      name = { zh_cn = "全员上阵", en = "All Hands" }, isSteady = true,
      des = { zh_cn = "损伤越重，装填越快。", en = "The worse the engine is damaged, the faster its crew loads." },
      results = { { prType = Kinds.PassiveResultsType.Result_Berserker_Blood, maxLayers = 5, value = 60, compare_c = 1 } },
    },
  },
}
