-- Flying raiders that land among the enemy's shooters and casters, and then hit several enemies around them.

Corps {
  id = 308, type = Kinds.Army_Type.Army_Surprise, race = Kinds.Army_Race.Army_Orcs, formation = 3, count = 11,
  name = { zh_cn = "断崖伯劳", en = "Cliff Shrikes" },
  des = { zh_cn = "她们的歌声能传三里地。没人想靠得更近。", en = "Their song carries three miles, and nobody has wished to be nearer." },

  soldier = {
    figure = "shrike", scriptName = "CHarpy", hp = 1750, atk = 150, def = 70, speed = 6.8, atkSpeed = 1.2,
    radius = 0.7, collisionRadius = 0.7, height = 3.2, moveCollision = 28, stopCollision = 24,
  },
  leader = { leader = 2, hp = 3600, atk = 190, scale = 1.2 },

  attack = {
    name = { zh_cn = "利爪", en = "Talons" },
    des = { zh_cn = "攻击一名敌人。", en = "Strikes one enemy." },
    radius = 1.3, actionName = "Attack",
    effects = { Strike { Harm(100) } },
  },
  skills = {
    {
      name = { zh_cn = "扑击", en = "Stoop" }, look = "Wind",
      des = {
        zh_cn = "越过前排，扑向敌方射手或法师，造成{1}%伤害。",
        en = "Drops on an archer or a caster for {1}%, over the heads of those before him.",
      },
      cd = 13000, radius = 12, skillPriority = 3, moveType = Kinds.MoveType.Skill_Jump_Front, actionTime_2 = 0.65, actionTime_3 = 0.3,
      destinationType = Kinds.DesType.Enemy_Dis,
      effects = { OnArrival(Strike { Harm(Rising(150, 7)) }) },
    },
    {
      name = { zh_cn = "飞羽", en = "Storm of Quills" },
      des = {
        zh_cn = "向四周射出四支羽毛，各造成{1}%伤害。若有人因此倒下，她的攻击会加快。",
        en = "Four quills, for {1}% each, all around her. If one kills, she strikes faster.",
      },
      cd = 8000, radius = 6, skillPriority = 1,
      effects = { Fan(4, 360, Shot("Bolt", Strike({ Harm(Rising(60, 3)) }, { followUps = { Bless { SpeedUpAttacks(30, 4) } } }))) },
    },
    {
      name = { zh_cn = "以眼还眼", en = "An Eye for an Eye" }, look = "Blood",
      des = {
        zh_cn = "有机会啄向刚伤到她的敌人，造成{1}%伤害，使其流血。",
        en = "At times she pecks back for {1}% at who has just hurt her, and he bleeds.",
      },
      cd = 6000, radius = 2, skillPriority = 2, actionName = "Attack_1", actionTime_1 = 0.6, delay_logic = 0.3,
      conditionType = Kinds.ConditionType.STRIKE_BACK, strikeBackPercent = 35, destinationType = Kinds.DesType.StrikeBack,
      effects = { Strike { Harm(Rising(110, 5)), Bleed(12, 3) } },
    },
  },
  passives = {
    Headlong(308),
    {
      name = { zh_cn = "绝唱", en = "Last Song" }, look = "Roar",
      des = {
        zh_cn = "第一波中，临死的尖叫使周围的敌人暂时无法施展技能。",
        en = "In the first wave, her dying shriek silences the skills of those around.",
      },
      results = { OnDeath(Blast(2.5, { Harm(50), Silence(2) }, { acount = 4 })) },
    },
  },
}
