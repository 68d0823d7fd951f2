-- Boss: a small volcano that cannot move and attacks at any distance.

-- Id of the first follow-up unit of the first effect unit of its third skill
local BURN = 1055200311

Corps {
  id = 552, type = Kinds.Army_Type.Army_Magic, race = Kinds.Army_Race.Army_Hell, formation = 4, count = 0, isEnemyOnly = true,
  name = { zh_cn = "怒吼之丘", en = "Grumbling Hill" },
  des = { zh_cn = "地图上标的是一座山。地图错了。", en = "The map says that it is a hill. The map is wrong." },

  soldier = {
    figure = "volcano", scriptName = "CRagnaros", hp = 42000, atk = 380, def = 190, mDef = 140, utype = 2, atkSpeed = 2.4, guardDis = 80,
    radius = 2.8, collisionRadius = 2.8, height = 7, moveCollision = 50, stopCollision = 50,
  },
  leader = { leader = 4 },

  attack = {
    name = { zh_cn = "岩拳与熔岩", en = "Fist and Lava" },
    des = { zh_cn = "近处的敌人挨拳头，远处的敌人挨熔岩。", en = "A fist for those who are near, lava for those who are not." },
    radius = 80, actionName = "Attack",
    effects = {
      Blast(2, { Harm(100) }, { acount = 4, look = "Quake" }),
      Spell(Blast(2, { Harm(70) }, { acount = 4, senderPointY = 6 }), "Fireball"),
    },
  },
  skills = {
    {
      name = { zh_cn = "火山弹", en = "Lava Bomb" }, look = "Fire", warns = true,
      des = {
        zh_cn = "掷出燃烧的巨石。被砸死的敌人会炸开，伤及同伴。",
        en = "Hurls a burning rock. Whom it kills bursts, and hurts those beside him.",
      },
      cd = 10000, radius = 80, skillPriority = 1, delay_logic = 0.7,
      effects = {
        Followed(
          Blast(3, { Harm(120) }, { projectile = "FireStone", trajectory = Kinds.Trajectory.Missile, acount = 8, senderPointY = 6 }),
          On.Kill, Spell(Blast(1.5, { Harm(30) }, { acount = 3 }))),
      },
    },
    {
      name = { zh_cn = "喷发", en = "Eruption" }, look = "Meteor",
      des = { zh_cn = "熔岩落向至多四名敌人。", en = "Lava comes down on four enemies at most." },
      cd = 15000, radius = 80, utype = Kinds.SkillsType.Summon_Skill, summonCount = 4, sustainTime = 1.5, actionName = "Skill_1",
      effects = { Spell(Blast(2, { Harm(50) }, { acount = 4 })) },
    },
    {
      name = { zh_cn = "通红", en = "Red Hot" }, look = "Fire",
      des = {
        zh_cn = "6秒内，近身攻击者每次都被烫两下，远程攻击者一下。",
        en = "For 6 seconds it burns whoever wounds it: twice from near, once from afar.",
      },
      cd = 18000, radius = 80, actionName = "Skill_1",
      effects = { Followed(Bless { Shown("Burning", FanFlames(BURN, 2, 1, 6)) }, On.Request, Spell(Strike { Harm(8) })) },
    },
  },
}
