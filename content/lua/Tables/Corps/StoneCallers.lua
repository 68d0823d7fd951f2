-- Alone they are few. But they know names that answer.

local THORNS = 10503501

Corps {
  id = 503, type = Kinds.Army_Type.Army_Magic, race = Kinds.Army_Race.Army_Forest, formation = 3, count = 11,
  name = { zh_cn = "唤石者", en = "Stone Callers" },
  des = { zh_cn = "石头也有名字，只是从来没有人问过。", en = "Stones have names, too. Nobody had ever asked them." },

  soldier = {
    figure = "druid", scriptName = "CNaturesProphet", hp = 1300, atk = 190, def = 60, mDef = 160, utype = 2, speed = 3, atkSpeed = 2,
  },
  leader = { leader = 1, hp = 2800, atk = 245, scale = 1.15 },

  attack = {
    name = { zh_cn = "荆棘", en = "Thorn" },
    des = { zh_cn = "攻击一名敌人。", en = "Strikes one enemy." },
    radius = 9, actionName = "Attack",
    effects = { Spell(Strike { Harm(100) }, "Thorn") },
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
      des = { zh_cn = "伤害一片敌人，并降低其攻击。", en = "Hurts a whole group, and lowers their attack." },
      cd = 14000, radius = 10, passivenessTable = { { rid = THORNS } },
      effects = { Spell(Blast(3, { Harm(70), Weaken(Kinds.SAttribute.ATK, 20, 6) })) },
      levAnalysis = HarmRises(1, 4),
    },
    {
      name = { zh_cn = "石肤", en = "Skin of Stone" }, look = "Shield",
      des = {
        zh_cn = "首领让本队及其前后左右的友军所受物理伤害降低20%，持续8秒。",
        en = "Their leader hardens his corps and its four neighbours: 20% less physical damage for 8 seconds.",
      },
      cd = 10000, radius = 12, skillPriority = 1, leaderOnly = true,
      effects = { Bless({ Harden(20, 8) }, { trajectory = Kinds.Trajectory.SelfAroundEmbattle }) },
      levAnalysis = "uid:{1}:toAttributes:attributesid:" .. Kinds.SAttribute.Discount_Harm .. ":time:0.1",
    },
  },
  passives = {
    {
      name = { zh_cn = "藤上刺", en = "Thorns on the Vine" }, look = "Nature",
      des = { zh_cn = "缠身藤的目标随后被刺伤并定身2秒。", en = "A moment after the vines, thorns prick their target and hold him for 2 seconds." },
      results = { Attached(1, Spell(Strike { Harm(80), Bind(2) })) },
    },
    {
      name = { zh_cn = "苔衣", en = "Coat of Moss" },
      des = { zh_cn = "每10秒长出一层护盾。", en = "Every 10 seconds a new shield grows on them." },
      results = { Every(10, Bless { Shown("null", ShieldByHealth(10, 10)) }) },
    },
  },
}
