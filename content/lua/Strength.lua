-- Computes the strength of an army, the number that every screen shows. An army with a quarter more strength than its enemy wins nine
-- battles of ten. It includes soldiers, weapons, traps and army skills, but neither counters between kinds of corps nor the player's
-- actions in the battle.

local Strength = {}

local OWN, ENEMY = Battle.Camp.Own, Battle.Camp.Enemy

-- Divides the value of soldiers, so that a new corps has a strength of about 100.
local STRENGTH_PER_POINT = 80

-- Factors for Old Ironscale and the Nest Mother by corps id: their attacks hit whole groups, which health and attack don't show. Not used
-- in battles with "flinches", where the enemy's strength also decides how much weaker he fights.
local GIANTS = { [251] = 2.7, [451] = 2.7 }

-- Fraction of the soldiers' strength that each weapon adds
local PER_WEAPON = 0.03

-- Fraction of a side's strength that each of its traps adds, and each of its army skills, such as those of a blessing
local PER_TRAP, PER_ARMY_SKILL = 0.02, 0.01

-- Kinds of battles in which the army does not show how hard the enemy is to beat, because of a gate or a warlord
local IGNORED_KINDS = { [Battle.Kind.Boss] = true, [Battle.Kind.Defence] = true }

-- Twice the number of soldiers counts as much as both twice the health and twice the attack.
local function ofSoldiers(id, count)
  local soldier = BaseSoldierDataMgr.FunGetById(id)
  return count * math.sqrt(soldier.hp * soldier.atk)
end

local function ofCorps(kind, growth)
  local row = CorpsRows[kind]
  return (ofSoldiers(row.soldier1, row.value1) + ofSoldiers(row.soldier2, row.value2)) * growth / STRENGTH_PER_POINT
end

local function withWeapons(corps, weapons)
  return math.floor(corps * (1 + PER_WEAPON * weapons) + 0.5)
end

-- Returns the strength of one of the player's corps.
function Strength.OfCorps(corps)
  return math.floor(ofCorps(corps.BaseId, CorpsDataMgr.GetGrowth(corps.Lv, corps.Star)) + 0.5)
end

-- Fraction of its health that a corps has kept from earlier battles against the same enemy; see "Screens/Challenge.lua"
local function healthFractionOf(battle, camp, kind)
  for _, corps in ipairs(battle.armies and battle.armies[camp] or {}) do
    if corps.kind == kind then return corps.healthFraction or 1 end
  end
  return 1
end

-- Returns the strength of the player's line-up with the equipped weapons.
function Strength.OfPlayer(battle)
  local sum = 0
  for slot = 1, Player.SLOTS do
    local corps = Player.CorpsAt(slot)
    sum = sum + (corps and Strength.OfCorps(corps) * healthFractionOf(battle or {}, OWN, corps.BaseId) or 0)
  end
  return withWeapons(sum, #Player.EquippedWeapons())
end

-- Returns the strength of an army in the format of battle definitions. Another player's corps grow as the player's own do.
local function ofArmy(army, battle)
  local health, attack = Battle.FactorsOf(army, battle)
  local sum = 0
  for _, corps in ipairs(Battle.CorpsOf(army)) do
    local growth = battle.rival and CorpsDataMgr.GetGrowth(corps.level, corps.star) or math.sqrt(health * attack)
    local factor = (corps.slot == army.boss and army.bossStrength or 1) * (not battle.flinches and GIANTS[corps.kind] or 1)
    sum = sum + ofCorps(corps.kind, growth) * factor * healthFractionOf(battle, ENEMY, corps.kind)
  end
  return withWeapons(sum, #(army.weapons or {}))
end

-- Waves are fought one after another, so two of them count less than both together.
local function ofWaves(waves, battle)
  local squares = 0
  for _, army in ipairs(waves) do
    squares = squares + ofArmy(army, battle) ^ 2
  end
  return math.floor(math.sqrt(squares) + 0.5)
end

-- Factor for the traps and army skills of a side
local function bonusOf(battle, camp)
  local skills, bonus = (battle.armySkills or {})[camp == OWN and "own" or "enemy"] or {}, 1
  for _, trap in ipairs(battle.traps or {}) do
    bonus = bonus + (trap.aCamp == camp and PER_TRAP or 0)
  end
  return bonus + PER_ARMY_SKILL * #skills
end

-- Returns the strengths of the player's and the enemy's side, with reinforcements. The enemy's is nil for IGNORED_KINDS.
function Strength.OfSides(battle)
  local sides = {
    [OWN] = battle.own and ofArmy(battle.own, {}) or Strength.OfPlayer(battle),
    [ENEMY] = ofWaves(battle.waves or { battle.enemy }, battle),
  }
  for _, army in ipairs(battle.relief or {}) do
    sides[army.camp] = sides[army.camp] + ofArmy(army, battle)
  end
  for camp, strength in pairs(sides) do
    sides[camp] = math.floor(strength * bonusOf(battle, camp) + 0.5)
  end
  return sides[OWN], not IGNORED_KINDS[battle.kind] and sides[ENEMY] or nil
end

return Strength
