-- Casters that heal the friends around them and whose area spells strike several times.

local FALLING_PETALS = 10510001

local function petals()
  return Spell(Blast(2, { Harm(Rising(35, 2)) }, { acount = 4 }))
end

local function sunlight()
  return Spell(Blast(1.5, { Harm(Rising(45, 2)) }, { acount = 3, trajectory = Kinds.Trajectory.Channel }))
end

Corps {
  id = 510, type = Kinds.Army_Type.Army_Magic, race = Kinds.Army_Race.Army_Forest, formation = 2, count = 8,
  name = { zh_cn = "繁花摄政", en = "Blossom Regents" },
  des = { zh_cn = "春天不在的时候，由她们代为执政。", en = "They govern while spring is away." },

  soldier = {
    figure = "regent", scriptName = "CElvesQueen", hp = 1900, atk = 215, def = 70, mDef = 180, utype = 2, speed = 3, atkSpeed = 1.7,
    radius = 0.8, collisionRadius = 0.8, height = 3.6,
  },
  leader = { leader = 1, hp = 3800, atk = 280, scale = 1.15 },

  attack = {
    name = { zh_cn = "飞花", en = "Flying Petal" },
    des = { zh_cn = "攻击一名敌人。", en = "Strikes one enemy." },
    radius = 10, actionName = "Attack",
    effects = { Spell(Strike { Harm(100) }, "Petal") },
  },
  skills = {
    {
      name = { zh_cn = "落英", en = "Falling Petals" }, look = "Petals",
      des = { zh_cn = "花瓣在目标周围落下四次，每次{1}%伤害。", en = "Petals fall four times around the target, for {1}% each." },
      cd = 11000, radius = 11, skillPriority = 1, delay_logic = 0.6, intervalTime = 0.2, actionTime_1 = 1.5,
      quadrantSequence = 4231, quadrantRadius = 1,
      effects = { petals(), petals(), petals(), petals() },
    },
    {
      name = { zh_cn = "向阳", en = "Sunward" }, look = "Holy",
      des = {
        zh_cn = "一道阳光追着她的对手连落三次，每次{1}%伤害。",
        en = "A shaft of sunlight falls three times, for {1}% each, wherever her enemy goes.",
      },
      cd = 16000, radius = 11, delay_logic = 0.5, intervalTime = 0.5, actionTime_1 = 1.5,
      effects = { sunlight(), sunlight(), sunlight() },
    },
  },
  passives = {
    {
      name = { zh_cn = "花香", en = "Fragrance" },
      des = {
        zh_cn = "每秒为身边的友军恢复生命，数值为其攻击的{1}%。",
        en = "Every second she heals the friends beside her, by {1}% of her attack.",
      },
      results = { Aura(BlessAround(4, { Heal(Rising(3, 0.2)) }, { acount = 4 })) },
    },
    {
      name = { zh_cn = "结籽", en = "Gone to Seed" },
      des = {
        zh_cn = "第一波中，每伤到两名不同的敌人，下一次落英便增加{1}%伤害。",
        en = "In the first wave, every two enemies whom she harms add {1}% to her Falling Petals.",
      },
      results = {
        {
          prType = Kinds.PassiveResultsType.Result_SkllDamageCallback, value = 2, conditionSid = FALLING_PETALS,
          effect = Strike { Harm(Rising(4, 0.3)) },
        },
      },
    },
  },
}
