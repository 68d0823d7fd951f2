-- Attackers of the city's gate: many, fast and weak.

Corps {
  id = 153, type = Kinds.Army_Type.Army_Aggressivity, race = Kinds.Army_Race.Army_Forest, formation = 3, count = 11, isEnemyOnly = true,
  name = { zh_cn = "劫掠者", en = "Looters" },
  des = { zh_cn = "他们不想打仗，只想进城。", en = "They do not want a fight. They want in." },

  -- Only soldiers with this "AIScriptName" run to the gate. Those whom they summon need it too.
  soldier = {
    figure = "badger", scriptName = "CWerewolf", AIScriptName = "SimpleAI", hp = 800, def = 60, speed = 4.2, height = 2.1,
  },
  leader = { leader = 1, scale = 1.25 },

  attack = {
    name = { zh_cn = "抓挠", en = "Scratch" },
    des = { zh_cn = "攻击一名敌人。", en = "Strikes one enemy." },
    radius = 1.2, actionName = "Attack",
    effects = { Strike { Harm(100) } },
  },
  skills = {},
}
