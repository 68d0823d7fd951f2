-- Skeleton that takes the place of a dead soldier of the Barrow Guard.

Corps {
  id = 151, type = Kinds.Army_Type.Army_Aggressivity, race = Kinds.Army_Race.Army_Ghost, formation = 4, count = 0, isEnemyOnly = true,
  name = { zh_cn = "响骨", en = "Rattlebones" },
  des = { zh_cn = "轻装上阵。", en = "He travels light." },

  soldier = {
    figure = "skeleton", scriptName = "CFootman", hp = 600, atk = 110, def = 40, speed = 4.2, atkSpeed = 1.2,
  },
  leader = {},

  attack = {
    name = { zh_cn = "断剑", en = "Broken Sword" },
    des = { zh_cn = "攻击一名敌人。", en = "Strikes one enemy." },
    radius = 1.2, actionName = "Attack",
    effects = { Strike { Harm(100) } },
  },
  skills = {},
  passives = {
    {
      name = { zh_cn = "散架", en = "Falls to Pieces" }, look = "Slash",
      des = { zh_cn = "倒下时，碎骨击伤周围的敌人。", en = "When he falls, flying bones hit the enemies around." },
      results = { OnDeath(Blast(2, { Harm(60) }, { acount = 3 })) },
    },
  },
}
