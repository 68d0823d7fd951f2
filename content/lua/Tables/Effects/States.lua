-- States that restrict a soldier, forced movement, and the states in which his own skills move him.

local SAttribute, SBuffType, Identifiers = Kinds.SAttribute, Kinds.SBuffType, Kinds.Identifiers

local function state(form, attribute, buffType, marker)
  return function(seconds, chance)
    return form(attribute, seconds, { probability = chance, identifiers = marker }, buffType)
  end
end

-- Each function takes the duration in seconds and optionally a chance from 0 to 1: Stun(2, 0.3).
Stun = state(Debuff, SAttribute.Faint, SBuffType.SBuffType_Dizziness)
Petrify = state(Debuff, SAttribute.Petrifaction, SBuffType.SBuffType_Petrifaction, Identifiers.Petrifaction)
Freeze = state(Debuff, SAttribute.Frozen, SBuffType.SBuffType_Dizziness, Identifiers.Frozen)
Frighten = state(Debuff, SAttribute.Fear, SBuffType.SBuffType_Dizziness)
Bind = state(Debuff, SAttribute.Binding, SBuffType.SBuffType_Bind) -- he cannot move, but fights on
Silence = state(Debuff, SAttribute.Forbidden_Magic, SBuffType.SBuffType_Silencing) -- he cannot cast skills
Blind = state(Debuff, SAttribute.Blind, SBuffType.SBuffType_Other, Identifiers.Blind) -- his common attacks miss
Taunt = state(Debuff, SAttribute.Taunt, SBuffType.SBuffType_Taunt) -- he attacks the sender
Charm = state(Debuff, SAttribute.Charm, SBuffType.SBuffType_Charm) -- he follows the sender
Hide = state(Buff, SAttribute.Unit_Hide, SBuffType.SBuffType_Other) -- he can be neither found nor hit
HideBar = state(Buff, SAttribute.Hide_Blood_Slot, SBuffType.SBuffType_Other) -- hides his health bar and shadow
Cooperate = state(Buff, SAttribute.Cooperate, SBuffType.SBuffType_Other) -- he takes part in another soldier's skill
ShowRage = state(Buff, SAttribute.ShowRage, SBuffType.SBuffType_Other) -- the fight screen shows a warning

-- All the receiver's hits miss while the receiver also carries an effect of this Kinds.SBuffType.
function BlindWhileAffected(buffType, seconds)
  return Refreshing(ForBuffType(buffType, Debuff(SAttribute.ConditionBuffBlindness, seconds, nil, SBuffType.SBuffType_Other)))
end

-- Interrupts the receiver's attack, or a skill with "breakIn".
function Interrupt()
  return Instant(SAttribute.BreakIn)
end

-- Removes the receiver from the field after some seconds, without a death animation.
function Vanish(seconds)
  return Instant(SAttribute.Unit_Dead, { offset = seconds * 1000 })
end

-- Forced movement

-- The speed of a push halves with every step, so its total distance is that of two steps at the initial speed.
local function push(attribute, distance)
  return Instant(attribute, {
    acceleratedSpeed = distance / (2 * 0.02),
    sbuffType = SBuffType.SBuffType_Suppress, sbuffCategory = Kinds.SBuffSbuffCategory.SbuffCategory_Harm,
  })
end

function KnockBack(distance)
  return push(SAttribute.IMPACT, distance)
end

function KnockUp(height)
  return push(SAttribute.StrikeTofly, height)
end

-- Pulls the receiver towards the point at which the skill is aimed.
function Pull(speed, seconds)
  return Debuff(SAttribute.Attract, seconds, { acceleratedSpeed = speed }, SBuffType.SBuffType_Suppress)
end

-- Each application slows the receiver by "slow" units a second for "seconds". The "stacks"-th one deals "harm" percent and lifts the
-- receiver for "aloft" seconds; the fall deals "fall" points.
function Levitate(how)
  local slow = math.floor(how.slow * 100 + 0.5)
  return Stacking(0, Debuff(SAttribute.Levitate, how.seconds, {
    percent2 = -slow, valueIntExt_0 = slow * how.stacks, percent = -how.harm, durationTime = how.aloft, offset2 = -how.fall,
  }, SBuffType.SBuffType_Speed))
end

-- States in which the receiver's own skill moves him: raise the speed by a percentage, for at most this many seconds.

local function move(attribute, marker)
  return function(percent, seconds)
    return Marking(marker, Buff(attribute, seconds, { percent = percent }, SBuffType.SBuffType_Other))
  end
end

Assaulting = move(SAttribute.To_Assault, Identifiers.Assault_Status)
Raiding = move(SAttribute.To_Raid, Identifiers.Raid_Status)
Ghosting = move(SAttribute.GhostStatus, Identifiers.Ghost_Status) -- he walks through other soldiers
Charging = move(SAttribute.SuddenStrike, Identifiers.SuddenStrike_Status)

function StopCharging()
  return Instant(SAttribute.CleanSuddenStrikeStatus, { identifiers = Identifiers.SuddenStrike_Status })
end

-- Marks the receiver as jumping, or as landed.
function Jumping(isAloft)
  return Instant(SAttribute.Jump, { offset = isAloft and 1 or 0 })
end
