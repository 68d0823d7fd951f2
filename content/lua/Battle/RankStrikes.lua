-- Skills that hit a whole rank or file of the enemy's line-up, wherever its troops are now. Which one depends on the caster's own slot.

local RankStrikes = {}

local RANK = 4

-- Returns the rank or file of a slot, by the trajectory of the skill
local LINE_AT = {
  [Kinds.Trajectory.HorizontalEmbattle] = function(slot) return math.floor((slot - 1) / RANK) end,
  [Kinds.Trajectory.VerticalEmbattle] = function(slot) return (slot - 1) % RANK end,
}

-- Returns the id of the skill with which a kind of corps hits a rank or file, and the function that returns the rank or file of a slot. Nil
-- if the corps has no such skill.
function RankStrikes.SkillOf(kind)
  local corps = CorpsRows[kind]
  for _, learned in ipairs(BaseSoldierDataMgr.GetSkills(corps.soldier2)) do
    local skill = corps.skills[learned.slot]
    for _, unit in ipairs(skill and skill.effects or {}) do
      local lineAt = unit.nocuity == Kinds.Nocuity.Opposite and LINE_AT[unit.trajectory]
      if lineAt then return learned.id, lineAt end
    end
  end
end

return RankStrikes
