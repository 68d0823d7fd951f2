-- The forms that effects have, and words that go around any effect to say when, on whom and how it lands.

local SBuffType, Category, Level = Kinds.SBuffType, Kinds.SBuffSbuffCategory, Kinds.SBuffLev

-- An effect with some of its values set by hand.
function With(values, effect)
  for key, value in pairs(values) do effect[key] = value end
  return effect
end

-- Happens once.
function Deed(attribute, values)
  return With({ attributesid = attribute }, values or {})
end

-- It does not stack: a new one takes the place of the old one.
local function classed(category, buff, effect)
  return With({
    additive_s = 1, additive_s_num = 1, sbuffType = buff or SBuffType.SBuffType_AttributeModify, sbuffCategory = category,
    sbuffLev = Level.SBuffLev_Low,
  }, effect)
end

-- Helps for a while, and is then undone. "buff" is the class that immunities and conditions know it by.
function Boon(attribute, seconds, values, buff)
  return With(values or {}, classed(Category.SbuffCategory_Assist, buff, { attributesid = attribute, time = seconds, reset = 1 }))
end

-- Harms for a while, and is then undone.
function Bane(attribute, seconds, values, buff)
  return With({ sbuffCategory = Category.SbuffCategory_Harm }, Boon(attribute, seconds, values, buff))
end

-- Does something once a second, and once more at its end. With a "buff" it harms, without one it helps.
function Ticking(kind, seconds, values, buff)
  local category = buff and Category.SbuffCategory_Harm or Category.SbuffCategory_Assist
  return With(values, classed(category, buff or SBuffType.Nothing, { sequelaeid = kind, time = seconds, rate = 2 }))
end

-- How it lasts

-- In the place of its seconds
WHOLE_FIGHT = 999

function Stacking(most, effect)
  return With({ additive_s_num = most }, effect)
end

-- A new one only starts the time of the old one anew.
function Refreshing(effect)
  return With({ additive_s = 2 }, effect)
end

-- Ends early when its carrier has landed so many common attacks, or so many hits of a skill.
function ForHits(count, effect, sid)
  return With({ sbuffType = SBuffType.SBuffType_HarmCount, harmCount = count, conditionSid = sid }, effect)
end

-- No immunity to its class and no ordinary cleansing is strong enough.
function Mighty(effect)
  return With({ sbuffLev = Level.SBuffLev_High }, effect)
end

-- Leaves one of Kinds.Identifiers on its carrier while it lasts.
function Marking(marker, effect)
  return With({ identifiers = marker }, effect)
end

-- Nothing but the marker.
function Mark(marker, seconds)
  return Marking(marker, Boon(Kinds.SAttribute.Nothing, seconds, nil, SBuffType.SBuffType_Other))
end

-- The bearer shows this state instead of the one that fits the effect: Shown("Guarded", Parry(2)). "null" shows none.
function Shown(state, effect)
  return With({ effectStr = state }, effect)
end

-- When it lands. Ticking effects know no chance and no markers.

function Sometimes(chance, effect)
  return With({ probability = chance }, effect)
end

-- Whom the conditions of an effect look at, unless it is the sender
local receiver, nobody = 1, 2

-- For the few effects that work with a Kinds.SBuffType themselves. Left to itself it would be asked of the sender.
function Concerning(buff, effect)
  return With({ conditionTarget = nobody, conditionBuffType = buff }, effect)
end

function IfMarked(marker, effect, stacks)
  return With({ conditionTarget = receiver, needIdentifiers = marker, conditionLayers = stacks }, effect)
end

function UnlessMarked(marker, effect)
  return With({ conditionTarget = receiver, needNoIdentifiers = marker }, effect)
end

-- Its values count once for every stack of the marker on the receiver.
function PerStack(marker, effect)
  return With({ harmMultipleRateByLayers = 1 }, IfMarked(marker, effect))
end

function IfSenderMarked(marker, effect)
  return With({ needIdentifiers = marker }, effect)
end

-- On one who carries an effect of this Kinds.SBuffType
function IfUnder(buff, effect)
  return With({ conditionTarget = receiver, conditionBuffType = buff }, effect)
end

local function mask(members)
  local bits = 0
  for _, member in ipairs(members) do bits = bits + 2 ^ member end
  return bits
end

-- On some only: each takes a list, of Kinds.Army_Type, Kinds.Army_Race or Kinds.MilitaryRank.

function OnKinds(kinds, effect)
  return With({ targetArmyType = mask(kinds) }, effect)
end

function OnRaces(races, effect)
  return With({ targetRace = mask(races) }, effect)
end

function OnRanks(ranks, effect)
  return With({ customization = mask(ranks) }, effect)
end

-- For the "immuneBufInfo" of a skill or a binding: harmful effects of these Kinds.SBuffType do not land, unless they are mighty.
function ImmunityTo(...)
  local codes = {}
  for i, buff in ipairs { ... } do
    codes[i] = string.format("%d", buff * 1000000 + Level.SBuffLev_High * 1000 + Category.SbuffCategory_Harm)
  end
  return table.concat(codes, "&")
end
