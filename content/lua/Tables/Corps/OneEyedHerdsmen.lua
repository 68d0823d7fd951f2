-- Monsters: giants that throw rocks that hit a group of enemies.

-- For this kind of soldier the host makes the skill with this id ready at the start of the battle.
local READY_AT_ONCE = 30005100

Corps {
  id = 450, type = Kinds.Army_Type.Army_Shoot, race = Kinds.Army_Race.Army_Orcs, formation = 2, count = 2, isEnemyOnly = true,
  name = { zh_cn = "独眼牧人", en = "One-Eyed Herdsmen" },
  des = { zh_cn = "他们判断不了距离，所以挑大石头。", en = "They cannot judge distances, so they pick large rocks." },

  soldier = {
    figure = "herdsman", scriptName = "Cyclops", hp = 8000, atk = 380, def = 110, utype = 2, speed = 2.8, atkSpeed = 2.8,
    radius = 1.3, collisionRadius = 1.3, height = 5.4, moveCollision = 48, stopCollision = 48,
  },
  leader = { leader = 3, hp = 13000, atk = 460, scale = 1.15 },

  attack = {
    name = { zh_cn = "掷石", en = "Rock" },
    des = { zh_cn = "砸中一小群敌人。", en = "Comes down on a small group of enemies." },
    radius = 14, actionName = "Attack",
    effects = { Blast(1.8, { Harm(100) }, { projectile = "Stone", trajectory = Kinds.Trajectory.Bullet, acount = 4, senderPointY = 4.5 }) },
  },
  skills = {
    {
      name = { zh_cn = "半座山", en = "Half a Hill" }, look = "Quake", warns = true, sid = READY_AT_ONCE,
      des = {
        zh_cn = "掷出巨石，砸晕一群敌人。战斗一开始便可使用。",
        en = "A boulder that stuns a whole group. The first is at hand when the fight begins.",
      },
      cd = 18000, radius = 18, delay_logic = 0.7,
      effects = { Blast(3, { Harm(110), Stun(1.5) }, { projectile = "Stone", trajectory = Kinds.Trajectory.Bullet, senderPointY = 5 }) },
    },
  },
  passives = {
    {
      name = { zh_cn = "赶苍蝇", en = "Shoo" }, look = "Quake",
      des = { zh_cn = "每8秒跺一次脚，震退身边的敌人。", en = "Every 8 seconds he stamps, and throws back those at his feet." },
      results = { Every(8, Blast(2.5, { Harm(30), KnockBack(2.5) }, { acount = 8 })) },
    },
  },
}
