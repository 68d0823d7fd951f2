-- Elven archers with a very long range and hardly any defence.

Corps {
  id = 401, type = Kinds.Army_Type.Army_Shoot, race = Kinds.Army_Race.Army_Forest, formation = 1, count = 24,
  name = { zh_cn = "月林弓手", en = "Moonwood Archers" },
  des = { zh_cn = "弓弦响时，箭已经到了。", en = "When you hear the string, the arrow is already there." },

  soldier = { figure = "archer", scriptName = "CElvenArcher", hp = 740, atk = 105, def = 50, utype = 2, speed = 3.8, atkSpeed = 1.6 },
  leader = { leader = 1, hp = 1600, atk = 136, scale = 1.15 },

  attack = {
    name = { zh_cn = "长弓", en = "Longbow" },
    des = { zh_cn = "射击一名敌人。", en = "Shoots at one enemy." },
    radius = 13, actionName = "Attack",
    effects = { Shot("Arrow", Strike { Harm(100) }) },
  },
  skills = {
    {
      name = { zh_cn = "箭雨", en = "Rain of Arrows" }, look = "Volley",
      des = {
        zh_cn = "全队向同一处放箭，每箭{1}%伤害。若有人在拉弓时倒下，齐射便中断。",
        en = "All let fly at one place, for {1}% each, unless one falls while they draw.",
      },
      cd = 12000, radius = 14, skillPriority = 1, delay_logic = 0.8, conditionType = Kinds.ConditionType.Cooperate_Skill,
      effects = { Blast(3.5, { Harm(Rising(35, 2)) }) },
    },
    {
      name = { zh_cn = "月银箭", en = "Moonsilver Arrow" }, look = "Holy",
      des = {
        zh_cn = "射向护甲最薄的敌人，造成{1}%伤害，再弹向旁边两人。",
        en = "Finds the enemy with the thinnest armour for {1}%, and glances off to two more.",
      },
      cd = 9000, radius = 15, destinationType = Kinds.DesType.Opposite_Troop_Unit_Require_LittleArmor,
      effects = { Bouncing(2, 4, Shot("Arrow", Strike { Harm(Rising(75, 4)), Critical(0.3, 40) })) },
    },
  },
}
