-- The results of passive skills. Each function returns one entry of a passive skill's "results".

local Result = Kinds.PassiveResultsType

-- Value of "compare_c": the health must be below the threshold
local BELOW = -1

-- Permanent changes of the soldier's values, in percent of his base values

function MoreAttack(percent)
  return { prType = Result.Result_ADD_ATK_By_BaseATK, percent = percent }
end

function MoreDefence(percent)
  return { prType = Result.Result_ADD_DEF_By_BaseDEF, percent = percent }
end

function MoreHealth(percent)
  return { prType = Result.Result_ADD_MAX_HP_By_BaseHP, percent = percent }
end

function LessHarmFromMagic(percent)
  return { prType = Result.Result_ADD_MagDamageCorrect, value = -percent }
end

-- Add points for each other troop of the soldier's side with this Kinds.Army_Race.

local function perTroop(result)
  return function(race, points)
    return { prType = result, targetCamp = 1, targetRace = race, value = points }
  end
end

AttackPerTroop = perTroop(Result.Result_ADD_ATK_By_RaceTroop_Count)
DefencePerTroop = perTroop(Result.Result_ADD_DEF_By_RaceTroop_Count)

-- Adds points of damage to the effect unit "uid" of one of the soldier's skills.
function StrengthensSkill(uid, points)
  return { prType = Result.Result_Skill_Strengthen, strengthenUId = uid, strengthenValueType = "atk", value = points }
end

-- Ignores this many points of the enemy's defence.
function PiercesArmour(points)
  return { prType = Result.Result_ADD_ArmorBreak, value = points }
end

-- Dodges melee attacks. A rating of 100 dodges every sixth attack, 200 every fourth.
function DodgesMelee(rating)
  return { prType = Result.Result_ADD_DODGE_WITH_Near_Distance_Warrior, value = rating }
end

-- Heals the soldier by a percentage of his maximum health every "seconds": always, or only while his health is below "belowPercent".
function Regenerates(percent, seconds, belowPercent)
  return {
    prType = Result.Result_Recover_HP, intervalTime = seconds, percent = percent / 100,
    percent_c = belowPercent and belowPercent / 100, compare_c = belowPercent and BELOW,
  }
end

-- Adds effects to each common attack of the soldier: OnEveryHit { Bleed(10, 3) }
function OnEveryHit(effects)
  return { prType = Result.Result_ADD_Attributes, effect = Strike(effects), isOnHit = true }
end

-- Deliver an effect unit, aimed at the soldier himself, once in each wave.

function AtTheStart(unit)
  return { prType = Result.Result_ADD_UseSkill_Start, effect = unit }
end

function OnceHealthBelow(belowPercent, unit)
  return { prType = Result.Conditions_Compare_HP_Once, percent_c = belowPercent / 100, compare_c = BELOW, effect = unit }
end

-- Deliver an effect unit, aimed at the soldier himself. Only some kinds of soldiers support these. A result that can respond to damage any
-- number of times does not respond to damage that it has led to itself, not even through others.

function Every(seconds, unit)
  return { prType = Result.Result_Time_ADD_Attribute, pskillCD = seconds, effect = unit }
end

-- Delivers the unit with every n-th enemy whom the soldier kills.
function OnKills(n, unit)
  return { prType = Result.Result_ADD_Attribute_By_Kill_Count, struckDownCount = n, effect = unit }
end

function OnDeath(unit)
  return { prType = Result.Result_Dead_Skill, effect = unit }
end

-- Delivers the unit some seconds after the soldier's death, for kinds whose body stays on the field that long.
function AfterDeath(seconds, unit)
  return With({ delayTime = seconds }, OnDeath(unit))
end

-- Delivers the unit when another soldier dies within the radius.
function OnDeathNear(radius, unit)
  return { prType = Result.Result_Add_Attribute_By_Unit_Dead, radius = radius, effect = unit }
end

-- Delivers the unit to the target of each common attack, after a delay in seconds.
function AfterEachAttack(delay, unit)
  return { prType = Result.Result_ADD_UID, delayTime = delay, effect = unit }
end

-- Delivers the unit every second.
function Aura(unit)
  return { prType = Result.Result_AuraSkill, effect = unit }
end

-- Delivers the unit when damage takes the soldier's health below this percentage: each time, once in a wave or once in a battle, depending
-- on his kind.
function OnHealthBelow(percent, unit)
  return { prType = Result.Result_HpReduceListen, percent_c = percent / 100, compare_c = BELOW, effect = unit }
end

-- Delivers the unit each time that the damage the soldier has taken adds up to this percentage of his maximum health.
function OnHealthLost(percent, unit)
  return { prType = Result.Result_Injured_Callback, percent_c = percent / 100, effect = unit }
end

-- Delivers the unit when a troop of the soldier's own side with this Kinds.Army_Race is wiped out.
function OnTroopLost(race, unit)
  return { prType = Result.Result_Troop_Dead, targetCamp = 1, targetRace = race, effect = unit }
end

-- Delivers the unit when the soldier's common attack hits an enemy whose health is below this percentage, with that enemy as the sender.
function OnHittingTheWounded(percent, unit)
  return { prType = Result.Result_ADD_ATK_SPEED_SELF, percent_c = percent / 100, compare_c = BELOW, effect = unit, isOnHit = true }
end

-- Delivers the unit when the soldier's common attack hits a bleeding enemy, with that enemy as the sender.
function OnHittingTheBleeding(unit)
  return {
    prType = Result.Result_Harm_Recover_HP_Self, effect = unit, isOnHit = true,
    needSequelaeid = Kinds.Sequelae.Bleed_Opp, sbuffCategory = Kinds.SBuffSbuffCategory.SbuffCategory_Harm,
  }
end

-- Reduces the damage of a hit by a percentage, with a chance from 0 to 1.
function MayReduceHits(chance, percent)
  return { prType = Result.Result_Harm_Reduce_probability, percent_c = chance, percent = percent }
end

-- Deliver an effect unit at the enemy who has harmed the soldier: with a chance and then not again for some seconds, or always while he
-- carries a marker.

function StrikesBack(chance, seconds, unit)
  return { prType = Result.Result_Skill_Counterattack, pskillCD = seconds, effect = Sometimes(chance, unit) }
end

function StrikesBackWhileMarked(marker, unit)
  return { prType = Result.Result_Skill_Counterattack, needIdentifiers = marker, effect = unit }
end

-- Spawns a soldier of the corps "corpsId" where the soldier has died.
function RisesAs(corpsId)
  return { prType = Result.Result_Resurgence_Summon, effect = Summon { baseCorpsID = corpsId, skillLock = 2, ahead = 0 } }
end

-- A whole passive skill for riders: it makes their first skill ready at the start of the battle. Otherwise its cooldown would run first,
-- and they would charge only when they are already among the enemy.
function Headlong(corpsId)
  local firstSkill = 10000000 + corpsId * 1000 + 1
  return {
    name = { zh_cn = "一马当先", en = "Headlong" }, isSteady = true,
    des = { zh_cn = "战斗一开始，冲锋便已就绪。", en = "Their first skill is ready when the fight begins." },
    results = { AtTheStart(Bless { Recharge(firstSkill, 100) }) },
  }
end

-- Returns the results of a passive skill for knights:
-- when the mount dies it delivers the effect unit "crash", and the rider continues on foot.
function Unhorsed(crash)
  local rider = Summon { baseCorpsID = 310, lifeTime = 20, ahead = 1 }
  return { { prType = Result.Result_Resurgence_DragonKnight, effect = rider }, { prType = Result.Result_Skill_IMPACT, effect = crash } }
end
