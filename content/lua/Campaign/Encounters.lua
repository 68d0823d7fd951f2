-- The battles of the campaign. Floors refer to them by these names.

Encounters = {}

local OWN, ENEMY, Goal = Battle.Camp.Own, Battle.Camp.Enemy, Battle.Goal

-- A speech bubble of the leader of corps "by"; "when" is its condition, see "Battle/Talk.lua".
local function line(by, en, zh_cn, when)
  when.by, when.text = by, { en = en, zh_cn = zh_cn }
  return when
end

-- Greenvale

Encounters.scouts = Battle { field = "farmland", enemy = { level = 1, [2] = 302, [3] = 302, strength = 0.6, tough = 3, skills = 0 } }

Encounters.grove = Battle { field = "woodland", enemy = { level = 2, [2] = 250, [3] = 203, [7] = 409, strength = 0.72, tough = 1.4 } }

Encounters.toll = Battle {
  field = "bridge",
  enemy = { level = 3, [2] = 202, [3] = 206, [6] = 403, strength = 0.72, tough = 1.2, skills = 1 }, lord = 202,
  talk = {
    line(202, "Toll! Toll!", "交钱！交钱！", { at = 1 }),
    line(202, "Half price?", "半价怎么样？", { health = 40 }),
  },
}

-- The miners join the player's army.
Encounters.mine = Battle {
  field = "mine",
  enemy = { level = 4, [1] = 101, [2] = 201, [3] = 103, [6] = 403, [7] = 403, strength = 0.72 },
  relief = { { level = 3, [11] = 102, camp = OWN, time = 10, talk = 1 } },
  talk = { line(102, "That is OUR mine!", "那是我们的矿！", { at = 12, camp = OWN }) },
}

Encounters.ambush = Battle {
  field = "hollow",
  enemy = { level = 5, [2] = 201, [3] = 101, [6] = 402, [7] = 402, strength = 0.9 },
  traps = { Traps.Spikes(ENEMY, -4, 12), Traps.Spikes(ENEMY, -4, -12), Traps.Powder(ENEMY, -2, 2) },
  talk = { line(402, "A little closer …", "再靠近一点……", { at = 1.5 }) },
}

Encounters.wolfLord = Battle {
  field = "camp",
  waves = {
    { level = 5, [1] = 302, [2] = 101, [3] = 101, [4] = 302, strength = 0.65 },
    { level = 6, [2] = 202, [3] = 353, [7] = 403, strength = 0.7, boss = 3, bossStrength = 1.5 },
  },
  talk = {
    line(302, "The pack is hungry!", "狼群饿了！", { at = 1 }),
    line(353, "You bite well, for a sheep.", "一只羊，咬得倒挺狠。", { health = 40 }),
  },
}

-- The Sunken City

Encounters.watch = Battle {
  field = "ruins", enemy = { level = 18, [1] = 205, [2] = 150, [3] = 201, [6] = 403, [7] = 402, weapons = { 5 } },
  armySkills = { enemy = { ArmySkills.Drill } },
}

Encounters.hags = Battle { field = "ruins", enemy = { level = 20, [1] = 206, [2] = 207, [3] = 102, [6] = 506, [7] = 407 } }

Encounters.lizard = Battle { field = "ruins", enemy = { level = 22, [1] = 307, [2] = 251, [3] = 204, [4] = 307, [7] = 408 } }

-- The enemy is reinforced twice; the player wins by defeating four troops.
Encounters.sentinels = Battle {
  field = "ruins", enemy = { level = 17, [2] = 205, [3] = 350, [6] = 508, [7] = 511 },
  relief = { { level = 17, [9] = 307, camp = ENEMY, time = 15, talk = 1 }, { level = 17, [12] = 302, camp = ENEMY, time = 30 } },
  victory = { own = { { Goal.BeatTroops }, { Goal.BeatAll } }, troops = 4 }, goal = "goal.breakThrough",
}

Encounters.pirates = Battle { field = "ruins", enemy = { level = 26, [1] = 301, [2] = 152, [3] = 103, [4] = 308, [7] = 403 } }

Encounters.battery = Battle { field = "ruins", enemy = { level = 24, [2] = 201, [3] = 450, [10] = 404, [11] = 402 } }

