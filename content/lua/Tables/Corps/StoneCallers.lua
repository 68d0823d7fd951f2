-- Alone they are few. But they know names that answer.

Corps {
  id = 503, type = Kinds.Army_Type.Army_Magic, race = Kinds.Army_Race.Army_Forest, formation = 3, count = 11,
  name = { zh_cn = "唤石者", en = "Stone Callers" },
  des = { zh_cn = "石头也有名字，只是从来没有人问过。", en = "Stones have names, too. Nobody had ever asked them." },

  soldier = {
    figure = "druid", scriptName = "CNaturesProphet", hp = 1100, atk = 150, def = 60, mDef = 160, utype = 2, speed = 3, atkSpeed = 2,
  },
  leader = { leader = 1, hp = 2400, atk = 195, scale = 1.15 },

  attack = {
    name = { zh_cn = "荆棘", en = "Thorn" },
    des = { zh_cn = "攻击一名敌人。", en = "Strikes one enemy." },
    radius = 9, actionName = "Attack",
    effects = { Strike({ Harm(100) }, { harmType = Kinds.Harm_Type.Magic, projectile = "Thorn", trajectory = Kinds.Trajectory.Bullet }) },
  },
  skills = {
    {
      name = { zh_cn = "唤醒沉石", en = "Wake the Stones" },
      des = { zh_cn = "首领唤醒石像，让它们作战20秒。", en = "At their leader's call golems rise from the ground and fight for 20 seconds." },
      cd = 15000, radius = 12, skillPriority = 2, utypeMini = Kinds.SkillsTypeMini.Summon, leaderOnly = true,
      effects = { Summon { baseCorpsID = 204, hpParam = 0.25, atkParam = 0.4, lifeTime = 20 } },
      levAnalysis = "uid:{1}:summonedObjects:baseCorpsID:204:hpParam:0.01",
    },
    {
      name = { zh_cn = "缠身藤", en = "Creeping Vines" }, look = "Nature",
      des = { zh_cn = "降低一片敌人的攻击。", en = "Lowers the attack of a whole group." },
      cd = 14000, radius = 10,
      effects = { Blast(3, { Harm(70), Weaken(Kinds.SAttribute.ATK, 20, 6) }, { harmType = Kinds.Harm_Type.Magic }) },
      levAnalysis = HarmRises(1, 4),
    },
  },
}
