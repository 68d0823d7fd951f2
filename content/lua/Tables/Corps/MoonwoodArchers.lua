-- The longest bows of the known world, and nothing else. Do not let anybody come near them.

Corps {
  id = 401, type = Kinds.Army_Type.Army_Shoot, race = Kinds.Army_Race.Army_Forest, formation = 1, count = 24,
  name = { zh_cn = "月林弓手", en = "Moonwood Archers" },
  des = { zh_cn = "弓弦响时，箭已经到了。", en = "When you hear the string, the arrow is already there." },

  soldier = { figure = "archer", scriptName = "CElvenArcher", hp = 680, atk = 120, def = 50, utype = 2, speed = 3.8, atkSpeed = 1.6 },
  leader = { leader = 1, hp = 1500, atk = 155, scale = 1.15 },

  attack = {
    name = { zh_cn = "长弓", en = "Longbow" },
    des = { zh_cn = "射击一名敌人。", en = "Shoots at one enemy." },
    radius = 13, actionName = "Attack",
    effects = { Strike({ Harm(100) }, { projectile = "Arrow", trajectory = Kinds.Trajectory.Bullet }) },
  },
  skills = {
    {
      name = { zh_cn = "箭雨", en = "Rain of Arrows" }, look = "Arrows",
      des = { zh_cn = "箭矢落在一片区域上。", en = "Arrows fall on a whole place." },
      cd = 12000, radius = 14, skillPriority = 1, delay_logic = 0.8,
      effects = { Blast(3, { Harm(90) }) },
      levAnalysis = HarmRises(1, 5),
    },
    {
      name = { zh_cn = "月银箭", en = "Moonsilver Arrow" }, look = "Holy",
      des = { zh_cn = "射向护甲最薄的敌人，有机会暴击。", en = "Finds the enemy with the thinnest armour, and often the gap in it." },
      cd = 9000, radius = 15, destinationType = Kinds.DesType.Opposite_Troop_Unit_Require_LittleArmor,
      effects = { Strike({ Harm(170), Critical(0.4, 80) }, { projectile = "Arrow", trajectory = Kinds.Trajectory.Bullet }) },
      levAnalysis = HarmRises(1, 8),
    },
  },
}
