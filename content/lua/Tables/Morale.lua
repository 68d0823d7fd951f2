-- Morale runs from -20 to 20. Soldiers cast the skill of their morale on themselves: 50020000 for none, above it the twenty
-- good ones, and above those the twenty bad ones.

local SAttribute = Kinds.SAttribute

-- One morale counts, the last: its two effects take the place of the two before, whatever he is immune to. No morale is two that
-- change nothing.
local function inPlaceOfTheLast(effect)
  return Mighty(Stacking(2, Marking(Kinds.Identifiers.Morale_Status, effect)))
end

local function spirit(value)
  local change = value < 0 and Weaken or Strengthen
  local step = math.abs(value)
  return {
    scope = Kinds.ScopeType.Single, nocuity = Kinds.Nocuity.Self, impacts = Kinds.Impacts.Assist, target = Kinds.STarget.Self,
    toAttributes = {
      inPlaceOfTheLast(change(SAttribute.ATK, step * 2, 3600)), inPlaceOfTheLast(change(SAttribute.MoveSpeed, step, 3600)),
    },
  }
end

for value = -20, 20 do
  BeginDefinition()
  Skill(50020000 + (value < 0 and 20 - value or value), {
    name = { zh_cn = "士气", en = "Morale" },
    des = { zh_cn = "士气越高，攻击越强，步伐越快。", en = "High spirits strike harder and march faster." },
    nocuity = Kinds.Nocuity.Friendly, destinationType = Kinds.DesType.Self,
    effects = { spirit(value) },
  }, MoraleConfig)
end
