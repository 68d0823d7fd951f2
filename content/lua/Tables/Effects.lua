-- Effect units: they say whom a skill affects.
-- The effects in them, which say what happens to these soldiers, are defined in the folder "Effects":
--   Blast(3, { Harm(120), Sometimes(0.3, Stun(2)), Stacking(3, Bleed(10, 5)) })

for _, module in ipairs {
  "Forms", -- how long an effect lasts, and when and on whom it is applied
  "Damage", -- instant damage and healing
  "Values", -- attack, speed and other values that are raised or lowered for a time
  "Guards", -- effects that change the damage and healing that a soldier takes, or that remove effects
  "States", -- stuns and other states that restrict a soldier, and forced movement
  "Ticking", -- effects that repeat every second
  "Skills", -- effects that change skills or trigger them
  "Marks", -- effects of single kinds of soldiers
} do
  require("Tables.Effects." .. module)
end

-- None of these functions changes the tables that it gets, so scripts can use an effect or an effect unit several times.

-- Makes an effect unit. "effects" is the list of its effects, "more" has any further fields of the host's record.
local function unit(scope, nocuity, impacts, effects, more)
  local made = With({ scope = scope, nocuity = nocuity, impacts = impacts, toAttributes = {}, sequelaes = {} }, more or {})
  made.harmType = made.harmType or Kinds.Harm_Type.Physics
  for _, given in ipairs(effects or {}) do
    local effect = With({}, given)
    table.insert(effect.sequelaeid and made.sequelaes or made.toAttributes, effect)
    -- A marker that accompanies the effect; see Poisonous
    made.toAttributes[#made.toAttributes + 1], effect.marker = effect.marker, nil
  end
  return made
end

-- Affects the enemy at whom the skill is aimed.
function Strike(effects, more)
  return unit(Kinds.ScopeType.Single, Kinds.Nocuity.Opposite, Kinds.Impacts.Harm, effects, more)
end

-- Affects the enemies within a radius of the point at which the skill is aimed: at most 12, or "acount".
function Blast(radius, effects, more)
  local blast = unit(Kinds.ScopeType.Part, Kinds.Nocuity.Opposite, Kinds.Impacts.Harm, effects, more)
  blast.radius, blast.acount = radius, blast.acount or 12
  return blast
end

-- Makes a unit's damage magic. With a "projectile" it flies to its target: Spell(Strike { Harm(100) }, "Spark")
function Spell(harm, projectile)
  local trajectory = harm.trajectory or projectile and Kinds.Trajectory.Bullet
  return With({ harmType = Kinds.Harm_Type.Magic, projectile = projectile, trajectory = trajectory }, harm)
end

-- Affects the caster.
function Bless(effects, more)
  return unit(Kinds.ScopeType.Single, Kinds.Nocuity.Friendly, Kinds.Impacts.Assist, effects, more)
end

-- Affects the friends within a radius of the caster: at most 12, or "acount".
function BlessAround(radius, effects, more)
  local blessing = unit(Kinds.ScopeType.Part, Kinds.Nocuity.Friendly, Kinds.Impacts.Assist, effects, more)
  blessing.radius, blessing.acount = radius, blessing.acount or 12
  return blessing
end

-- Affects the soldiers whom the caster has summoned, instead of the unit's usual targets.
function ForSummoned(unit)
  return With({ scope = Kinds.ScopeType.ChildSummon, acount = 12 }, unit)
end

-- Moments at which a follow-up unit is delivered. Each works only for some kinds of soldiers. Harm, shields and effects by follow-ups count
-- as those of the skill, and can trigger those of other moments. But no moment of a skill leads to itself, not even through others,
-- except for kills.

local FollowUp = Kinds.UidExtType
On = Strict("On.", {
  ShieldBroken = FollowUp.UidExtType_End, -- when the shield that the unit gave breaks; aimed at the caster
  CallBack = FollowUp.UidExtType_AttributeCallbak, -- when a "CallBack" effect of the unit is applied; aimed at the caster
  Harm = FollowUp.UidExtType_HarmCallback, -- at each soldier whom the unit harms
  Kill = FollowUp.UidExtType_TargetDead, -- at each soldier whom the unit kills
  LeaderKilled = FollowUp.UidExtType_LeaderDead, -- at each leader whom the unit kills
  Strengthened = FollowUp.UidExtType_StrengthenCommonAttack, -- instead of the unit, while the caster is strengthened
  Request = FollowUp.UidExtType_Normal, -- when an effect such as "TriggerFollowUp" requests it by its id
})

-- Adds a follow-up unit to another unit. "from" is the script and line of the call, for error messages.
local function addFollowUp(unit, moment, followUp, from)
  local followUps = With({}, unit.followUps or {})
  followUps[#followUps + 1] = With({ uidExtType = moment, from = from }, followUp)
  return With({ followUps = followUps }, unit)
end

-- Adds a follow-up unit that is delivered at a moment: Followed(Strike { Harm(50) }, On.Kill, Bless { Heal(20) }). For several moments,
-- write Followed(Followed(Strike { Harm(50) }, On.Harm, Strike { Stun(1) }), On.Kill, Bless { Heal(20) }).
function Followed(unit, moment, followUp)
  return addFollowUp(unit, moment, followUp, Caller())
end

-- Effect units of skills that move their caster.
-- Nothing happens when he sets out; each of these delivers another unit on the way or at the end.

local function whileMoving(moment, followUp)
  return addFollowUp(unit(Kinds.ScopeType.Single, Kinds.Nocuity.Opposite, Kinds.Impacts.Assist), moment, followUp)
end

-- Delivers a unit at the end of a jump or an assault.
function OnArrival(followUp)
  return whileMoving(Kinds.UidExtType.UidExtType_Normal, followUp)
end

-- Delivers a unit to each enemy whom the caster runs into in a sudden strike.
function OnContact(followUp)
  return whileMoving(Kinds.UidExtType.UidExtType_End, followUp)
end

-- Delivers a unit to each enemy whom the caster runs into in the last pass of a charge to and fro.
function OnLastContact(followUp)
  return whileMoving(Kinds.UidExtType.UidExtType_SuddenStrikeLast, followUp)
end

-- Delivers a unit to each enemy whom the caster passes in an assault on lightly armoured troops, while he is "Assaulting".
function InPassing(followUp)
  return whileMoving(Kinds.UidExtType.UidExtType_Useing, followUp)
end

-- Projectiles. Which of these a soldier can use depends on his kind.

-- Sends a unit to its target as a projectile, one of those in "content/effects/README.md".
function Shot(projectile, flying)
  return With({ projectile = projectile, trajectory = Kinds.Trajectory.Bullet }, flying)
end

-- Shoots at several enemies at once, within an angle in front of the caster.
function Fan(enemies, angle, shot)
  return With({ trajectory = Kinds.Trajectory.MultipleBullet, multipleCount = enemies, sectorAngle = angle }, shot)
end

-- Lets the projectile bounce from its target to the next enemy within the radius, a number of times.
function Bouncing(times, radius, shot)
  return With({ trajectory = Kinds.Trajectory.Disperse, acount = times, radius = radius }, shot)
end

-- For the skills of commanders only

-- Strikes the first target, then jumps to the next enemy within the radius, until "enemies" have been struck.
function Leaping(enemies, radius, strike)
  return With({ trajectory = Kinds.Trajectory.Link, acount = enemies, radius = radius, target = Kinds.STarget.Other }, strike)
end

-- Affects the whole troop that the skill has selected as its target, as combos do.
function AtTroop(strike)
  return With({ scope = Kinds.ScopeType.Team }, strike)
end

-- Helps all friends on the field and harms all enemies at the same time.
function Everywhere(help, harm)
  return With({
    scope = Kinds.ScopeType.FullField, nocuity = Kinds.Nocuity.Opposite_Harm_Friendly_Assist_Half,
    uidExtType = FollowUp.UidExtType_Spawn, followUps = { Strike(harm) },
  }, Bless(help))
end

-- Makes the army's other weapons ready some seconds sooner. "weapon" is the id of the weapon that does it.
function RechargeOtherWeapons(weapon, seconds)
  local cut = Instant(Kinds.SAttribute.Other_Weapon_SkilCdCut, { conditionSid = 90000000 + weapon * 1000, percent = seconds })
  return Bless({ cut }, { trajectory = Kinds.Trajectory.WeaponSkill })
end
