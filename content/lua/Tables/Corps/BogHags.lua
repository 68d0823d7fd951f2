-- Casters whose curse and poison are strong only together.

local Identifiers = Kinds.Identifiers

Corps {
  id = 506, type = Kinds.Army_Type.Army_Magic, race = Kinds.Army_Race.Army_Nagas, formation = 1, count = 24,
  name = { zh_cn = "沼泽巫婆", en = "Bog Hags" },
  des = { zh_cn = "别问汤里有什么。也别问汤里有谁。", en = "Do not ask what is in the soup. Nor who." },

  soldier = {
    figure = "hag", scriptName = "CHawkSacrifice", hp = 920, atk = 120, def = 50, mDef = 150, utype = 2, speed = 3, atkSpeed = 1.9,
    height = 2.4,
  },
  leader = { leader = 1, hp = 1700, atk = 145, scale = 1.15 },

  attack = {
    name = { zh_cn = "恶语", en = "Ill Word" },
    des = { zh_cn = "诅咒一名敌人，使其所受物理伤害增加。", en = "Strikes and curses one enemy: he takes more physical damage." },
    radius = 9, actionName = "Attack",
    effects = { Spell(Strike { Harm(100), Hex(8, 6) }, "Venom") },
  },
  skills = {
    {
      name = { zh_cn = "一勺热汤", en = "A Ladleful" },
      des = {
        zh_cn = "泼出毒汤，对一片敌人造成{1}%伤害，并使其中毒5秒。",
        en = "Scalds a group of enemies for {1}%, and poisons them for 5 seconds.",
      },
      cd = 9000, radius = 10, delay_logic = 0.8,
      effects = { Spell(Blast(2, { Harm(Rising(40, 4)), Poison(15, 5) }, { acount = 5 }), "Venom") },
    },
  },
  -- This kind of soldier supports only passive results with a "struckDownCount".
  passives = {
    {
      name = { zh_cn = "祸不单行", en = "It Never Rains" },
      des = {
        zh_cn = "被诅咒的敌人若同时中毒，防御降低{1}%。",
        en = "A cursed enemy who is also poisoned loses {1}% of his defence.",
      },
      results = {
        {
          prType = Kinds.PassiveResultsType.Result_Observe_UpdateAttribute, struckDownCount = 1,
          effect = Strike { Marking(Identifiers.Curse_DecDef_Status, Weaken(Kinds.SAttribute.DEF, Rising(50, 1.5), 1)) },
        },
      },
    },
    {
      name = { zh_cn = "遗产", en = "Heirloom" }, look = "Shadow",
      des = {
        zh_cn = "被诅咒的敌人倒下时，诅咒传给最近的同伴，使其所受物理伤害增加{1}%。",
        en = "A fallen enemy leaves the curse to his nearest comrade: {1}% more physical damage.",
      },
      results = { With({ struckDownCount = 1, radius = 5 }, OnDeath(Spell(Strike { Harm(8), Hex(Rising(8, 0.5), 6) }))) },
    },
  },
}
