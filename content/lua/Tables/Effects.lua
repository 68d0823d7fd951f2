-- What skills do to those whom they strike. This file says whom they reach; the folder "Effects" has the words for what happens
-- to them:
--   Blast(3, { Harm(120), Sometimes(0.3, Stun(2)), Stacking(3, Bleed(10, 5)) })

for _, words in ipairs {
  "Forms", -- how an effect lasts, and when and on whom it lands
  "Damage", -- harm and healing, at once
  "Values", -- attack, speed and other numbers that are raised or lowered for a while
  "Guards", -- what changes the hits and heals that he takes, or frees him from effects
  "States", -- what keeps him from doing as he likes, or moves him
  "Ticking", -- what happens every second
  "Skills", -- what changes his skills, or sets them off
  "Marks", -- what only single kinds of soldiers leave, and read
} do
  require("Tables.Effects." .. words)
end

-- Effect units: whom they reach. "effects" is what they do to them, "more" holds whatever else the unit has.

local function unit(scope, nocuity, impacts, effects, more)
  more = more or {}
  more.scope, more.nocuity, more.impacts = scope, nocuity, impacts
  more.harmType = more.harmType or Kinds.Harm_Type.Physics
  more.toAttributes, more.sequelaes = {}, {}
  for _, effect in ipairs(effects or {}) do
    table.insert(effect.sequelaeid and more.sequelaes or more.toAttributes, effect)
    -- A marker that comes with it
    more.toAttributes[#more.toAttributes + 1], effect.beside = effect.beside, nil
  end
  return more
end

-- The enemy at whom the skill is aimed
function Strike(effects, more)
  return unit(Kinds.ScopeType.Single, Kinds.Nocuity.Opposite, Kinds.Impacts.Harm, effects, more)
end

-- All enemies around him
function Blast(radius, effects, more)
  local blast = unit(Kinds.ScopeType.Part, Kinds.Nocuity.Opposite, Kinds.Impacts.Harm, effects, more)
  blast.radius, blast.acount = radius, blast.acount or 12
  return blast
end

-- A unit whose damage is magic, and which may fly to its target as a "projectile": Spell(Strike { Harm(100) }, "Spark")
function Spell(harm, projectile)
  harm.harmType, harm.projectile = Kinds.Harm_Type.Magic, projectile
  harm.trajectory = harm.trajectory or projectile and Kinds.Trajectory.Bullet
  return harm
end

-- The caster
function Bless(effects, more)
  return unit(Kinds.ScopeType.Single, Kinds.Nocuity.Friendly, Kinds.Impacts.Assist, effects, more)
end

-- All friends around the caster
function BlessAround(radius, effects, more)
  local blessing = unit(Kinds.ScopeType.Part, Kinds.Nocuity.Friendly, Kinds.Impacts.Assist, effects, more)
  blessing.radius, blessing.acount = radius, blessing.acount or 12
  return blessing
end

-- For those whom a leader of a pack has summoned
function ForThePack(unit)
  return With({ scope = Kinds.ScopeType.ChildSummon, acount = 12 }, unit)
end

-- A unit with another one that follows at a moment which the caster's kind must know.

local FollowUp = Kinds.UidExtType
On = Strict("On.", {
  ShieldBroken = FollowUp.UidExtType_End, -- the shield that it gave; aimed at him
  CallBack = FollowUp.UidExtType_AttributeCallbak, -- each "CallBack" in it that lands; aimed at him
  Harm = FollowUp.UidExtType_HarmCallback, -- at each whom it wounds
  Kill = FollowUp.UidExtType_TargetDead, -- at each whom it kills
  LeaderKilled = FollowUp.UidExtType_LeaderDead, -- the same, but only at leaders
  Strengthened = FollowUp.UidExtType_StrengthenCommonAttack, -- in its place, while he is strengthened
  Request = FollowUp.UidExtType_Normal, -- when an effect asks for it by its number
})

function Followed(unit, moment, followUp)
  return With({ followUps = { With({ uidExtType = moment }, followUp) } }, unit)
end

-- What somebody does who moves by his skill. Nothing happens when he sets out.

local function onTheWay(moment, deed)
  deed.uidExtType = moment
  return unit(Kinds.ScopeType.Single, Kinds.Nocuity.Opposite, Kinds.Impacts.Assist, nil, { followUps = { deed } })
end

-- Once he has arrived, after a leap or an assault
function OnArrival(deed)
  return onTheWay(Kinds.UidExtType.UidExtType_Normal, deed)
end

-- To everybody whom he runs into, in a sudden strike
function OnContact(deed)
  return onTheWay(Kinds.UidExtType.UidExtType_End, deed)
end

-- The same in the last pass of a charge to and fro
function OnLastContact(deed)
  return onTheWay(Kinds.UidExtType.UidExtType_SuddenStrikeLast, deed)
end

-- To everybody whom he sweeps past, in an assault on the lightly armoured, while he is "Assaulting"
function InPassing(deed)
  return onTheWay(Kinds.UidExtType.UidExtType_Useing, deed)
end

-- How an effect unit flies. Which of these ways a soldier knows depends on his kind.

function Shot(projectile, flying)
  return With({ projectile = projectile, trajectory = Kinds.Trajectory.Bullet }, flying)
end

-- At so many enemies at once, who stand within an angle before him
function Fan(enemies, angle, shot)
  return With({ trajectory = Kinds.Trajectory.MultipleBullet, multipleCount = enemies, sectorAngle = angle }, shot)
end

-- On from its target, so many times, to the next enemy within the radius
function Bouncing(times, radius, shot)
  return With({ trajectory = Kinds.Trajectory.Disperse, acount = times, radius = radius }, shot)
end

-- For the skills of commanders

-- From where it falls on to the next enemy within the radius, until it has struck so many
function Leaping(enemies, radius, strike)
  return With({ trajectory = Kinds.Trajectory.Link, acount = enemies, radius = radius, target = Kinds.STarget.Other }, strike)
end

-- Everybody in the troop at which the skill has aimed itself, as those of combos do
function AtTroop(strike)
  return With({ scope = Kinds.ScopeType.Team }, strike)
end

-- All friends on the field, and at the same time all enemies
function Everywhere(help, harm)
  return With({
    scope = Kinds.ScopeType.FullField, nocuity = Kinds.Nocuity.Opposite_Harm_Friendly_Assist_Half,
    uidExtType = FollowUp.UidExtType_Spawn, followUps = { Strike(harm) },
  }, Bless(help))
end

-- The other weapons of the army are ready so many seconds sooner. "weapon" is the one that does it.
function HurriesOtherWeapons(weapon, seconds)
  local cut = Deed(Kinds.SAttribute.Other_Weapon_SkilCdCut, { conditionSid = 90000000 + weapon * 1000, percent = seconds })
  return Bless({ cut }, { trajectory = Kinds.Trajectory.WeaponSkill })
end
