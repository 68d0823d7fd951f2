-- Heavy cavalry that charges through the enemy's ranks and attracts lightning.

-- Id of the first effect unit of their second skill
local LIGHTNING = 103040021

Corps {
  id = 304, type = Kinds.Army_Type.Army_Surprise, race = Kinds.Army_Race.Army_Human, formation = 2, count = 8,
  name = { zh_cn = "铁溪骑士", en = "Ironbrook Knights" },
  des = { zh_cn = "他们的马吃得比骑士还好。", en = "Their horses eat better than they do, and they say so with pride." },

  soldier = {
    figure = "knight", scriptName = "CGriffin", hp = 2700, atk = 210, def = 200, speed = 5.2, atkSpeed = 1.8,
    radius = 0.9, collisionRadius = 0.9, height = 3.7, moveCollision = 48, stopCollision = 38,
  },
  leader = { leader = 2, hp = 5400, atk = 270, scale = 1.15 },

  attack = {
    name = { zh_cn = "骑枪", en = "Lance" },
    des = { zh_cn = "刺击一名敌人。", en = "Strikes one enemy." },
    radius = 1.9, actionName = "Attack",
    effects = { Strike { Harm(100) } },
  },
  skills = {
    {
      name = { zh_cn = "铁蹄冲锋", en = "The Charge" }, look = "Quake", warns = "lane",
      des = { zh_cn = "冲入敌阵，对沿途的敌人造成{1}%伤害。", en = "Rides through the enemy's ranks, and hurts all on the way for {1}%." },
      cd = 16000, radius = 14, skillPriority = 2, moveType = Kinds.MoveType.SuddenStrike, actionTime_1 = 0.3,
      effects = { OnContact(Strike { Harm(Rising(70, 3)) }) },
    },
    {
      name = { zh_cn = "引雷枪", en = "Lightning Rod" }, look = "Lightning",
      des = {
        zh_cn = "这么多铁总会招来雷电：一名敌人受到{1}%伤害，闪电再跳向另外三名，各造成40%。",
        en = "All that iron draws lightning: {1}% to one enemy, and 40% to three more.",
      },
      cd = 11000, radius = 4, delay_logic = 0.6,
      effects = {
        Strike({ Harm(Rising(90, 5)) }, {
          trajectory = Kinds.Trajectory.Link, acount = 3, radius = 4, followUps = { Strike { Harm(40) } },
        }),
      },
    },
  },
  passives = {
    Headlong(304),
    {
      name = { zh_cn = "全身板甲", en = "Full Plate" },
      des = { zh_cn = "铁越多，雷越响：引雷枪的伤害提高{1}点。", en = "The more iron, the more lightning: {1} points more from their Lightning Rod." },
      results = { StrengthensSkill(LIGHTNING, Rising(60, 4)) },
    },
    {
      name = { zh_cn = "乘胜追击", en = "On to the Next" },
      des = { zh_cn = "击杀后短时间内攻击更快。", en = "After a kill they strike faster for a while." },
      results = { With({ prType = Kinds.PassiveResultsType.Result_ADD_ATK_SPEED }, OnKills(1, Bless { SpeedUpAttacks(25, 4) })) },
    },
  },
}
