-- Trees that had enough. Nine of them are a forest.

Corps {
  id = 203, type = Kinds.Army_Type.Army_Defensive, race = Kinds.Army_Race.Army_Forest, formation = 2, count = 8,
  name = { zh_cn = "古林守卫", en = "Old Grove" },
  des = { zh_cn = "他们站了三百年，今天想走一走。", en = "They have stood for three hundred years. Today they feel like a walk." },

  soldier = {
    figure = "treant", scriptName = "CTreant", hp = 5200, atk = 210, def = 200, mDef = 40, speed = 2.4, atkSpeed = 2.2,
    radius = 1.1, collisionRadius = 1.1, height = 4.8, moveCollision = 44, stopCollision = 48,
  },
  leader = { leader = 2, hp = 9800, atk = 270, scale = 1.2 },

  attack = {
    name = { zh_cn = "挥枝", en = "Sweeping Branch" },
    des = { zh_cn = "横扫面前的敌人。", en = "Sweeps away those before him." },
    radius = 2, actionName = "Attack",
    effects = { Blast(1.8, { Harm(100) }, { acount = 3 }) },
  },
  skills = {
    {
      name = { zh_cn = "缠绕", en = "Roots" }, look = "Nature",
      des = { zh_cn = "缠住远处的敌人，使其无法移动。", en = "Roots hold the enemies in one place." },
      cd = 16000, radius = 9,
      effects = { Blast(3, { Harm(60), Stun(2) }, { harmType = Kinds.Harm_Type.Magic, acount = 6 }) },
      levAnalysis = HarmRises(1, 4) .. "&uid:{1}:toAttributes:attributesid:7:time:0.04",
    },
  },
  passives = {
    {
      name = { zh_cn = "晨露", en = "Morning Dew" },
      des = { zh_cn = "每两秒恢复生命。", en = "Heals every two seconds." },
      results = { Regrows(1.5, 2) },
      levAnalysis = ResultRises("percent", 0.0005),
    },
  },
}
