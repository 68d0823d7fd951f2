-- Musketeers: slow to reload, with high damage.

local SHOT = 10402000

Corps {
  id = 402, type = Kinds.Army_Type.Army_Shoot, race = Kinds.Army_Race.Army_Human, formation = 1, count = 24,
  name = { zh_cn = "火铳连", en = "Powder Company" },
  des = { zh_cn = "火药要干，眼睛要亮，耳朵反正听不见了。", en = "Keep your powder dry and your eyes open. The ears are gone anyway." },

  soldier = { figure = "gunner", scriptName = "CHackbuteer", hp = 840, atk = 175, def = 70, utype = 2, speed = 3.2, atkSpeed = 2.4 },
  leader = { leader = 1, hp = 1700, atk = 220, scale = 1.15 },

  attack = {
    name = { zh_cn = "射击", en = "Shot" },
    des = { zh_cn = "射击一名敌人。", en = "Shoots at one enemy." },
    radius = 11, actionName = "Attack",
    effects = { Shot("Shot", Strike { Harm(100) }) },
  },
  skills = {
    {
      name = { zh_cn = "齐射", en = "Volley" },
      des = { zh_cn = "连开三枪，每枪{1}%伤害。", en = "Three shots for {1}%, one after another." },
      cd = 13000, radius = 11, skillPriority = 1, intervalTime = 0.3, actionTime_1 = 1.4,
      effects = {
        Shot("Shot", Strike { Harm(Rising(80, 3)) }),
        Shot("Shot", Strike { Harm(Rising(80, 3)) }),
        Shot("Shot", Strike { Harm(Rising(80, 3)) }),
      },
    },
    {
      name = { zh_cn = "双份火药", en = "A Double Load" },
      des = { zh_cn = "6秒内，每次射击的伤害提高{1}%。", en = "For 6 seconds each of his common shots does {1}% more harm." },
      cd = 12000, radius = 11, actionTime_1 = 0.5,
      effects = { Bless { Shown("Strengthened", RaiseAttackHarm(SHOT, Rising(40, 2), 6)) } },
    },
  },
}
