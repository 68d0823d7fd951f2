-- Attackers of the city's gate: few, slow and sturdy.

Corps {
  id = 252, type = Kinds.Army_Type.Army_Defensive, race = Kinds.Army_Race.Army_Orcs, formation = 2, count = 3, isEnemyOnly = true,
  name = { zh_cn = "破门者", en = "Gate Breakers" },
  des = { zh_cn = "他们从不敲门。", en = "They have never learned to knock." },

  -- Only soldiers with this "AIScriptName" run to the gate. Those whom they summon need it too.
  soldier = {
    figure = "glutton", scriptName = "COrc", AIScriptName = "SimpleAI", hp = 3400, atk = 160, def = 120, speed = 3,
    radius = 0.8, collisionRadius = 0.8, height = 3.1, moveCollision = 38, stopCollision = 42,
  },
  leader = { leader = 1, scale = 1.2 },

  attack = {
    name = { zh_cn = "猛撞", en = "Shove" },
    des = { zh_cn = "攻击一名敌人。", en = "Strikes one enemy." },
    radius = 1.6, actionName = "Attack",
    effects = { Strike { Harm(100) } },
  },
  skills = {},
}
