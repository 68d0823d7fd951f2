-- Lions that get stronger with each kill.

Corps {
  id = 350, type = Kinds.Army_Type.Army_Surprise, race = Kinds.Army_Race.Army_Desert, formation = 2, count = 8,
  name = { zh_cn = "日鬃狮群", en = "Sunmane Pride" },
  des = {
    zh_cn = "一天睡二十个小时。你不会想遇上剩下的四个。",
    en = "They sleep twenty hours a day. You do not want to meet the other four.",
  },

  soldier = {
    figure = "lion", scriptName = "CMagicLion", hp = 2500, atk = 185, def = 100, mDef = 110, speed = 6.2, atkSpeed = 1.4,
    radius = 0.9, collisionRadius = 0.9, height = 2.7, moveCollision = 38, stopCollision = 30,
  },
  leader = { leader = 2, hp = 5000, atk = 240, scale = 1.05 },

  attack = {
    name = { zh_cn = "利爪", en = "Claws" },
    des = { zh_cn = "攻击一名敌人。", en = "Strikes one enemy." },
    radius = 1.4, actionName = "Attack",
    effects = { Strike { Harm(100) } },
  },
  skills = {
    {
      name = { zh_cn = "穿阵而过", en = "Through the Herd" }, look = "Blood",
      des = {
        zh_cn = "冲过敌阵，对沿途的敌人造成{1}%伤害。若有击杀，便可再冲，至多三次。",
        en = "Tears through the ranks for {1}%. If that kills, he goes again, up to three times.",
      },
      cd = 14000, radius = 13, skillPriority = 2, moveType = Kinds.MoveType.SuddenStrike, actionTime_1 = 0.3, resertCdByKillCount = 1,
      effects = { OnContact(Strike { Harm(Rising(85, 5)) }) },
    },
  },
  passives = {
    Headlong(350),
    {
      name = { zh_cn = "越猎越勇", en = "Taste of the Hunt" }, isSteady = true,
      des = {
        zh_cn = "每次击杀使攻击更快；四次之后体型变大，攻击翻倍。",
        en = "Each kill makes him quicker. With the fourth he grows, and his attack doubles.",
      },
      results = { With({ maxLayers = 4, value_c = 100 }, OnKills(1, Bless { Shown("SunMane", Mark(Kinds.Identifiers.Fury_Sign, 1)) })) },
    },
  },
}
