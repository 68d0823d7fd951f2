-- Aims a skill of the player's commander: its marker follows a point on the screen across the battlefield, and the soldiers in its area are
-- highlighted. Positions are points of the interface.

local Aim = {
  -- Id of the skill that is being aimed, or nil
  Skill = nil,
}

local OWN = Battle.Camp.Own
local NOWHERE = { x = 0, y = 0, z = 0 }

local function commander()
  return BattleScreens.Fight():GetHeroScript(OWN)
end

-- Shows or hides the marker at a point of the battlefield, and the highlight with it.
local function showMarker(point, isShown)
  local fight, hero, sid = BattleScreens.Fight(), commander(), Aim.Skill
  local radius, rect, camp = hero:GetSkillInfo_Radius_Seq(sid), hero:GetSkillInfo_Rect_Seq(sid), hero:GetSkillInfo_Nocuity(sid)
  fight:SetGoalInfo(radius, rect, point, isShown, OWN, camp)
  fight:SetSelectUnitInfo(radius, rect, point, isShown, OWN, camp, hero:GetSkillInfoCollectionAnchors(sid))
end

-- Returns the target of the skill for a position on the screen: the ground there, or a boss or giant in front of it.
local function targetAt(position)
  local affectedCamp = commander():GetSkillInfo_Nocuity(Aim.Skill)
  return BattleScreens.Fight():FindAimPoint(BattleScreens.Camera():GroundAt(position), affectedCamp)
end

-- Ends the aiming. The hidden marker moves to "point", if it is given.
function Aim.Stop(point)
  if Aim.Skill then
    showMarker(point or NOWHERE, false)
    Aim.Skill = nil
  end
end

-- Starts aiming the skill with this id.
function Aim.Begin(sid)
  Aim.Stop()
  Aim.Skill = sid
end

-- Moves the marker to a position; nil hides it.
function Aim.MoveTo(position)
  showMarker(position and targetAt(position) or NOWHERE, position ~= nil)
end

-- Casts the skill at a position and ends the aiming. Returns whether it was cast. A hero's skill moves the camp's marker itself, so the
-- target is a separate object; skills that extend a weapon's skill are cast at the marker.
function Aim.Cast(position)
  local sid, hero, marker = Aim.Skill, commander(), Engine.SceneObject.New("Aim")
  marker.Position = targetAt(position)
  Aim.Stop(marker.Position)
  local isCast = (IsHeroSkill(sid) and hero.UseGodSkill_Hero or hero.UseSkill_Hero)(hero, sid, marker)
  Engine.Game.Current.Objects:Destroy(marker)
  return isCast
end

return Aim
