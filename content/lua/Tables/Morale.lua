-- Morale ranges from -20 to 20. A soldier casts the skill of his current morale on himself. Skill ids: 50020000 for 0, then the twenty of
-- positive morale, then the twenty of negative morale.

local SAttribute = Kinds.SAttribute

-- Makes an effect replace that of the previous morale, even if the soldier is immune: each morale has two effects, and only the last two
-- stay. Those of morale 0 change nothing.
local function replacePrevious(effect)
  return Mighty(Stacking(2, Marking(Kinds.Identifiers.Morale_Status, effect)))
end

local function moraleEffects(value)
  local change = value < 0 and Weaken or Strengthen
  local step = math.abs(value)
  return {
    scope = Kinds.ScopeType.Single, nocuity = Kinds.Nocuity.Self, impacts = Kinds.Impacts.Assist, target = Kinds.STarget.Self,
    toAttributes = {
      replacePrevious(change(SAttribute.ATK, step * 2, 3600)), replacePrevious(change(SAttribute.MoveSpeed, step, 3600)),
    },
  }
end

for value = -20, 20 do
  Skill(50020000 + (value < 0 and 20 - value or value), {
    name = { zh_cn = "士气", en = "Morale" },
    des = { zh_cn = "士气越高，攻击越强，步伐越快。", en = "High spirits strike harder and march faster." },
    nocuity = Kinds.Nocuity.Friendly, destinationType = Kinds.DesType.Self,
    effects = { moraleEffects(value) },
  }, MoraleConfig)
end
