-- Raven mages that get stronger with each troop that their side loses.

Corps {
  id = 509, type = Kinds.Army_Type.Army_Magic, race = Kinds.Army_Race.Army_Ghost, formation = 1, count = 24,
  name = { zh_cn = "黑羽哀者", en = "Black Mourners" },
  des = { zh_cn = "每场葬礼他们都到得太早。", en = "They are early for every funeral." },

  soldier = {
    figure = "mourner", scriptName = "CRavenMage", hp = 680, atk = 105, def = 50, mDef = 140, utype = 2, speed = 3.3, atkSpeed = 1.9,
  },
  leader = { leader = 1, hp = 1500, atk = 140, scale = 1.15 },

  attack = {
    name = { zh_cn = "黑羽", en = "Black Feather" },
    des = { zh_cn = "攻击一名敌人。", en = "Strikes one enemy." },
    radius = 10, actionName = "Attack",
    effects = { Spell(Strike { Harm(100) }, "Feather") },
  },
  skills = {
    {
      name = { zh_cn = "群鸦", en = "The Flock" },
      des = { zh_cn = "同时攻击周围最多四名敌人，各造成{1}%伤害。", en = "Strikes up to four enemies around him at once, for {1}% each." },
      cd = 8000, radius = 11, delay_logic = 0.8,
      effects = { Spell(Strike({ Harm(Rising(100, 5)) }, { trajectory = Kinds.Trajectory.MultipleBullet, multipleCount = 4 }), "Feather") },
    },
  },
  passives = {
    {
      name = { zh_cn = "哀歌", en = "Dirge" },
      des = {
        zh_cn = "己方每覆灭一队，攻击提高{1}，最多三次。",
        en = "Each troop that their side loses adds {1} to their attack, three at most.",
      },
      results = { { prType = Kinds.PassiveResultsType.Result_ADD_ATK, struckDownCount = 1, maxLayers = 3, value_c = Rising(24, 6) } },
    },
  },
}
