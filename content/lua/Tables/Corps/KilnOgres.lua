-- Every kill is more coal on the fire.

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
      des = { zh_cn = "跃向敌人，落地时砸中至多四人。", en = "Leaps at the enemy, and comes down on up to four of them." },
      cd = 12000, radius = 8, skillPriority = 2, moveType = Kinds.MoveType.Skill_Jump_Front,
      actionTime_1 = 0, actionTime_2 = 0.7, actionTime_3 = 0.5,
      effects = { OnArrival(Blast(2.2, { Harm(70) }, { acount = 4 })) },
      levAnalysis = HarmOnTheWayRises(4),
    },
    {
      name = { zh_cn = "喷炭", en = "Spit Coals" }, look = "Fire",
      des = { zh_cn = "烟囱喷出火炭，点燃附近的三名敌人。", en = "The chimney throws coals on three enemies nearby, who burn." },
      utype = Kinds.SkillsType.Summon_Skill, cd = 15000, radius = 5, summonCount = 3, sustainTime = 1, actionName = "Roars",
      effects = { Spell(Strike { Harm(30), Burn(8, 4) }) },
      levAnalysis = HarmRises(1, 3),
    },
  },
  passives = {
    {
      name = { zh_cn = "添柴", en = "Stoked" },
      des = {
        zh_cn = "每次击杀都提高攻击，至多三次；第三次还使其出手更快。",
        en = "Each kill raises his attack, up to three times. The third also makes him faster for a while.",
      },
      results = { With({ maxLayers = 3, value_c = 20 }, OnKills(1, Bless { Shown("Enraged", Hasten(30, 10)) })) },
      levAnalysis = ResultRises("value_c", 1),
    },
    {
      name = { zh_cn = "余烬", en = "Afterglow" }, look = "Fire",
      des = { zh_cn = "每次攻击之后，再造成一次魔法灼伤。", en = "A burn of magic follows each of his blows." },
      results = { Attached(0.3, Spell(Strike { Harm(15) })) },
      levAnalysis = ResultEffectRises(Kinds.SAttribute.HP_With_ATK, -1),
    },
  },
}
