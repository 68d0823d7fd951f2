-- Watches the bosses during a fight. The fall of a boss is announced with a roar and a large message; but if it ends the battle, a cut-scene
-- follows instead. The last followers can outlive their boss by some seconds, so the announcement then waits for the end.

local Bosses = {}

-- Seconds after a boss's death in which the host notices that the battle is decided
local DECISION_SECONDS = 0.2

-- With less than this fraction of its health, the enemy is usually wiped out within this many seconds.
local NEARLY_BEATEN, LAST_SECONDS = 0.2, 6

local ROAR_SECONDS = 1.2

-- The bosses that have fallen in this battle, by kind of corps: the game time at which each fall is announced; false once that is over
local falls = {}

-- Call when the first fight of a battle begins.
function Bosses.Begin()
  falls = {}
end

-- Returns the object of a troop's leader if it has died and its body is still on the field: the host removes it after 2 seconds.
local function bodyIn(troop)
  for _, unit in pairs(troop.UnitsMap) do
    if unit.m_modeId == CorpsRows[troop.Cid].soldier2 and unit:UnitIsDead() then return unit.Owner end
  end
end

-- Returns the body of a fallen boss, or nil if there is none on the field.
function Bosses.BodyOf(kind)
  for _, troop in pairs(Battle.Director().TroopObjDic) do
    if troop.BossTroop and troop.Cid == kind then return bodyIn(troop) end
  end
end

-- Returns whether a boss has fallen in this battle.
function Bosses.HasFallen(kind)
  return falls[kind] ~= nil
end

-- Returns whether a battle that is won has ended with the fall of its boss, which was therefore not announced.
function Bosses.HasEndedBattle(kind)
  if falls[kind] == nil then return Bosses.BodyOf(kind) ~= nil end -- It fell after the last update.
  return falls[kind] ~= false
end

local function recordFalls()
  for _, troop in pairs(Battle.Director().TroopObjDic) do
    if troop.BossTroop and falls[troop.Cid] == nil and bodyIn(troop) then
      local isNearlyBeaten = BattleScreens.RemainingOf(troop.Camp) < NEARLY_BEATEN * Battle.Director().TroopOpTotalHp
      falls[troop.Cid] = Engine.Time.Now + (isNearlyBeaten and LAST_SECONDS or DECISION_SECONDS)
    end
  end
end

-- Call several times a second. "view" is the fight screen.
function Bosses.Update(view)
  local fight = BattleScreens.Fight()
  if fight.IsFighting then recordFalls() end
  if fight.FightResult > 0 then return end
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
