-- Catapults. Slow, and never seen from near by those whom they hit.

Corps {
  id = 404, type = Kinds.Army_Type.Army_Shoot, race = Kinds.Army_Race.Army_Human, formation = 2, count = 8,
  name = { zh_cn = "投石车队", en = "Stonethrowers" },
  des = { zh_cn = "瞄准是一门艺术。他们更喜欢大石头。", en = "Aiming is an art. They prefer larger stones." },

  soldier = {
    figure = "catapult", scriptName = "CTroll", hp = 1800, atk = 320, def = 60, utype = 2, speed = 1.8, atkSpeed = 4,
    radius = 1.1, collisionRadius = 1.1, height = 3.3, moveCollision = 40, stopCollision = 48,
  },
  leader = { leader = 2, hp = 3200, atk = 390, scale = 1.1 },

  attack = {
    name = { zh_cn = "投石", en = "Stone" },
    des = { zh_cn = "砸中一小群敌人。", en = "Comes down on a small group of enemies." },
    radius = 18, actionName = "Attack",
    effects = { Blast(1.8, { Harm(100) }, { projectile = "Stone", trajectory = Kinds.Trajectory.Bullet, acount = 4 }) },
  },
  skills = {
    {
      name = { zh_cn = "火罐", en = "Pot of Fire" }, look = "Fire", warns = true,
      des = { zh_cn = "点燃落点周围的敌人。", en = "Breaks, and sets everybody around on fire." },
      cd = 16000, radius = 20, skillPriority = 1,
      effects = { Blast(3, { Harm(80), Burn(15, 5) }, { projectile = "FireStone", trajectory = Kinds.Trajectory.Bullet }) },
      levAnalysis = HarmRises(1, 4),
    },
  },
}
