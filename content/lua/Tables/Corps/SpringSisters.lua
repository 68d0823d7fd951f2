-- Healers.

Corps {
  id = 502, type = Kinds.Army_Type.Army_Magic, race = Kinds.Army_Race.Army_Human, formation = 1, count = 24, isHelper = true,
  name = { zh_cn = "清泉姐妹", en = "Spring Sisters" },
  des = { zh_cn = "她们治好的人，比打倒的人多。", en = "They have mended more people than they ever struck down." },

  soldier = {
    figure = "priest", scriptName = "CSilvan", hp = 1050, atk = 145, def = 50, mDef = 170, utype = 2, speed = 3.4, atkSpeed = 1.9,
  },
  leader = { leader = 1, hp = 2100, atk = 180, scale = 1.15 },

  attack = {
    name = { zh_cn = "水箭", en = "Bolt of Water" },
    des = { zh_cn = "攻击一名敌人。", en = "Strikes one enemy." },
    radius = 9, actionName = "Attack",
    effects = { Spell(Strike { Harm(100) }, "Water") },
  },
  skills = {
    {
      name = { zh_cn = "清泉", en = "Clear Spring" },
      des = {
        zh_cn = "立即为在前方交战的友军恢复{1}点生命。",
        en = "Gives the friends who fight before them {1} points of health, at once.",
      },
      cd = 8000, radius = 11, skillPriority = 2, nocuity = Kinds.Nocuity.Opposite,
      -- A negative attack heals.
      effects = { BlessAround(3.5, nil, { atk = -Rising(60, 5), acount = 4, harmType = Kinds.Harm_Type.Real }) },
    },
    {
      name = { zh_cn = "细雨", en = "Gentle Rain" },
      des = {
        zh_cn = "受伤时，自己与周围的友军每秒恢复{1}%生命。",
        en = "Once she is hurt, she and those around her recover {1}% of their health a second.",
      },
      cd = 18000, radius = 6, skillPriority = 1, conditionType = Kinds.ConditionType.HP_CHANGE_SELF, hpChange = -10,
      effects = { BlessAround(6, { Recover(Rising(3, 0.1), 5) }) },
    },
    {
      name = { zh_cn = "涌泉", en = "Geysers" }, look = "Water",
      des = {
        zh_cn = "队长让四股泉水在敌人脚下喷出，把周围的敌人抛向空中，造成{1}%伤害。",
        en = "Their leader calls four springs, which toss the enemies around them into the air for {1}%.",
      },
      cd = 12000, radius = 12, utype = Kinds.SkillsType.Summon_Skill, summonCount = 4, sustainTime = 1, leaderOnly = true,
      effects = { Spell(Blast(1.5, { Harm(Rising(120, 6)), KnockUp(2) }, { acount = 3 })) },
    },
  },
}
