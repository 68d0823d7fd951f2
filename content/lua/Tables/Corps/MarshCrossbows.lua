-- Crossbowmen who ignore part of the enemy's defence, and mark enemies with marsh glow for their skills.

local Result, FollowUp, GLOW = Kinds.PassiveResultsType, Kinds.UidExtType, Kinds.Identifiers.LightBombLayer
local THROUGH_THE_PLATE = 10403501

Corps {
  id = 403, type = Kinds.Army_Type.Army_Shoot, race = Kinds.Army_Race.Army_Human, formation = 1, count = 24,
  name = { zh_cn = "沼泽弩手", en = "Marsh Crossbows" },
  des = { zh_cn = "在沼泽里，有耐心的人才有晚饭。", en = "In the marsh, supper goes to those who can wait." },

  soldier = {
    figure = "crossbow", scriptName = "CRanger", hp = 880, atk = 125, def = 110, utype = 2, speed = 3.2, atkSpeed = 2,
  },
  leader = { leader = 1, hp = 2300, atk = 145, scale = 1.2 },

  attack = {
    name = { zh_cn = "弩箭", en = "Bolt" },
    des = { zh_cn = "射击一名敌人，在他身上留下磷光。", en = "Shoots at one enemy, and leaves a smear of marsh glow on him." },
    radius = 9, actionName = "Attack",
    effects = { Shot("Bolt", Strike { Harm(100), Stacking(3, Mark(GLOW, 8)) }) },
  },
  skills = {
    {
      name = { zh_cn = "毒箭", en = "Poisoned Bolt" }, look = "Poison",
      des = { zh_cn = "造成{1}%伤害，使敌人减速并中毒5秒。", en = "A bolt for {1}% that slows the enemy, and poisons him for 5 seconds." },
      cd = 9000, radius = 10,
      effects = {
        Shot("Bolt", Strike { Harm(Rising(110, 4)), Weaken(Kinds.SAttribute.MoveSpeed, 25, 5), Poison(Rising(20, 1), 5) }),
      },
    },
    {
      name = { zh_cn = "沼气罐", en = "Jar of Marsh Gas" }, look = "Poison",
      des = {
        zh_cn = "对一小群敌人造成{1}%伤害。命中三人以上时，弩手装填更快。",
        en = "Hurts a small group for {1}%. If it hits three, he reloads faster.",
      },
      cd = 13000, radius = 10, skillPriority = 1,
      effects = {
        Shot("Venom", Blast(2, { Harm(Rising(30, 2)) }, {
          acount = 4,
          followUps = {
            Bless({ SpeedUpAttacks(20, 5) }, { uidExtType = FollowUp.UidExtType_HarmCount, uidExtParam1 = 3 }),
            Strike({ Weaken(Kinds.SAttribute.DEF, 30, 6) },
              { uidExtType = FollowUp.UidExtType_HarmComprehend, uidExtParam1 = THROUGH_THE_PLATE }),
          },
        })),
      },
    },
  },
  passives = {
    {
      name = { zh_cn = "破甲", en = "Through the Plate" },
      des = { zh_cn = "射击无视{1}点防御。", en = "Ignores {1} points of the enemy's defence." },
      results = { PiercesArmour(Rising(60, 3)) },
    },
    {
      name = { zh_cn = "鬼火", en = "Will-o'-the-Wisp" }, look = "Nature", isSteady = true,
      des = {
        zh_cn = "技能命中带磷光的敌人时使其目眩；三层磷光会被点燃。",
        en = "Their skills dazzle an enemy who glows, and set three smears of it alight.",
      },
      results = {
        {
          prType = Result.Result_ADD_LightBomb, needIdentifiers = GLOW, conditionCount = 3,
          effect = Strike { Harm(80), LowerHitChance(15, 3) },
        },
        { prType = Result.Result_ADD_LightEffect, needIdentifiers = GLOW, conditionCount = 1, effect = Strike { LowerHitChance(15, 3) } },
      },
    },
  },
}
