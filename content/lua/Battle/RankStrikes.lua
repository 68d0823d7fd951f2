-- Some casters strike a whole rank or file of the enemy's line-up at once, wherever its troops have gone: the one in which they stand
-- in their own line-up.

local RankStrikes = {}

local RANK = 4

-- By how such a skill spreads: the number of a place's rank or file
local LINE_AT = {
  [Kinds.Trajectory.HorizontalEmbattle] = function(slot) return math.floor((slot - 1) / RANK) end,
  [Kinds.Trajectory.VerticalEmbattle] = function(slot) return (slot - 1) % RANK end,
}

-- The number of such a skill of a corps of this kind, and the function that tells a place's line; nil if it has none.
function RankStrikes.SkillOf(kind)
  local corps = CorpsRows[kind]
  for _, learned in ipairs(BaseSoldierDataMgr.GetSkills(corps.soldier2)) do
    local skill = corps.skills[learned.place]
    for _, unit in ipairs(skill and skill.effects or {}) do
      local lineAt = unit.nocuity == Kinds.Nocuity.Opposite and LINE_AT[unit.trajectory]
      if lineAt then return learned.id, lineAt end
    end
  end
end

return RankStrikes
