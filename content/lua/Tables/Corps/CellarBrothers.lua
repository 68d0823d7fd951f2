-- Five drinking monks who merge into one giant, their companion.

local DRAUGHTS = 3

Corps {
  id = 108, type = Kinds.Army_Type.Army_Aggressivity, race = Kinds.Army_Race.Army_Human, formation = 9, count = 4,
  name = { zh_cn = "酒窖修士", en = "Cellar Brothers" },
  des = {
    zh_cn = "喝得够多，五个人就只剩一个主意，和一个身子。",
    en = "With enough drink the five are of one mind, and soon of one body.",
  },

  soldier = {
    figure = "cellarer", scriptName = "CPanda", fetter = 1, hp = 5800, atk = 345, def = 110, speed = 3.4, atkSpeed = 1.6,
    radius = 0.9, collisionRadius = 0.9, height = 3.2, moveCollision = 38, stopCollision = 40,
  },
  leader = { leader = 2, hp = 8500, atk = 420, scale = 1.12 },

  attack = {
    name = { zh_cn = "搅酒桨", en = "Mash Paddle" },
    des = { zh_cn = "拍击一名敌人。", en = "Strikes one enemy." },
    radius = 1.7, actionName = "Attack", delay_logic = 0.48,
    effects = { Strike { Harm(100) } },
  },
  skills = {
    {
      name = { zh_cn = "再来一口", en = "Another Draught" }, look = "Heal",
      des = {
        zh_cn = "喝上一口：恢复{1}%生命，醉意加深一层，至多三层。",
        en = "Heals {1}% of his health, and makes him drunker, up to three times.",
      },
      cd = 5000, radius = 3, actionName = "Roars", actionTime_1 = 0.6,
      effects = { Bless { HealByMaxHealth(Rising(3, 0.1)), Shown("FX_20035_Skill_2_Buff", Drink(DRAUGHTS, 20)) } },
    },
    {
      name = { zh_cn = "五人一桶", en = "All in One Cask" }, look = "Water",
      des = {
        zh_cn = "众人合成一只巨桶，有他们一半的生命和三分之一的力量，落地造成{1}%伤害。",
        en = "They land as one, for {1}%: a Great Cask with half their health and a third of their strength.",
      },
      cd = 16000, radius = 4, skillPriority = 3, conditionType = Kinds.ConditionType.Zoarium_Skill,
      summonHpRate = 0.5, summonAtkRate = 0.35,
      -- Keeps all who take part from walking away during the cast.
      before = Bless { Cooperate(1) },
      actionName = "Transition", actionTime_1 = 0.3, actionTime_2 = 0.6, actionTime_3 = 0.1, delay_logic = 0.3,
      effects = { Strike { Harm(Rising(60, 4)) } },
    },
    {
      name = { zh_cn = "搅一搅", en = "Stir the Mash" }, look = "Slash",
      des = { zh_cn = "横扫至多四名敌人，造成{1}%伤害。", en = "Strikes up to four enemies for {1}%." },
      cd = 8000, radius = 2, skillPriority = 1, actionTime_1 = 1.2, delay_logic = 0.55,
      effects = { Blast(2.4, { Harm(Rising(50, 3)) }, { acount = 4 }) },
    },
  },
  passives = {
    {
      name = { zh_cn = "酒壮胆", en = "Cellar Courage" },
      des = { zh_cn = "每层醉意都使攻击提高{1}。", en = "Each draught adds {1} to his attack." },
      results = { { prType = Kinds.PassiveResultsType.Result_Weapon_Mastery_Stick, value_c = Rising(25, 4), maxLayers = DRAUGHTS } },
    },
  },

  companion = {
    soldier = {
      figure = "caskgiant", scriptName = "CPanda", leader = 2, speed = 3.2, atkSpeed = 1.9,
      radius = 1.6, collisionRadius = 1.6, height = 5, moveCollision = 60, stopCollision = 60,
    },
    attack = {
      name = { zh_cn = "桶拳", en = "Keg Fists" },
      des = { zh_cn = "砸向至多三名敌人。", en = "Strikes up to three enemies." },
      radius = 2, actionName = "Attack", delay_logic = 0.58,
      effects = { Blast(2, { Harm(70) }, { acount = 3 }) },
    },
    skill = {
      name = { zh_cn = "每人一轮", en = "A Round for Everybody" }, look = "Water",
      des = {
        zh_cn = "每位修士各搅一次，最后泼酒减速敌人。",
        en = "Stirs once for each brother, and slows the enemies with what is spilt.",
      },
      cd = 12000, radius = 2.5, actionTime_1 = 1.4, intervalTime = 0.2,
      effects = { Erupting(Blast(3.5, { Harm(20), Slow(30, 4) })) },
      opening = BlessAround(5, { Recover(1, 4) }, { look = "Heal" }),
    },
  },
}
