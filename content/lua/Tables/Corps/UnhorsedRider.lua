-- The rider who continues on foot when a knight's mount has died; spawned only by "Unhorsed".

Corps {
  id = 310, type = Kinds.Army_Type.Army_Surprise, race = Kinds.Army_Race.Army_Human, formation = 4, count = 0, isEnemyOnly = true,
  name = { zh_cn = "落马骑士", en = "Unhorsed Rider" },
  des = { zh_cn = "他坚称自己是主动下马的。", en = "He insists that he meant to get off." },

  soldier = { figure = "unhorsed", scriptName = "CFootman", hp = 700, atk = 110, def = 130 },
  leader = {},

  attack = {
    name = { zh_cn = "佩剑", en = "Side Sword" },
    des = { zh_cn = "攻击一名敌人。", en = "Strikes one enemy." },
    radius = 1.2, actionName = "Attack",
    effects = { Strike { Harm(100) } },
  },
  skills = {},
}