-- The enemy is reinforced until the time is up; the player wins by surviving.
Encounters.wake = Battle {
  field = "ruins", enemy = { level = 22, [1] = 309, [2] = 150, [3] = 150, [4] = 207, [6] = 550, [7] = 509 }, seconds = 60,
  relief = {
    { level = 22, [10] = 150, [11] = 505, camp = ENEMY, time = 20 },
    { level = 22, [9] = 309, [12] = 550, camp = ENEMY, time = 40 },
  },
  victory = { own = { { Goal.HoldOut }, { Goal.BeatAll } }, enemy = { { Goal.BeatAll } } }, goal = "goal.holdOut",
  talk = { line(509, "Walk with us. There is room.", "跟我们走吧，还有位置。", { at = 2, every = 20 }) },
}

-- The player wins by defeating the king alone.
Encounters.deadKing = Battle {
  field = "ruins",
  enemy = {
    level = 30, [1] = 150, [2] = 205, [3] = 207, [4] = 309, [6] = 505, [7] = 550, [10] = 553,
    boss = 10, bossStrength = 1.5, weapons = { 3 },
  },
  victory = { own = { { Goal.FellTarget }, { Goal.BeatAll } }, target = CorpsRows[553].soldier2, health = 0 },
  goal = "goal.fellKing",
  talk = {
    line(553, "Kneel. Everyone else has.", "跪下。别人都跪了。", { at = 1 }),
    line(553, "Not the sand again!", "别再把我埋进沙里！", { health = 35 }),
  },
}

-- The Ember Throne

Encounters.keepers = Battle {
  field = "embers", enemy = { level = 26, [1] = 102, [2] = 208, [3] = 208, [4] = 103, [6] = 501, [7] = 501, [10] = 502, weapons = { 2 } },
  traps = { Traps.Powder(ENEMY, -3, 8), Traps.Powder(ENEMY, -3, -8), Traps.Spring(ENEMY, 8, 0) },
}

-- Dame Orla joins the player's army.
Encounters.traitor = Battle {
  field = "embers", enemy = { level = 35, [1] = 305, [2] = 204, [3] = 201, [4] = 305, [6] = 406, [7] = 511, [10] = 402 }, lord = 406,
  relief = { { level = 35, [12] = 304, camp = OWN, time = 5, talk = 1 } },
  talk = { line(304, "For my company!", "为了我的连队！", { at = 7, camp = OWN }) },
}

Encounters.summoned = Battle {
  field = "embers",
  enemy = { level = 34, [1] = 208, [2] = 204, [3] = 204, [4] = 450, [7] = 503, [10] = 552, boss = 10, bossStrength = 2 },
}

Encounters.hatchery = Battle {
  field = "embers",
  waves = {
    { level = 31, [2] = 101, [3] = 101, [6] = 507, [7] = 507 },
    { level = 31, [1] = 306, [2] = 202, [3] = 206, [4] = 306, [7] = 507 },
    { level = 31, [2] = 103, [3] = 201, [6] = 507, [7] = 506 },
  },
}

Encounters.sow = Battle { field = "embers", enemy = { level = 38, [1] = 204, [2] = 351, [3] = 208, [4] = 204, [6] = 404, [7] = 501 } }

-- The queen's guard has soul hearts.
Encounters.guard = Battle {
  field = "embers",
  enemy = {
    level = 25, [1] = 304, [2] = 201, [3] = 201, [4] = 304, [5] = 103, [6] = 403, [7] = 402, [8] = 103, [10] = 504, weapons = { 5, 6 },
    skills = WITH_SOUL_HEARTS,
  },
  armySkills = { enemy = { ArmySkills.SerratedSteel, ArmySkills.Standard } },
}

Encounters.emberQueen = Battle {
  field = "embers", seconds = 240,
  waves = {
    { level = 23, [1] = 306, [2] = 208, [3] = 202, [4] = 306, [6] = 501, [7] = 507 },
    {
      level = 24, [1] = 103, [2] = 208, [3] = 201, [4] = 306, [6] = 406, [7] = 501, [10] = 451, [11] = 502,
      boss = 10, weapons = { 2, 3 },
    },
  },
  armySkills = { enemy = { ArmySkills.OpeningVolley } },
  talk = {
    line(507, "The Queen is waking!", "女王要醒了！", { at = 1 }),
    line(451, "It is getting … cold.", "好……冷。", { health = 30 }),
  },
}
