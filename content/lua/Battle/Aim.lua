-- Aiming a skill of the player's commander: its marker follows a point of the interface over the field, and those whom it would reach
-- stand out.

local Aim = {
  -- The skill that is being aimed, or nil
  Skill = nil,
}

local OWN = Battle.Camp.Own
local NOWHERE = { x = 0, y = 0, z = 0 }

local function commander()
  return BattleScreens.Fight():GetHeroScript(OWN)
end

local function mark(point, isShown)
  local fight, hero, sid = BattleScreens.Fight(), commander(), Aim.Skill
  local radius, rect, camp = hero:GetSkillInfo_Radius_Seq(sid), hero:GetSkillInfo_Rect_Seq(sid), hero:GetSkillInfo_Nocuity(sid)
  fight:SetGoalInfo(radius, rect, point, isShown, OWN, camp)
  fight:SetSelectUnitInfo(radius, rect, point, isShown, OWN, camp, hero:GetSkillInfoCollectionAnchors(sid))
end

-- With a point the hidden marker stays there.
function Aim.Stop(point)
  if Aim.Skill then
    mark(point or NOWHERE, false)
    Aim.Skill = nil
  end
end

function Aim.Begin(sid)
  Aim.Stop()
  Aim.Skill = sid
end

-- Without a place the marker is hidden.
function Aim.At(position)
  mark(position and BattleScreens.Camera():GroundAt(position) or NOWHERE, position ~= nil)
end

-- A hero's skill aims the camp's marker by itself, so the player's point goes with an object of its own. Those that extend a weapon's
-- skill fall on the marker.
function Aim.Cast(position)
  local sid, hero, marker = Aim.Skill, commander(), Engine.SceneObject.New("Aim")
  marker.Position = BattleScreens.Camera():GroundAt(position)
  Aim.Stop(marker.Position)
  local isCast = (IsHeroSkill(sid) and hero.UseGodSkill_Hero or hero.UseSkill_Hero)(hero, sid, marker)
  Engine.Game.Current.Objects:Destroy(marker)
  return isCast
end

return Aim
