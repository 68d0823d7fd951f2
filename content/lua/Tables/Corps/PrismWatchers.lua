-- Casters with the longest range of all, and little health.

Corps {
  id = 511, type = Kinds.Army_Type.Army_Magic, race = Kinds.Army_Race.Army_Desert, formation = 3, count = 11,
  name = { zh_cn = "棱镜之眼", en = "Prism Watchers" },
  des = { zh_cn = "它们从不眨眼，也就从不错过什么。", en = "They never blink, and so they never miss a thing." },

  soldier = {
    figure = "prism", scriptName = "CPsykeeper", hp = 1200, atk = 205, def = 40, mDef = 220, utype = 2, speed = 3, atkSpeed = 1.5,
    height = 3,
  },
  leader = { leader = 1, hp = 2600, atk = 265, scale = 1.15 },

  attack = {
    name = { zh_cn = "凝视", en = "Glare" },
    des = { zh_cn = "从远处攻击一名敌人。", en = "Strikes one enemy from far away." },
    radius = 13, actionName = "Attack",
    effects = { Spell(Strike { Harm(100) }, "Icicle") },
  },
  skills = {
    {
      name = { zh_cn = "折射", en = "Refraction" }, look = "Crystal",
      des = {
        zh_cn = "在最多三名敌人脚下长出水晶：先减速，再碎裂，造成{1}%伤害。",
        en = "Slows up to three enemies with crystals, which then shatter for {1}%.",
      },
      cd = 11000, radius = 13, delay_logic = 0.8, intervalTime = 1,
      utype = Kinds.SkillsType.Summon_Skill, summonCount = 3, sustainTime = 1.5,
      effects = { Spell(Strike { Slow(40, 2) }), Spell(Blast(1.5, { Harm(Rising(55, 3)) }, { acount = 3 })) },
    },
  },
}
