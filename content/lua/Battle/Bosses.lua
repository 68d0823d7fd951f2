-- Watches the bosses during a fight. The fall of a boss is announced with a roar and a large message; but if it ends the battle, a
-- cut-scene follows instead. The last followers can outlive their boss by some seconds, so the announcement then waits for the end.

local Bosses = {}

-- Seconds after a boss's death in which the host notices that the battle is decided
local DECISION_SECONDS = 0.2

-- With less than this fraction of its health, the enemy is usually wiped out within this many seconds.
local NEARLY_BEATEN, LAST_SECONDS = 0.15, 6

local ROAR_SECONDS = 1.2

-- The bosses that have fallen in this battle, by kind of corps: the game time at which each fall is announced; false once that is over
local falls = {}

-- Set of the bosses that have been seen on the field in the current wave, by kind of corps
local seen = {}

-- Call when the first fight of a battle begins.
function Bosses.Begin()
  falls, seen = {}, {}
end

-- Returns the bosses on the field, by kind of corps. The host removes the dead after 2 seconds.
local function findBosses()
  local bosses = {}
  for _, troop in pairs(Battle.Director().TroopObjDic) do
    for _, unit in pairs(troop.BossTroop and troop.UnitsMap or {}) do
      if unit.m_modeId == CorpsRows[troop.Cid].soldier2 then bosses[troop.Cid] = unit end
    end
  end
  return bosses
end

-- Returns the body of a fallen boss, or nil if there is none on the field.
function Bosses.BodyOf(kind)
  local boss = findBosses()[kind]
  return boss and boss:UnitIsDead() and boss.Owner or nil
end

-- Returns whether a boss has fallen in this battle.
function Bosses.HasFallen(kind)
  return falls[kind] ~= nil
end

-- Records the bosses that have fallen since the last update. While a fight is skipped, their bodies can be gone by then.
local function recordFalls()
  local bosses = findBosses()
  for kind in pairs(bosses) do seen[kind] = true end
  for kind in pairs(seen) do
    if falls[kind] == nil and (not bosses[kind] or bosses[kind]:UnitIsDead()) then
      local isNearlyBeaten = BattleScreens.RemainingOf(Battle.Camp.Enemy) < NEARLY_BEATEN * Battle.Director().TroopOpTotalHp
      falls[kind] = Engine.Time.Now + (isNearlyBeaten and LAST_SECONDS or DECISION_SECONDS)
    end
  end
end

-- Returns whether a battle that is won has ended with the fall of its boss, which was therefore not announced.
function Bosses.HasEndedBattle(kind)
  recordFalls()
  return falls[kind] and true or false
end

-- Call several times a second. "view" is the fight screen.
function Bosses.Update(view)
  local fight = BattleScreens.Fight()
  if fight.FightResult > 0 then return end
  if fight.IsFighting then recordFalls() else seen = {} end
  for kind, time in pairs(falls) do
    if time and Engine.Time.Now >= time then
      falls[kind] = false
      if not fight:GetSkip() then
        Sound.PlayOverBattle("Audio/BattleAudio/Common/roar", ROAR_SECONDS)
        BattleScreens.ShowMessage(view, "bossNews", Text.WithNames("battle.bossFell", BattleScreens.CorpsName(kind, Battle.Camp.Enemy)))
      end
    end
  end
end

return Bosses
