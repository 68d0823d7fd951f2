-- Ogres that get stronger with each kill and burn several enemies.

Corps {
  id = 109, type = Kinds.Army_Type.Army_Aggressivity, race = Kinds.Army_Race.Army_Hell, formation = 2, count = 8,
  name = { zh_cn = "砖窑巨魔", en = "Kiln Ogres" },
  des = { zh_cn = "它们烧得一手好砖，只是从不用来盖房。", en = "They bake excellent bricks, and have never built anything." },

  soldier = {
    figure = "kilnogre", scriptName = "CPitFiend", hp = 3450, atk = 250, def = 110, speed = 3.3, atkSpeed = 1.9,
    radius = 0.9, collisionRadius = 0.9, height = 3.8, moveCollision = 40, stopCollision = 40,
  },
  leader = { leader = 2, hp = 7250, atk = 325, scale = 1.15 },

  attack = {
    name = { zh_cn = "热砖", en = "Hot Brick" },
    des = { zh_cn = "重击一名敌人。", en = "Strikes one enemy." },
    radius = 1.6, actionName = "Attack", delay_logic = 0.48,
    effects = { Strike { Harm(100) } },
  },
  skills = {
    {
      name = { zh_cn = "塌窑", en = "Falling Chimney" }, look = "Fire",
      des = {
        zh_cn = "跃向敌人，落地时砸中至多四人，造成{1}%伤害。",
        en = "Leaps at the enemy, and comes down on up to four of them for {1}%.",
      },
      cd = 12000, radius = 8, skillPriority = 2, moveType = Kinds.MoveType.Skill_Jump_Front,
      actionTime_1 = 0, actionTime_2 = 0.7, actionTime_3 = 0.5,
      effects = { OnArrival(Blast(2.2, { Harm(Rising(70, 4)) }, { acount = 4 })) },
    },
    {
      name = { zh_cn = "喷炭", en = "Spit Coals" }, look = "Fire",
      des = {
        zh_cn = "烟囱喷出火炭，对附近的三名敌人造成{1}%伤害，并点燃他们。",
        en = "The chimney throws coals on three enemies nearby for {1}%, and they burn.",
      },
      utype = Kinds.SkillsType.Summon_Skill, cd = 15000, radius = 5, summonCount = 3, sustainTime = 1, actionName = "Roars",
      effects = { Spell(Strike { Harm(Rising(30, 3)), Burn(8, 4) }) },
    },
  },
  passives = {
    {
      name = { zh_cn = "添柴", en = "Stoked" },
      des = {
        zh_cn = "每次击杀都使攻击提高{1}，至多三次；第三次还使其出手更快。",
        en = "Each kill adds {1} to his attack, up to three times. The third makes him faster.",
      },
      results = { With({ maxLayers = 3, value_c = Rising(20, 4) }, OnKills(1, Bless { Shown("Enraged", SpeedUpAttacks(30, 10)) })) },
    },
    {
      name = { zh_cn = "余烬", en = "Afterglow" }, look = "Fire",
      des = { zh_cn = "每次攻击之后，再造成{1}%的魔法灼伤。", en = "A burn of magic for {1}% follows each of his blows." },
      results = { AfterEachAttack(0.3, Spell(Strike { Harm(Rising(15, 1)) })) },
    },
  },
}
