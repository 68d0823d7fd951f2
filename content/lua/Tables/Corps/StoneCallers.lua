-- Casters that summon golems and protect the corps next to them.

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
      des = {
        zh_cn = "队长唤醒石像作战20秒，它们有沉睡之石{1}%的生命。",
        en = "Golems rise for 20 seconds, with {1}% of a Sleeping Stone's health.",
      },
      cd = 15000, radius = 12, skillPriority = 2, utypeMini = Kinds.SkillsTypeMini.Summon, leaderOnly = true,
      effects = { Summon { baseCorpsID = 204, hpParam = Rising(15, 1) / 100, atkParam = 0.4, lifeTime = 20 } },
    },
    {
      name = { zh_cn = "缠身藤", en = "Creeping Vines" }, look = "Nature",
      des = { zh_cn = "对一片敌人造成{1}%伤害，并降低其攻击。", en = "Hurts a whole group for {1}%, and lowers their attack." },
      cd = 14000, radius = 10, passivenessTable = { { rid = THORNS } },
      effects = { Spell(Blast(3, { Harm(Rising(70, 4)), Weaken(Kinds.SAttribute.ATK, 20, 6) })) },
    },
    {
      name = { zh_cn = "石肤", en = "Skin of Stone" }, look = "Shield",
      des = {
        zh_cn = "队长使本队及其前后左右的友军所受物理伤害降低{1}%，持续8秒。",
        en = "His corps and its four neighbours take {1}% less physical damage for 8 seconds.",
      },
      cd = 10000, radius = 12, skillPriority = 1, leaderOnly = true,
      effects = { Bless({ ReduceHarmTaken(Rising(20, 0.8), 8) }, { trajectory = Kinds.Trajectory.SelfAroundEmbattle }) },
    },
  },
  passives = {
    {
      name = { zh_cn = "藤上刺", en = "Thorns on the Vine" }, look = "Nature",
      des = {
        zh_cn = "缠身藤的目标随后被刺伤，受到{1}%伤害，并定身2秒。",
        en = "Then thorns prick the vines' target for {1}%, and hold him for 2 seconds.",
      },
      results = { AfterEachAttack(1, Spell(Strike { Harm(Rising(80, 4)), Bind(2) })) },
    },
    {
      name = { zh_cn = "苔衣", en = "Coat of Moss" },
      des = { zh_cn = "每10秒长出一层护盾。", en = "Every 10 seconds a new shield grows on them." },
      results = { Every(10, Bless { Shown("null", ShieldByHealth(10, 10)) }) },
    },
  },
}
