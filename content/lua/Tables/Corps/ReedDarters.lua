-- Lizards with blowpipes. Their poison works slowly, and their tails knock away melee attackers.

Corps {
  id = 407, type = Kinds.Army_Type.Army_Shoot, race = Kinds.Army_Race.Army_Nagas, formation = 1, count = 24,
  name = { zh_cn = "芦苇吹箭手", en = "Reed Darters" },
  des = { zh_cn = "第一课：吹，别吸。", en = "The first lesson: breathe out, not in." },

  soldier = { figure = "newt", scriptName = "CLizardShooter", hp = 860, atk = 121, def = 80, utype = 2, speed = 4, atkSpeed = 1.3 },
  leader = { leader = 1, hp = 1900, atk = 155, scale = 1.2 },

  attack = {
    name = { zh_cn = "吹箭", en = "Dart" },
    des = { zh_cn = "射击一名敌人。", en = "Shoots at one enemy." },
    radius = 9, actionName = "Attack", delay_logic = 0.55,
    effects = { Shot("Thorn", Strike { Harm(100) }) },
  },
  skills = {
    {
      name = { zh_cn = "同一口气", en = "One Breath" }, look = "Fumes",
      des = {
        zh_cn = "全队向同一处吹出毒雾，每人{1}%伤害。若有人在吸气时倒下，便吹不成了。",
        en = "All blow poison at one place, for {1}% each, unless one falls while they breathe in.",
      },
      cd = 10000, radius = 10, skillPriority = 1, delay_logic = 0.5, conditionType = Kinds.ConditionType.Cooperate_Skill,
      effects = { Shot("Venom", Blast(3.5, { Harm(Rising(20, 1)), Poison(20, 5) }, { endMode = "null" })) },
    },
    {
      name = { zh_cn = "甩尾", en = "Tail Lash" }, look = "Slash",
      des = {
        zh_cn = "把第一个近身伤到他的敌人抽飞并击晕，造成{1}%伤害。",
        en = "The first who wounds him hand to hand is knocked away for {1}%, and stunned.",
      },
      cd = 1000, radius = 3, skillPriority = 2, delay_logic = 0.2, actionTime_1 = 0.5, actionName = "Skill_1",
      conditionType = Kinds.ConditionType.STRIKE_BACK, destinationType = Kinds.DesType.StrikeBack,
      effects = { Strike { Harm(Rising(130, 6)), KnockBack(2.5), Stun(1.2) } },
    },
  },
}
