-- The battles of the campaign, by the names that the floors give them. Each function makes one, as "Battle/Define.lua" tells it.

Encounters = {}

local function army(level, corps)
  return Battle.Train(level, corps)
end

local function line(by, en, zh_cn, when)
  when.by, when.text = by, { en = en, zh_cn = zh_cn }
  return when
end

-- Greenvale

function Encounters.scouts()
  return { enemy = army(1, { [2] = 302, [3] = 302, strength = 0.6, skills = 0 }) }
end

function Encounters.grove()
  return { enemy = army(2, { [2] = 250, [3] = 203, [7] = 409, strength = 0.72 }) }
end

function Encounters.toll()
  return {
    enemy = army(3, { [2] = 202, [3] = 206, [6] = 403, strength = 0.72, skills = 1 }),
    talk = {
      line(202, "Toll! Toll!", "交钱！交钱！", { at = 1 }),
      line(202, "Half price?", "半价怎么样？", { health = 40 }),
    },
  }
end

-- The miners come to help.
function Encounters.mine()
  return {
    enemy = army(4, { [1] = 101, [2] = 201, [3] = 103, [6] = 403, [7] = 403, strength = 0.72 }),
    relief = { army(3, { [11] = 102, camp = Battle.Camp.Own, time = 10, talk = 1 }) },
    talk = { line(102, "That is OUR mine!", "那是我们的矿！", { at = 12, camp = Battle.Camp.Own }) },
  }
end

function Encounters.ambush()
  local enemy = Battle.Camp.Enemy
  return {
    enemy = army(5, { [2] = 201, [3] = 101, [6] = 402, [7] = 402, strength = 0.9 }),
    traps = { Traps.Spikes(enemy, -4, 12), Traps.Spikes(enemy, -4, -12), Traps.Powder(enemy, -2, 2) },
    talk = { line(402, "A little closer …", "再靠近一点……", { at = 1.5 }) },
  }
end

function Encounters.wolfLord()
  return {
    waves = {
      army(5, { [1] = 302, [2] = 101, [3] = 101, [4] = 302, strength = 0.65 }),
      army(6, { [2] = 202, [3] = 353, [7] = 403, strength = 0.7, boss = 3, bossStrength = 1.5 }),
    },
    talk = {
      line(302, "The pack is hungry!", "狼群饿了！", { at = 1 }),
      line(353, "You bite well, for a sheep.", "一只羊，咬得倒挺狠。", { health = 40 }),
    },
  }
end

-- The Sunken City

function Encounters.watch()
  return {
    field = "ruins", enemy = army(18, { [1] = 205, [2] = 150, [3] = 201, [6] = 403, [7] = 402, weapons = { 5 } }),
    armySkills = { enemy = { ArmySkills.Drill } },
  }
end

function Encounters.hags()
  return { field = "ruins", enemy = army(20, { [1] = 206, [2] = 207, [3] = 102, [6] = 506, [7] = 407 }) }
end

function Encounters.lizard()
  return { field = "ruins", enemy = army(22, { [1] = 307, [2] = 251, [3] = 204, [4] = 307, [7] = 408 }) }
end

-- They get help twice; who beats four troops has broken through.
function Encounters.sentinels()
  local enemy = Battle.Camp.Enemy
  return {
    field = "ruins", enemy = army(17, { [2] = 205, [3] = 350, [6] = 508, [7] = 511 }),
    relief = { army(17, { [9] = 307, camp = enemy, time = 15, talk = 1 }), army(17, { [12] = 302, camp = enemy, time = 30 }) },
    victory = { own = { { Battle.Goal.BeatTroops }, { Battle.Goal.BeatAll } }, troops = 4 }, goal = "goal.breakThrough",
  }
end

function Encounters.pirates()
  return { field = "ruins", enemy = army(26, { [1] = 301, [2] = 152, [3] = 103, [4] = 308, [7] = 403 }) }
end

function Encounters.battery()
  return { field = "ruins", enemy = army(24, { [2] = 201, [3] = 450, [10] = 404, [11] = 402 }) }
end

