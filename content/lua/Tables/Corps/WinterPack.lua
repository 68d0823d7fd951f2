-- Wolves, summoned by the boss Winter King.

Corps {
  id = 354, type = Kinds.Army_Type.Army_Surprise, race = Kinds.Army_Race.Army_Forest, formation = 2, count = 6, isEnemyOnly = true,
  name = { zh_cn = "凛冬狼群", en = "Winter Pack" },
  des = { zh_cn = "你看见一只的时候，另外六只早已看见你了。", en = "By the time you see one, the other six have long seen you." },

  soldier = {
    figure = "wolf", scriptName = "CWolfKing", hp = 1100, atk = 100, def = 60, speed = 6.5, atkSpeed = 1.2, scale = 0.85,
    radius = 0.6, collisionRadius = 0.6, height = 2, moveCollision = 30, stopCollision = 26,
  },
  leader = {},

  attack = {
    name = { zh_cn = "撕咬", en = "Bite" },
    des = { zh_cn = "攻击一名敌人。", en = "Strikes one enemy." },
    radius = 1.2, actionName = "Attack",
    effects = { Strike { Harm(100) } },
  },
  skills = {},
}
