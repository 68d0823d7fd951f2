-- Instant damage and healing. Unless stated otherwise "percent" refers to the sender's attack.

local SAttribute = Kinds.SAttribute

local function harm(attribute, percent, values)
  return Instant(attribute, With({ percent = -percent }, values or {}))
end

function Harm(percent)
  return harm(SAttribute.HP_With_ATK, percent)
end

function Heal(percent)
  return Harm(-percent)
end

-- Heals the sender. Does not damage the receiver.
function HealSender(percent)
  return harm(SAttribute.Attack_Target_Suck, -percent)
end

-- Adds a critical hit with a chance from 0 to 1: additional damage in percent of the sender's attack.
function Critical(chance, percent)
  return Instant(SAttribute.Crit_Common, { critInfo = { { probability = chance, percent = -percent } } })
end

-- Like Critical, but only against soldiers who suffer from this Kinds.Sequelae.
function CriticalOn(ticking, chance, percent)
  return With({ attributesid = SAttribute.Skill_Crit_With_Sequelae, conditionSequelaeid = ticking }, Critical(chance, percent))
end

-- Damage and healing by the receiver's health, for heroes and weapons, which have no attack of their own.
-- "max" is an upper limit in points.

-- Damage in percent of the maximum health
function HarmByMaxHealth(percent, max)
  return harm(SAttribute.HP, percent, { offset2 = max and -max })
end

-- Like HarmByMaxHealth, but limited to the damage of a soldier with 40,000 health, so that giants do not die after a few casts.
function HarmByCappedHealth(percent)
  local MAX_HEALTH = 40000
  return HarmByMaxHealth(percent, percent * MAX_HEALTH / 100)
end

-- Healing in percent of the maximum health
function HealByMaxHealth(percent, max)
  return HarmByMaxHealth(-percent, max and -max)
end

-- Damage in percent of the current health
function HarmByCurrentHealth(percent, max)
  return harm(SAttribute.HP_Cur, percent, { offset2 = max and -max })
end

-- Damage in percent of the health that is missing
function HarmByMissingHealth(percent)
  return harm(SAttribute.HP_Loss, percent)
end

-- Healing in percent of the health that is missing
function HealByMissingHealth(percent)
  return HarmByMissingHealth(-percent)
end

-- Kills the receiver if at most this percentage of health is left.
function Execute(below)
  return Instant(SAttribute.Strangle_With_Percent_Hp, { percent = below })
end

-- Damage in percent of the maximum health; works only in the sender's common attack.
function AttackHarmByMaxHealth(percent)
  return harm(SAttribute.HP_With_COMMON_ATK_By_TargetMaxHp, percent)
end

-- Damage in percent of the effect unit's "atk"
function HarmBySkill(percent)
  return harm(SAttribute.HP_With_ATK_By_Skill, percent)
end

-- Damage in percent of the effect unit's "atk", if the receiver's health is at most "below" percent
function HarmBelowHealthBySkill(percent, below)
  return Instant(SAttribute.HP_With_ATK_Condition_HPPecent, { percent2 = percent, condition = below })
end

-- Damage in percent of the receiver's own common attack
function HarmByOwnAttack(percent)
  return harm(SAttribute.HP_With_ATK_Opp, percent)
end

-- Damage under a condition

-- Damage if the receiver's health is at most "below" percent
function HarmBelowHealth(percent, below)
  return harm(SAttribute.ADD_Harm_By_Anemia, percent, { percent2 = below })
end

-- Damage if the receiver is bleeding
function HarmBleeding(percent)
  return harm(SAttribute.Deepne_Bleed_With_Harm, percent)
end

-- Damage if the receiver carries an effect of this Kinds.SBuffType
function HarmIfAffected(buffType, percent)
  return ForBuffType(buffType, harm(SAttribute.HP_With_ATK_Condition_BuffType, percent))
end

-- Damage if the receiver's morale is above 0
function HarmHighMorale(percent)
  return harm(SAttribute.HP_With_ATK_By_Morale, percent)
end

-- Damage if the sender stands behind the receiver
function HarmFromBehind(percent)
  return harm(SAttribute.BacktrikeHarm, percent)
end

-- Damage if the receiver is the sender's current target
function HarmTarget(percent)
  return harm(SAttribute.HP_With_ATK_Main_Target, percent)
end

-- Damage if the receiver is not the sender's current target
function HarmOthers(percent)
  return harm(SAttribute.HP_With_ATK_Vice_Target, percent)
end

-- Damage that is multiplied or raised

-- Damage of "percent" for each unit of distance between sender and receiver
function HarmPerDistance(percent)
  return harm(SAttribute.HP_With_ATK_And_Distance, percent)
end

-- Damage of "percent" for each soldier who is hit; none if there is only one
function HarmPerTarget(percent)
  return harm(SAttribute.HP_With_ATK_By_TargetCount, percent)
end

-- Damage of "percent" for each effect of this Kinds.Sequelae on the battlefield
function HarmPerTicking(ticking, percent)
  return harm(SAttribute.ADD_Harm_By_Sequelae_Count, percent, { conditionSequelaeid = ticking })
end

-- Damage that rises by "growth" percent for each percent of health that the receiver is missing
function HarmByWounds(percent, growth)
  return harm(SAttribute.HP_With_ATK_Ext_By_Hp_Percent, percent, { percent2 = growth })
end

-- Damage that rises by 5 percent for each soldier of the receiver's camp who carries the marker, and by the points that "ReapSoul" has
-- given the sender
function HarmByMarked(marker, percent)
  return harm(SAttribute.HP_With_ATK_By_Statistics_Has_Buff_Unit, percent, { params = string.format("%d", marker) })
end
