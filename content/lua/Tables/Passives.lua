-- What passive skills do. Each function gives one of the "results" of a passive skill.

local Result = Kinds.PassiveResultsType

-- How a result compares the health with its threshold
local BELOW = -1

-- For as long as the soldier lives. The percents are those of what he has without any help.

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

-- Points for each other troop of his side that is of this Kinds.Army_Race

local function perTroop(result)
  return function(race, points)
    return { prType = result, targetCamp = 1, targetRace = race, value = points }
  end
end

AttackPerTroop = perTroop(Result.Result_ADD_ATK_By_RaceTroop_Count)
DefencePerTroop = perTroop(Result.Result_ADD_DEF_By_RaceTroop_Count)

-- The effect unit "uid" of one of his skills does so many points more harm.
function StrengthensSkill(uid, points)
  return { prType = Result.Result_Skill_Strengthen, strengthenUId = uid, strengthenValueType = "atk", value = points }
end

-- So many points of the enemy's defence do not count.
function PiercesArmour(points)
  return { prType = Result.Result_ADD_ArmorBreak, value = points }
end

-- A rating of 100 dodges every sixth blow, one of 200 every fourth.
function DodgesBlows(rating)
  return { prType = Result.Result_ADD_DODGE_WITH_Near_Distance_Warrior, value = rating }
end

-- Percent of his full health every so many seconds: always, or while he has less than "belowPercent" of it.
function Regrows(percent, seconds, belowPercent)
  return {
    prType = Result.Result_Recover_HP, intervalTime = seconds, percent = percent / 100,
    percent_c = belowPercent and belowPercent / 100, compare_c = belowPercent and BELOW,
  }
end

-- Every common attack of his also does this to its target: OnEveryHit { Bleed(10, 3) }
function OnEveryHit(effects)
  return { prType = Result.Result_ADD_Attributes, effect = Strike(effects), isOnHit = true }
end

-- He delivers an effect unit, aimed at himself, once in a wave.

function AtTheStart(unit)
  return { prType = Result.Result_ADD_UseSkill_Start, effect = unit }
end

function WhenHealthFalls(belowPercent, unit)
  return { prType = Result.Conditions_Compare_HP_Once, percent_c = belowPercent / 100, compare_c = BELOW, effect = unit }
end

-- Only some kinds of soldier heed these. Each delivers an effect unit, aimed at himself.

function Every(seconds, unit)
  return { prType = Result.Result_Time_ADD_Attribute, pskillCD = seconds, effect = unit }
end

-- With every n-th of his kills
function OnKills(n, unit)
  return { prType = Result.Result_ADD_Attribute_By_Kill_Count, struckDownCount = n, effect = unit }
end

function OnDeath(unit)
  return { prType = Result.Result_Dead_Skill, effect = unit }
end

-- The same for those whose last deed stays on the field for so many seconds
function LeavesBehind(seconds, unit)
  return With({ delayTime = seconds }, OnDeath(unit))
end

-- When another falls so near him
function OnDeathNear(radius, unit)
  return { prType = Result.Result_Add_Attribute_By_Unit_Dead, radius = radius, effect = unit }
end

-- This one is aimed at his target, so many seconds after each blow.
function Attached(delay, unit)
  return { prType = Result.Result_ADD_UID, delayTime = delay, effect = unit }
end

-- Every second
function Aura(unit)
  return { prType = Result.Result_AuraSkill, effect = unit }
end

-- With a wound that leaves him less than this: always, once in a wave or once at all, as is the way of his kind.
function OnWoundBelow(percent, unit)
  return { prType = Result.Result_HpReduceListen, percent_c = percent / 100, compare_c = BELOW, effect = unit }
end

-- Each time his wounds have added up to so many percent of his full health
function OnWoundsOf(percent, unit)
  return { prType = Result.Result_Injured_Callback, percent_c = percent / 100, effect = unit }
end

-- When a troop of his own side and of this Kinds.Army_Race is wiped out
function OnTroopLost(race, unit)
  return { prType = Result.Result_Troop_Dead, targetCamp = 1, targetRace = race, effect = unit }
end

-- When his common attack hits one who has less than so many percent of his health. The unit comes in the victim's name.
function OnHittingTheWounded(percent, unit)
  return { prType = Result.Result_ADD_ATK_SPEED_SELF, percent_c = percent / 100, compare_c = BELOW, effect = unit, isOnHit = true }
end

-- The same when it hits one who bleeds
function OnHittingTheBleeding(unit)
  return {
    prType = Result.Result_Harm_Recover_HP_Self, effect = unit, isOnHit = true,
    needSequelaeid = Kinds.Sequelae.Bleed_Opp, sbuffCategory = Kinds.SBuffSbuffCategory.SbuffCategory_Harm,
  }
end

-- By chance a hit does so many percent less.
function Shrugs(chance, percent)
  return { prType = Result.Result_Harm_Reduce_probability, percent_c = chance, percent = percent }
end

-- These two are aimed at who has wounded him: by chance and then not for so many seconds, or always while he carries a marker.

function StrikesBack(chance, seconds, unit)
  return { prType = Result.Result_Skill_Counterattack, pskillCD = seconds, effect = Sometimes(chance, unit) }
end

function AnswersWhileMarked(marker, unit)
  return { prType = Result.Result_Skill_Counterattack, needIdentifiers = marker, effect = unit }
end

-- Where he has fallen this corps appears.
function RisesAs(corpsId)
  return { prType = Result.Result_Resurgence_Summon, effect = Summon { baseCorpsID = corpsId, skillLock = 2, ahead = 0 } }
end

-- A whole passive skill for the riders of this corps. A cooldown runs from the start of the fight; without this they would trot up to
-- the enemy, and first charge when they have long been among him.
function Headlong(corpsId)
  local firstSkill = 10000000 + corpsId * 1000 + 1
  return {
    name = { zh_cn = "一马当先", en = "Headlong" }, isSteady = true,
    des = { zh_cn = "战斗一开始，冲锋便已就绪。", en = "Their first skill is ready when the fight begins." },
    results = { AtTheStart(Bless { Recharge(firstSkill, 100) }) },
  }
end

-- The results of a passive skill for knights: when the mount falls it delivers "crash", and its rider fights on foot.
function Unhorsed(crash)
  local rider = Summon { baseCorpsID = 310, lifeTime = 20, ahead = 1 }
  return { { prType = Result.Result_Resurgence_DragonKnight, effect = rider }, { prType = Result.Result_Skill_IMPACT, effect = crash } }
end
