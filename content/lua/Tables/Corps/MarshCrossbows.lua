-- They wait in the reeds, at the distance at which no armour helps.

Corps {
  id = 403, type = Kinds.Army_Type.Army_Shoot, race = Kinds.Army_Race.Army_Human, formation = 1, count = 24,
  name = { zh_cn = "沼泽弩手", en = "Marsh Crossbows" },
  des = { zh_cn = "在沼泽里，有耐心的人才有晚饭。", en = "In the marsh, supper goes to those who can wait." },

  soldier = {
    figure = "crossbow", scriptName = "CRanger", hp = 950, atk = 140, def = 110, utype = 2, speed = 3.2, atkSpeed = 2,
  },
  leader = { leader = 1, hp = 2300, atk = 145, scale = 1.2 },

  attack = {
    name = { zh_cn = "弩箭", en = "Bolt" },
    des = { zh_cn = "射击一名敌人。", en = "Shoots at one enemy." },
    radius = 9, actionName = "Attack",
    effects = { Strike({ Harm(100) }, { projectile = "Bolt", trajectory = Kinds.Trajectory.Bullet }) },
  },
  skills = {
    {
      name = { zh_cn = "毒箭", en = "Poisoned Bolt" }, look = "Poison",
      des = { zh_cn = "使敌人减速并持续失血。", en = "Slows the enemy, who goes on bleeding." },
      cd = 9000, radius = 10,
      effects = {
        Strike({ Harm(110), Weaken(Kinds.SAttribute.MoveSpeed, 25, 5), Shown("Poisoned", Bleed(20, 5)) },
          { projectile = "Bolt", trajectory = Kinds.Trajectory.Bullet }),
      },
      levAnalysis = HarmRises(1, 4) .. "&uid:{1}:sequelaes:sequelaeid:6:percent:-0.01",
    },
  },
  passives = {
    {
      name = { zh_cn = "破甲", en = "Through the Plate" },
      des = { zh_cn = "射击无视部分防御。", en = "Ignores a part of the enemy's armour." },
      results = { PiercesArmour(60) },
      levAnalysis = ResultRises("value", 3),
    },
  },
}
