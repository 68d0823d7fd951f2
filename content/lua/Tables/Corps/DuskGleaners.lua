-- Shades that attack shooters, casters and weak enemies. They get stronger with time and with deaths, and damage the enemies around them
-- when they die.

local Result, DUSK = Kinds.PassiveResultsType, Kinds.Identifiers.GhostStrengthen

local function gatherDusk()
  return Bless { Shown("null", Stacking(3, Marking(DUSK, Strengthen(Kinds.SAttribute.ATK, Rising(4, 0.2), 30)))) }
end

Corps {
  id = 309, type = Kinds.Army_Type.Army_Surprise, race = Kinds.Army_Race.Army_Ghost, formation = 3, count = 11,
  name = { zh_cn = "暮色拾穗人", en = "Dusk Gleaners" },
  des = { zh_cn = "收割过后，总有人来捡剩下的。", en = "After every harvest somebody comes for what is left." },

  soldier = {
    figure = "reaper", scriptName = "CNocturne", hp = 1750, atk = 135, def = 80, mDef = 120, speed = 6, atkSpeed = 1.3,
    radius = 0.65, collisionRadius = 0.65, height = 3.2, moveCollision = 28, stopCollision = 24,
  },
  leader = { leader = 2, hp = 3600, atk = 170, scale = 1.2 },

  attack = {
    name = { zh_cn = "镰刀", en = "Sickle" },
    des = { zh_cn = "攻击一名敌人。", en = "Strikes one enemy." },
    radius = 1.3, actionName = "Attack",
    effects = { Strike { Harm(100) } },
  },
  skills = {
    {
      name = { zh_cn = "影随", en = "At Your Back" }, look = "Shadow",
      des = {
        zh_cn = "飘到敌方射手或法师身后，造成{1}%伤害，随即隐没片刻，谁也碰不到。",
        en = "Glides behind an archer or a caster, strikes for {1}%, and is not to be found for a moment.",
      },
      cd = 14000, radius = 11, skillPriority = 2, moveType = Kinds.MoveType.Skill_Jump_Behind, actionTime_2 = 0.5, delay_logic = 0.45,
      destinationType = Kinds.DesType.Enemy_Dis,
      effects = { Strike { Harm(Rising(130, 6)) }, With({ nocuity = Kinds.Nocuity.Self }, Bless { Hide(1.2), HideBar(1.2) }) },
    },
    {
      name = { zh_cn = "拾穗", en = "Gleaning" }, look = "Shadow",
      des = {
        zh_cn = "斩向目标和附近最虚弱的三名敌人，各造成{1}%伤害。",
        en = "Cuts his target and the three weakest enemies near him, for {1}% each.",
      },
      cd = 9000, radius = 4, delay_logic = 0.2,
      effects = {
        Strike({ Harm(Rising(70, 3)) }, { trajectory = Kinds.Trajectory.MultipleTarget, multipleCount = 4, delay_hithand = 0.15 }),
      },
    },
  },
  passives = {
    Headlong(309),
    {
      name = { zh_cn = "暮色渐浓", en = "Gathering Dusk" },
      des = {
        zh_cn = "时间和身边的死亡积聚暮色，至多三层，每层攻击提高{1}%，每次攻击再补一刀。",
        en = "Time and deaths give them dusk: three times {1}% attack, and a second cut to each blow.",
      },
      results = {
        Every(8, gatherDusk()), OnDeathNear(4, gatherDusk()),
        With({ needIdentifiers = DUSK }, AfterEachAttack(0.2, Strike({ Harm(25) }, { look = "Slash" }))),
      },
    },
    {
      name = { zh_cn = "夜幕降临", en = "Nightfall" }, look = "Shadow",
      des = {
        zh_cn = "第一波中倒下时，每层暮色都伤害周围的敌人一次。",
        en = "In the first wave, the dusk of one who falls hurts the enemies around him.",
      },
      results = {
        {
          prType = Result.Result_Dead_Skill_By_Buff_Layers, needIdentifiers = DUSK,
          effect = Blast(2.5, { Harm(15) }, { harmType = Kinds.Harm_Type.Magic }),
        },
      },
    },
  },
}
