-- The monsters of the world map. "monster" is a record of the server: its level depends on the distance from the player's city, and "band"
-- is a random number that chooses its corps.

local Monsters = {}

local Ground = require "World.Ground"

-- By level of the monster: the colour of its sign, the level of its corps, and the possible bands. A band is a list of kinds of corps, and
-- is named after the first.
local LEVELS = {
  { color = "#62a83d", level = 1, { 302, 407 }, { 409, 101 }, { 307, 403 }, { 251, 407 }, { 308, 101 } },
  { color = "#a8b030", level = 2, { 202, 302, 407 }, { 203, 405, 503 }, { 506, 206, 409 }, { 250, 152, 409 }, { 305, 101, 402 } },
  {
    color = "#e3b04b", level = 5,
    { 208, 102, 404, 402 }, { 408, 251, 407, 507 }, { 309, 308, 207, 505 }, { 303, 203, 401, 510 }, { 150, 207, 403, 506 },
  },
  {
    color = "#ee8c34", level = 10,
    { 306, 202, 302, 308, 409, 501 }, { 406, 204, 307, 103, 511, 403 }, { 508, 304, 205, 301, 405, 504 },
    { 206, 250, 251, 152, 407, 507 }, { 207, 150, 309, 307, 505, 509 },
  },
  {
    color = "#d0452f", level = 18,
    { 509, 309, 207, 150, 307, 406, 505, 506 }, { 510, 203, 303, 301, 103, 405, 401, 503 }, { 304, 102, 205, 305, 103, 402, 404, 502 },
    { 511, 204, 208, 102, 306, 402, 508, 501 }, { 507, 206, 251, 152, 250, 408, 407, 506 },
  },
  {
    color = "#9a62d8", level = 28, hasBoss = true,
    { 306, 208, 202, 309, 308, 304, 406, 408, 509, 501 }, { 204, 203, 303, 301, 102, 307, 404, 405, 508, 511 },
    { 250, 202, 251, 302, 152, 308, 409, 407, 503, 506 }, { 309, 150, 207, 206, 307, 306, 406, 505, 507, 509 },
    { 205, 201, 304, 103, 301, 303, 401, 402, 502, 504 },
  },
}

-- Order in which slots are filled, from the centre of each rank outwards: shooters and casters from the back, others from the front
local FRONT, BACK = { 2, 3, 1, 4, 6, 7 }, { 10, 11, 9, 12, 5, 8 }
local BACK_RANK_KINDS = { [Kinds.Army_Type.Army_Shoot] = true, [Kinds.Army_Type.Army_Magic] = true }

local function rowOf(monster)
  return LEVELS[math.min(monster.level, #LEVELS)]
end

-- Returns the kinds of a monster's corps.
function Monsters.Band(monster)
  local row = rowOf(monster)
  return row[monster.band % #row + 1]
end

function Monsters.Name(monster)
  return BaseCorpsDataMgr.FunGetById(Monsters.Band(monster)[1]).name
end

function Monsters.Color(monster)
  return Engine.Color.Parse(rowOf(monster).color)
end

-- The army of a band, as battles define it
local function armyOf(band, row)
  local army, usedSlots = { level = row.level }, { [FRONT] = 0, [BACK] = 0 }
  for i, kind in ipairs(band) do
    local slots = BACK_RANK_KINDS[CorpsRows[kind].type] and BACK or FRONT
    usedSlots[slots] = usedSlots[slots] + 1
    army[slots[usedSlots[slots]]] = kind
    if i == 1 and row.hasBoss then
      army.boss = slots[1]
    end
  end
  return army
end

for _, row in ipairs(LEVELS) do
  for _, band in ipairs(row) do
    band.battle = Battle { name = "world.battle", enemy = armyOf(band, row), flinches = true, back = World.Open }
  end
end

local battles = {}

-- Returns the battle against a monster: always the same table, so that the host registers it only once.
function Monsters.Battle(monster)
  battles[monster.id] = battles[monster.id]
    or CopyWith(Monsters.Band(monster).battle, { reward = "monster:" .. monster.id, field = Ground(monster).field })
  return battles[monster.id]
end

return Monsters
