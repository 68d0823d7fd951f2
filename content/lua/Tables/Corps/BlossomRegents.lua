-- They mend whoever stands near them, and scatter their spells over the enemy.

local FALLING_PETALS = 10510001

local function petals()
  return Spell(Blast(2, { Harm(35) }, { acount = 4 }))
end

local function sunlight()
  return Spell(Blast(1.5, { Harm(45) }, { acount = 3, trajectory = Kinds.Trajectory.Channel }))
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
      des = { zh_cn = "花瓣在目标周围落下四次。", en = "Petals fall four times around the target." },
      cd = 11000, radius = 11, skillPriority = 1, delay_logic = 0.6, intervalTime = 0.2, actionTime_1 = 1.5,
      quadrantSequence = 4231, quadrantRadius = 1,
      effects = { petals(), petals(), petals(), petals() },
      levAnalysis = HarmRises(1, 2) .. "&" .. HarmRises(2, 2) .. "&" .. HarmRises(3, 2) .. "&" .. HarmRises(4, 2),
    },
    {
      name = { zh_cn = "向阳", en = "Sunward" }, look = "Holy",
      des = { zh_cn = "一道阳光追着她的对手连落三次。", en = "A shaft of sunlight falls three times, wherever her enemy goes." },
      cd = 16000, radius = 11, delay_logic = 0.5, intervalTime = 0.5, actionTime_1 = 1.5,
      effects = { sunlight(), sunlight(), sunlight() },
      levAnalysis = HarmRises(1, 2) .. "&" .. HarmRises(2, 2) .. "&" .. HarmRises(3, 2),
    },
  },
  passives = {
    {
      name = { zh_cn = "花香", en = "Fragrance" },
      des = { zh_cn = "每秒为身边的友军恢复少量生命。", en = "Heals the friends beside her a little, every second." },
      results = { Aura(BlessAround(4, { Heal(3) }, { acount = 4 })) },
    },
    {
      name = { zh_cn = "结籽", en = "Gone to Seed" },
      des = {
        zh_cn = "第一波战斗中，每伤到两名不同的敌人，下一次落英及其后的法术便更强。",
        en = "In a battle's first wave, every two enemies whom she harms add to her next Falling Petals and the spells after it.",
      },
      results = {
        {
          prType = Kinds.PassiveResultsType.Result_SkllDamageCallback, value = 2, conditionSid = FALLING_PETALS,
          effect = Strike { Harm(4) },
        },
      },
    },
  },
}
