-- How strong an army is: one number, the same on every screen. An army that has a quarter more of it than the other wins nine times of
-- ten. It counts who marches and what helps them there, and knows nothing of kinds that counter each other, nor of what the player does
-- in the fight.

local Strength = {}

local OWN, ENEMY = Battle.Camp.Own, Battle.Camp.Enemy

-- So much of a soldier's worth makes one point. A corps that joins has about a hundred.
local STRENGTH_PER_POINT = 80

-- Old Ironscale and the Nest Mother: each of their attacks hits a whole group, so they are worth this many times what their health and
-- attack say. Not in battles where the enemy flinches: there the number also decides how much weaker he fights.
local GIANTS = { [251] = 2.7, [451] = 2.7 }

-- What each weapon adds to the army with which it goes
local PER_WEAPON = 0.03

-- What each trap adds to the side that has laid it, and each of its army skills, such as those of a blessing
local PER_TRAP, PER_ARMY_SKILL = 0.02, 0.01

-- In these the enemy has more than his army: a gate to storm, or a warlord whom nobody fells at once.
local IGNORED_KINDS = { [Battle.Kind.Boss] = true, [Battle.Kind.Defence] = true }

-- Twice as many soldiers are worth as much as those who have twice the health and twice the attack.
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

-- Of one of the player's corps
function Strength.OfCorps(corps)
  return math.floor(ofCorps(corps.BaseId, CorpsDataMgr.GetGrowth(corps.Lv, corps.Star)) + 0.5)
end

-- How much is left of a corps that has fought before; see "Screens/Challenge.lua"
local function healthFractionOf(battle, camp, kind)
  for _, corps in ipairs(battle.armies and battle.armies[camp] or {}) do
    if corps.kind == kind then return corps.healthFraction or 1 end
  end
  return 1
end

-- Of all who march: the line-up, and the weapons that go with it
function Strength.OfPlayer(battle)
  local sum = 0
  for slot = 1, Player.SLOTS do
    local corps = Player.CorpsAt(slot)
    sum = sum + (corps and Strength.OfCorps(corps) * healthFractionOf(battle or {}, OWN, corps.BaseId) or 0)
  end
  return withWeapons(sum, #Player.EquippedWeapons())
end

-- Of an army as battles are written. That of another player has grown as the player's own does.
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

-- Armies that come one after another are beaten one by one: two of them are worth less than both together.
local function ofWaves(waves, battle)
  local squares = 0
  for _, army in ipairs(waves) do
    squares = squares + ofArmy(army, battle) ^ 2
  end
  return math.floor(math.sqrt(squares) + 0.5)
end

-- By how much the battle itself helps a side
local function bonusOf(battle, camp)
  local skills, bonus = (battle.armySkills or {})[camp == OWN and "own" or "enemy"] or {}, 1
  for _, trap in ipairs(battle.traps or {}) do
    bonus = bonus + (trap.aCamp == camp and PER_TRAP or 0)
  end
  return bonus + PER_ARMY_SKILL * #skills
end

-- Of both sides of a battle, with those who come to help. The enemy's is nil where it would tell nothing.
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
