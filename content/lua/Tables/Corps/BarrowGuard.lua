-- Undead soldiers who must be beaten twice: after their death they return as Rattlebones.

Corps {
  id = 150, type = Kinds.Army_Type.Army_Aggressivity, race = Kinds.Army_Race.Army_Ghost, formation = 3, count = 11, isEnemyOnly = true,
  name = { zh_cn = "古冢卫兵", en = "Barrow Guard" },
  des = { zh_cn = "他们发誓至死效忠。誓言里没说之后怎么办。", en = "They swore to serve until death. The oath did not say what then." },

  soldier = {
    figure = "barrow", scriptName = "CFootman", hp = 1900, atk = 170, def = 150, speed = 3, atkSpeed = 1.7,
    height = 3.1, moveCollision = 28, stopCollision = 32,
  },
  leader = { leader = 1, hp = 3600, atk = 200, scale = 1.15 },

  attack = {
    name = { zh_cn = "锈剑", en = "Rusty Sword" },
    des = { zh_cn = "攻击一名敌人。", en = "Strikes one enemy." },
    radius = 1.3, actionName = "Attack",
    effects = { Strike { Harm(100) } },
  },
  skills = {
    {
      name = { zh_cn = "墓穴之寒", en = "Chill of the Grave" }, look = "Frost",
      des = { zh_cn = "重击一名敌人，使其攻击变慢。", en = "A heavy blow, after which the enemy strikes more slowly." },
      cd = 10000, radius = 1.5,
      effects = { Strike { Harm(150), SlowAttacks(25, 4) } },
    },
  },
  passives = {
    {
      name = { zh_cn = "誓言未尽", en = "The Oath Holds" }, look = "Shadow",
      des = {
        zh_cn = "倒下时盔甲崩裂，击伤周围的敌人，随后骸骨再度站起。",
        en = "When he falls his armour bursts over those around, and his bones get up again.",
      },
      results = {
        RisesAs(151),
        { prType = Kinds.PassiveResultsType.Result_Skill_IMPACT, effect = Blast(2, { Harm(50) }, { acount = 4 }) },
      },
    },
  },
}
