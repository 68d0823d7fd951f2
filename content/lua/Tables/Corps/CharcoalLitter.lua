-- Piglets, summoned by the boss Charcoal Sow.

Corps {
  id = 352, type = Kinds.Army_Type.Army_Surprise, race = Kinds.Army_Race.Army_Hell, formation = 2, count = 5, isEnemyOnly = true,
  name = { zh_cn = "炭火猪崽", en = "Charcoal Litter" },
  des = { zh_cn = "小，烫，而且很多。", en = "Small, hot and many." },

  soldier = {
    figure = "boar", scriptName = "CPyroar", hp = 900, atk = 90, def = 60, speed = 5.5, atkSpeed = 1.2, scale = 0.8, height = 2,
  },
  leader = {},

  attack = {
    name = { zh_cn = "拱", en = "Nudge" },
    des = { zh_cn = "攻击一名敌人。", en = "Strikes one enemy." },
    radius = 1, actionName = "Attack",
    effects = { Strike { Harm(100) } },
  },
  skills = {},
}
