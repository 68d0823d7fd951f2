-- Losses that last from one battle to the next. The server stores a list of soldiers { camp, corps, kind, hp, maxHp }: all living soldiers,
-- and for a corps without any a single entry without health. "corps" is the id of a player's corps, but the kind of an enemy's.

local Wounds = {}

-- Adds a camp's soldiers from the report of a battle to a list, and returns the list. With "only", adds those of that corps alone.
function Wounds.AddFromReport(list, report, camp, only)
  for _, troop in pairs(report:GetStatisticalCasualties(camp) or {}) do
    local corps, before = camp == Battle.Camp.Own and troop._corpsid or troop._cid, #list
    local isWanted = corps == (only or corps)
    for _, soldier in pairs(isWanted and troop.soldierList or {}) do
      if soldier._curHp > 0 then
        local maxHp = math.floor(soldier._curHp / soldier._ratio + 0.5)
        list[#list + 1] = { camp = camp, corps = corps, kind = soldier._modeid, hp = soldier._curHp, maxHp = maxHp }
      end
    end
    if isWanted and #list == before then
      list[#list + 1] = { camp = camp, corps = corps, kind = 0, hp = 0, maxHp = 0 }
    end
  end
  return list
end

-- Returns the living soldiers of a corps; nil if it has not fought yet.
function Wounds.Living(state, camp, corps)
  local living
  for _, soldier in ipairs(state.soldiers) do
    if soldier.camp == camp and soldier.corps == corps then
      living = living or {}
      living[#living + 1] = soldier.hp > 0 and soldier or nil
    end
  end
  return living
end

-- Returns the fraction of its health that a corps of this kind has left. "living" is the result of Wounds.Living.
function Wounds.HealthFraction(living, kind)
  if not living then
    return 1
  end
  local sum, row = 0, CorpsRows[kind]
  for _, soldier in ipairs(living) do
    sum = sum + (not BaseCorpsDataMgr.IsCompanion(kind, soldier.kind) and soldier.hp / soldier.maxHp or 0)
  end
  return math.min(1, sum / (row.value1 + row.value2))
end

return Wounds
