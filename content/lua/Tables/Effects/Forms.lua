-- Basic forms of effects, and functions that wrap an effect to set when, on whom and how it is applied.

local SBuffType, Category, Level = Kinds.SBuffType, Kinds.SBuffSbuffCategory, Kinds.SBuffLev

-- Returns a copy of an effect, or of any other table, with some fields set.
function With(values, effect)
  return CopyWith(effect, values)
end

-- Makes an instant effect.
function Instant(attribute, values)
  return With({ attributesid = attribute }, values or {})
end

-- Sets the fields of an effect that does not stack: a new one replaces the old one.
local function nonStacking(category, buffType, effect)
  return With({
    additive_s = 1, additive_s_num = 1, sbuffType = buffType or SBuffType.SBuffType_AttributeModify, sbuffCategory = category,
    sbuffLev = Level.SBuffLev_Low,
  }, effect)
end

-- Makes a helpful effect that is undone after some seconds. "buffType" is the Kinds.SBuffType to which immunities and conditions refer.
function Buff(attribute, seconds, values, buffType)
  return With(values or {}, nonStacking(Category.SbuffCategory_Assist, buffType, { attributesid = attribute, time = seconds, reset = 1 }))
end

-- Makes a harmful effect that is undone after some seconds; see Buff.
function Debuff(attribute, seconds, values, buffType)
  return With({ sbuffCategory = Category.SbuffCategory_Harm }, Buff(attribute, seconds, values, buffType))
end

-- Makes an effect that is applied every second and once more at its end. It is harmful if it has a "buffType", otherwise helpful.
function Ticking(kind, seconds, values, buffType)
  local category = buffType and Category.SbuffCategory_Harm or Category.SbuffCategory_Assist
  return With(values, nonStacking(category, buffType or SBuffType.Nothing, { sequelaeid = kind, time = seconds, rate = 2 }))
end

-- How long an effect lasts

-- Used in place of an effect's seconds
WHOLE_FIGHT = 999

-- Lets up to "max" of these effects add up on one soldier. Shields cannot: a soldier has one of each effect unit.
function Stacking(max, effect)
  if effect.attributesid == Kinds.SAttribute.Shield_Real then DefinitionError(Caller(), "shields cannot be Stacking") end
  return With({ additive_s_num = max }, effect)
end

-- Lets a new effect of the same kind restart the time of the old one instead of replacing it.
function Refreshing(effect)
  return With({ additive_s = 2 }, effect)
end

-- Ends the effect early, after its carrier has landed this many common attacks, or hits of the skill "sid".
function ForHits(count, effect, sid)
  return With({ sbuffType = SBuffType.SBuffType_HarmCount, harmCount = count, conditionSid = sid }, effect)
end

-- Protects the effect from immunities and from ordinary dispelling.
function Mighty(effect)
  return With({ sbuffLev = Level.SBuffLev_High }, effect)
end

-- Gives the carrier a marker of Kinds.Identifiers while the effect lasts.
function Marking(marker, effect)
  return With({ identifiers = marker }, effect)
end

-- An effect that only gives a marker.
function Mark(marker, seconds)
  return Marking(marker, Buff(Kinds.SAttribute.Nothing, seconds, nil, SBuffType.SBuffType_Other))
end

-- Sets the state that is shown on the carrier instead of the default one: Shown("Guarded", Parry(2)). "null" shows none.
function Shown(state, effect)
  return With({ effectStr = state }, effect)
end

-- When an effect is applied. Ticking effects support neither chances nor markers.

-- Applies the effect with a chance from 0 to 1.
function Sometimes(chance, effect)
  return With({ probability = chance }, effect)
end

-- Values of "conditionTarget": whose effects a condition checks. Without it the sender's are checked.
local receiver, nobody = 1, 2

-- For the few effects that use a Kinds.SBuffType themselves. It would otherwise be read as a condition on the sender.
function ForBuffType(buffType, effect)
  return With({ conditionTarget = nobody, conditionBuffType = buffType }, effect)
end

-- Applies the effect only if the receiver carries the marker, with at least "stacks" stacks if given.
function IfMarked(marker, effect, stacks)
  return With({ conditionTarget = receiver, needIdentifiers = marker, conditionLayers = stacks }, effect)
end

-- Applies the effect only if the receiver does not carry the marker.
function UnlessMarked(marker, effect)
  return With({ conditionTarget = receiver, needNoIdentifiers = marker }, effect)
end

-- Multiplies the effect by the number of the marker's stacks on the receiver.
function PerStack(marker, effect)
  return With({ harmMultipleRateByLayers = 1 }, IfMarked(marker, effect))
end

-- Applies the effect only if the sender carries the marker.
function IfSenderMarked(marker, effect)
  return With({ needIdentifiers = marker }, effect)
end

-- Applies the effect only if the receiver carries an effect of this Kinds.SBuffType.
function IfAffected(buffType, effect)
  return With({ conditionTarget = receiver, conditionBuffType = buffType }, effect)
end

local function mask(members)
  local bits = 0
  for _, member in ipairs(members) do bits = bits + 2 ^ member end
  return bits
end

-- Apply the effect only to some soldiers. Each function takes a list, of Kinds.Army_Type, Kinds.Army_Race or Kinds.MilitaryRank.

function OnKinds(kinds, effect)
  return With({ targetArmyType = mask(kinds) }, effect)
end

function OnRaces(races, effect)
  return With({ targetRace = mask(races) }, effect)
end

function OnRanks(ranks, effect)
  return With({ customization = mask(ranks) }, effect)
end

-- Returns a value for "immuneBufInfo" of a skill or a binding:
-- harmful effects of these Kinds.SBuffType are not applied, except mighty ones.
function ImmunityTo(...)
  local codes = {}
  for i, buffType in ipairs { ... } do
    codes[i] = string.format("%d", buffType * 1000000 + Level.SBuffLev_High * 1000 + Category.SbuffCategory_Harm)
  end
  return table.concat(codes, "&")
end
