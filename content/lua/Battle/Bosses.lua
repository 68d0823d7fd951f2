-- Watches the bosses during a fight, and announces the fall of a boss with a roar and a large message. The cut-scene after the victory
-- shows it again, so the fall is not announced if the battle is nearly won.

local Bosses = {}

-- Seconds after a boss's death in which the host notices that the battle is decided
local DECISION_SECONDS = 0.2

-- With less than this fraction of its health, the last enemy army is usually wiped out within 8 seconds.
local NEARLY_BEATEN = 0.2

local ROAR_SECONDS = 1.2

-- The bosses that have fallen in this battle, by kind of corps: the game time at which each fall is announced, or false if it is not due
local falls = {}

-- Call when the first fight of a battle begins.
function Bosses.Begin()
  falls = {}
end

-- Returns the soldiers who are bosses, by kind of corps. The host removes the dead after 2 seconds.
function Bosses.OnField()
  local bosses = {}
  for _, troop in pairs(Battle.Director().TroopObjDic) do
    for _, unit in pairs(troop.BossTroop and troop.UnitsMap or {}) do
      if unit.m_modeId == CorpsRows[troop.Cid].soldier2 then bosses[troop.Cid] = unit end
    end
  end
  return bosses
end

-- Returns whether the fall of a boss has been seen in this battle.
function Bosses.HasFallen(kind)
  return falls[kind] ~= nil
end

local function isNearlyWon()
  local director = Battle.Director()
  return director:GetCurBattleIndex() == director:GetMaxBattleCount()
    and BattleScreens.RemainingOf(Battle.Camp.Enemy) < NEARLY_BEATEN * director.TroopOpTotalHp
end

-- Call several times a second. "view" is the fight screen.
function Bosses.Update(view)
  local fight = BattleScreens.Fight()
  if fight.FightResult > 0 then return end
  for kind, boss in pairs(Bosses.OnField()) do
    if falls[kind] == nil and boss:UnitIsDead() then
      falls[kind] = not isNearlyWon() and Engine.Time.Now + DECISION_SECONDS
    end
  end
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
