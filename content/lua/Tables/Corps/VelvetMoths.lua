-- Casters that charm enemies and poison those who hurt them.

Corps {
  id = 507, type = Kinds.Army_Type.Army_Magic, race = Kinds.Army_Race.Army_Hell, formation = 3, count = 11,
  name = { zh_cn = "绒翼夜蛾", en = "Velvet Moths" },
  des = { zh_cn = "别的飞蛾扑向灯火。她们让灯火自己过来。", en = "Other moths fly to the flame. These have the flame come to them." },

  soldier = {
    figure = "moth", scriptName = "CSuccubus", hp = 1950, atk = 215, def = 80, mDef = 150, utype = 2, speed = 4, atkSpeed = 1.6,
    height = 3,
  },
  leader = { leader = 1, hp = 3900, atk = 275, scale = 1.15 },

  attack = {
    name = { zh_cn = "磷光", en = "Shimmer" },
    des = { zh_cn = "攻击一名敌人。", en = "Strikes one enemy." },
    radius = 8, actionName = "Attack",
    effects = { Spell(Strike { Harm(100) }, "Orb") },
  },
  skills = {
    {
      name = { zh_cn = "翅上之眼", en = "Eyes on the Wing" },
      des = {
        zh_cn = "对一名敌人造成{1}%伤害，使其着迷，跟随自己3秒。",
        en = "Strikes an enemy for {1}%, who then follows her for 3 seconds as in a dream.",
      },
      cd = 10000, radius = 10, delay_logic = 0.8,
      effects = { Spell(Strike { Harm(Rising(130, 7)), Charm(3) }, "Orb") },
    },
    {
      name = { zh_cn = "黄昏", en = "Dusk" }, look = "Arcane",
      des = {
        zh_cn = "队长使敌阵中同一排的敌人攻速降低{1}%，持续5秒。",
        en = "Their leader slows the attacks of his own rank of the enemy's army by {1}%.",
      },
      cd = 13000, radius = 14, skillPriority = 1, delay_logic = 0.9, leaderOnly = true,
      effects = { Spell(Strike({ SlowAttacks(Rising(25, 1), 5) }, { trajectory = Kinds.Trajectory.HorizontalEmbattle })) },
    },
  },
  passives = {
    {
      name = { zh_cn = "鳞粉", en = "Wing Dust" }, look = "Poison",
      des = { zh_cn = "伤到她的敌人会中毒3秒，每秒受到{1}%伤害。", en = "Whoever hurts her is poisoned for {1}% a second, for 3 seconds." },
      -- Must not deal instant damage: two moths would strike back at each other until one of them is dead.
      results = { { prType = Kinds.PassiveResultsType.Result_Skill_Counterattack, effect = Spell(Strike { Poison(Rising(12, 0.6), 3) }) } },
    },
  },
}
