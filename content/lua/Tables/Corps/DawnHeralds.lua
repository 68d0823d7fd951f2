-- Casters whose skills affect a whole rank, so that their slot in the line-up matters.

local RANK, DARK = Kinds.Trajectory.HorizontalEmbattle, { Kinds.Army_Race.Army_Ghost, Kinds.Army_Race.Army_Hell }

Corps {
  id = 504, type = Kinds.Army_Type.Army_Magic, race = Kinds.Army_Race.Army_Human, formation = 3, count = 11,
  name = { zh_cn = "晨光使者", en = "Dawn Heralds" },
  des = { zh_cn = "太阳并不需要通报。他们还是每天通报。", en = "The sun needs no announcing. They announce it all the same." },

  soldier = {
    figure = "herald", scriptName = "CAthene", hp = 1750, atk = 245, def = 70, mDef = 170, utype = 2, speed = 3.2, atkSpeed = 1.8,
    height = 3.2,
  },
  leader = { leader = 1, hp = 3500, atk = 290, scale = 1.15 },

  attack = {
    name = { zh_cn = "光矛", en = "Ray" },
    des = { zh_cn = "攻击一名敌人。", en = "Strikes one enemy." },
    radius = 10, actionName = "Attack",
    effects = { Spell(Strike { Harm(100) }, "Light") },
  },
  skills = {
    {
      name = { zh_cn = "第一缕光", en = "First Light" }, look = "Holy",
      des = {
        zh_cn = "灼伤敌阵中与自己同一排的敌人，造成{1}%伤害。亡灵与恶魔见光即逃。",
        en = "Sears his own rank of the enemy's army for {1}%. Ghosts and demons flee from the light.",
      },
      cd = 12000, radius = 14, skillPriority = 2, delay_logic = 0.9,
      effects = { Spell(Strike({ Harm(Rising(10, 0.5)), OnRaces(DARK, Frighten(1.5)) }, { trajectory = RANK })) },
    },
    {
      name = { zh_cn = "地平线", en = "Horizon" },
      des = {
        zh_cn = "队长为同一排的友军加上护盾，可吸收{1}点伤害，持续8秒。",
        en = "Shields all friends in their leader's rank from {1} points of harm, for 8 seconds.",
      },
      cd = 9000, radius = 12, skillPriority = 1, leaderOnly = true,
      effects = { Bless({ Shield(Rising(150, 10), 8) }, { trajectory = RANK }) },
    },
  },
}
