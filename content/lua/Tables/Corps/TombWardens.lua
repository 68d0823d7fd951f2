-- Winged stone cats that strike back at attackers while their sun disc is raised.

local MIRROR = Kinds.Identifiers.StrengthenSelfAttrbite

Corps {
  id = 205, type = Kinds.Army_Type.Army_Defensive, race = Kinds.Army_Race.Army_Desert, formation = 2, count = 8,
  name = { zh_cn = "陵墓守望者", en = "Tomb Wardens" },
  des = {
    zh_cn = "它们守护的国王早已无人记得。这不是擅离职守的理由。",
    en = "Nobody remembers the king whom they guard. That is no reason to leave one's post.",
  },

  soldier = {
    figure = "warden", scriptName = "CSphinx", hp = 4000, atk = 180, def = 180, mDef = 170, speed = 3.4, atkSpeed = 1.8,
    radius = 1, collisionRadius = 1, height = 3.2, moveCollision = 40, stopCollision = 46,
  },
  leader = { leader = 2, hp = 8200, atk = 250, scale = 1.2 },

  attack = {
    name = { zh_cn = "石爪", en = "Paw of Stone" },
    des = { zh_cn = "攻击一名敌人。", en = "Strikes one enemy." },
    radius = 1.5, actionName = "Attack",
    effects = { Strike { Harm(100) } },
  },
  skills = {
    {
      name = { zh_cn = "日轮之镜", en = "Mirror of the Sun" }, look = "Holy",
      des = {
        zh_cn = "举起日轮6秒，所受物理伤害降低{1}%。",
        en = "Raises the sun disc for 6 seconds, and takes {1}% less physical damage.",
      },
      cd = 10000, radius = 3, skillPriority = 1,
      effects = { Bless { Marking(MIRROR, ReduceHarmTaken(Rising(20, 0.8), 6)) } },
    },
    {
      name = { zh_cn = "日出日落", en = "Sunrise, Sunset" }, look = "Holy",
      des = {
        zh_cn = "掷出日轮，去时与回时都灼伤沿途的敌人，造成{1}%伤害。",
        en = "Throws the sun disc. All in its way are burnt for {1}%, out and back again.",
      },
      cd = 15000, radius = 7,
      effects = {
        ReturningProjectile({ summonedObjectMode = "Light", speed = 14, lifeTime = 0.7, sradius = 1.2, scale = 2 },
          Spell(Strike { Harm(Rising(45, 2)) })),
      },
    },
  },
  passives = {
    {
      name = { zh_cn = "以光还击", en = "Light for a Blow" }, look = "Holy",
      des = {
        zh_cn = "第一波中，日轮举起时，以光束还击每次普通攻击，造成{1}%伤害。",
        en = "In the first wave, the raised disc answers common attacks for {1}%.",
      },
      results = { StrikesBackWhileMarked(MIRROR, Spell(Strike { Harm(Rising(35, 1.5)) }, "Light")) },
    },
  },
}
