-- Drummers that fight in close combat and call lightning onto the enemies around them.

local function bolt()
  return Spell(Blast(1.6, { Harm(Rising(55, 3)) }, { acount = 3, modeName = "ThinBolt" }))
end

Corps {
  id = 111, type = Kinds.Army_Type.Army_Aggressivity, race = Kinds.Army_Race.Army_Orcs, formation = 2, count = 8,
  name = { zh_cn = "雷鼓手", en = "Thunder Drummers" },
  des = { zh_cn = "在他们那里，先有雷声，才有闪电。", en = "Where they come from, the thunder is first and the lightning answers." },

  soldier = {
    figure = "drummer", scriptName = "CBaal", hp = 3200, atk = 225, def = 90, mDef = 130, speed = 3.4, atkSpeed = 1.8,
    radius = 0.9, collisionRadius = 0.9, height = 3.8, moveCollision = 36, stopCollision = 38,
  },
  leader = { leader = 2, hp = 6350, atk = 285, scale = 1.15 },

  attack = {
    name = { zh_cn = "鼓槌", en = "Beaters" },
    des = { zh_cn = "敲打一名敌人。", en = "Strikes one enemy." },
    radius = 1.5, actionName = "Attack", delay_logic = 0.58,
    effects = { Strike { Harm(100) } },
  },
  skills = {
    {
      name = { zh_cn = "滚雷", en = "Rolling Thunder" }, look = "Lightning",
      des = { zh_cn = "四道闪电接连落在敌人四周，每道{1}%伤害。", en = "Four bolts for {1}% fall around the enemy, one after another." },
      cd = 12000, radius = 6, actionTime_1 = 1.4, delay_logic = 0.5, intervalTime = 0.25, quadrantSequence = 2413, quadrantRadius = 0.9,
      effects = { bolt(), bolt(), bolt(), bolt() },
    },
    InsteadOfAttack {
      name = { zh_cn = "重拍", en = "Downbeat" }, look = "Lightning",
      des = {
        zh_cn = "每隔四击便连敲两下，第二下造成{1}%伤害，可使敌人眩晕。",
        en = "After every four blows he beats twice, the second time for {1}%, and may stun.",
      },
      atkFrequency = 4, radius = 1.5, actionTime_1 = 1.1, delay_logic = 0.55, intervalTime = 0.2,
      effects = { Strike { Harm(100) }, Spell(Strike { Harm(Rising(50, 4)), Stun(1, 0.5) }) },
    },
  },
}