-- There is no end to them: the army must hold out.
function Encounters.wake()
  local Goal, enemy = Battle.Goal, Battle.Camp.Enemy
  return {
    field = "ruins", enemy = army(22, { [1] = 309, [2] = 150, [3] = 150, [4] = 207, [6] = 550, [7] = 509 }), seconds = 60,
    relief = {
      army(22, { [10] = 150, [11] = 505, camp = enemy, time = 20 }),
      army(22, { [9] = 309, [12] = 550, camp = enemy, time = 40 }),
    },
    victory = { own = { { Goal.HoldOut }, { Goal.BeatAll } }, enemy = { { Goal.BeatAll } } }, goal = "goal.holdOut",
    talk = { line(509, "Walk with us. There is room.", "跟我们走吧，还有位置。", { at = 2, every = 20 }) },
  }
end

-- It is enough to fell the king.
function Encounters.deadKing()
  local Goal = Battle.Goal
  return {
    field = "ruins",
    enemy = army(30, {
      [1] = 150, [2] = 205, [3] = 207, [4] = 309, [6] = 505, [7] = 550, [10] = 553, boss = 10, bossStrength = 1.5, weapons = { 3 },
    }),
    victory = { own = { { Goal.FellTarget }, { Goal.BeatAll } }, target = CorpsRows[553].soldier2, health = 0 },
    goal = "goal.fellKing",
    talk = {
      line(553, "Kneel. Everyone else has.", "跪下。别人都跪了。", { at = 1 }),
      line(553, "Not the sand again!", "别再把我埋进沙里！", { health = 35 }),
    },
  }
end

-- The Ember Throne

function Encounters.keepers()
  return {
    field = "embers", enemy = army(26, { [1] = 102, [2] = 208, [3] = 208, [4] = 103, [6] = 501, [7] = 501, [10] = 502, weapons = { 2 } }),
    traps = { Traps.Powder(Battle.Camp.Enemy, -3, 8), Traps.Powder(Battle.Camp.Enemy, -3, -8), Traps.Spring(Battle.Camp.Enemy, 8, 0) },
  }
end

-- Dame Orla rides with the army.
function Encounters.traitor()
  return {
    field = "embers", enemy = army(35, { [1] = 305, [2] = 204, [3] = 201, [4] = 305, [6] = 406, [7] = 511, [10] = 402 }),
    relief = { army(35, { [12] = 304, camp = Battle.Camp.Own, time = 5, talk = 1 }) },
    talk = { line(304, "For my company!", "为了我的连队！", { at = 7, camp = Battle.Camp.Own }) },
  }
end

function Encounters.summoned()
  return {
    field = "embers",
    enemy = army(36, { [1] = 208, [2] = 204, [3] = 204, [4] = 450, [7] = 503, [10] = 552, boss = 10, bossStrength = 2 }),
  }
end

function Encounters.hatchery()
  return {
    field = "embers",
    waves = {
      army(31, { [2] = 101, [3] = 101, [6] = 507, [7] = 507 }),
      army(31, { [1] = 306, [2] = 202, [3] = 206, [4] = 306, [7] = 507 }),
      army(31, { [2] = 103, [3] = 201, [6] = 507, [7] = 506 }),
    },
  }
end

function Encounters.sow()
  return { field = "embers", enemy = army(40, { [1] = 204, [2] = 351, [3] = 208, [4] = 204, [6] = 404, [7] = 501 }) }
end

-- The queen's own have soul hearts.
function Encounters.guard()
  return {
    field = "embers",
    enemy = army(26, {
      [1] = 304, [2] = 201, [3] = 201, [4] = 304, [5] = 103, [6] = 403, [7] = 402, [8] = 103, [10] = 504, weapons = { 5, 6 },
      skills = WITH_SOUL_HEARTS,
    }),
    armySkills = { enemy = { ArmySkills.SerratedSteel, ArmySkills.Standard } },
  }
end

function Encounters.emberQueen()
  return {
    field = "embers", seconds = 240,
    waves = {
      army(27, { [1] = 306, [2] = 208, [3] = 202, [4] = 306, [6] = 501, [7] = 507 }),
      army(28, {
        [1] = 103, [2] = 208, [3] = 201, [4] = 306, [6] = 406, [7] = 501, [10] = 451, [11] = 502,
        boss = 10, weapons = { 2, 3 },
      }),
    },
    armySkills = { enemy = { ArmySkills.OpeningVolley } },
    talk = {
      line(507, "The Queen is waking!", "女王要醒了！", { at = 1 }),
      line(451, "It is getting … cold.", "好……冷。", { health = 30 }),
    },
  }
end
