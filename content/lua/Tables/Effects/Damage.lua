-- Damage and healing, at once. Unless it says otherwise "percent" is of the sender's attack.

local SAttribute = Kinds.SAttribute

local function harm(attribute, percent, values)
  return Deed(attribute, With({ percent = -percent }, values or {}))
end

function Harm(percent)
  return harm(SAttribute.HP_With_ATK, percent)
end

function Heal(percent)
  return Harm(-percent)
end

-- Heals the sender.
function Drain(percent)
  return harm(SAttribute.Attack_Target_Suck, -percent)
end

-- A chance of a critical hit, which adds a share of the sender's attack.
function Critical(chance, percent)
  return Deed(SAttribute.Crit_Common, { critInfo = { { probability = chance, percent = -percent } } })
end

-- The same, on one who suffers from this Kinds.Sequelae
function CriticalOn(ticking, chance, percent)
  return With({ attributesid = SAttribute.Skill_Crit_With_Sequelae, conditionSequelaeid = ticking }, Critical(chance, percent))
end

-- By the receiver's health. Heroes and weapons need these, who have no attack of their own. "most" is in points.

-- Percent of his full health
function Hurt(percent, most)
  return harm(SAttribute.HP, percent, { offset2 = most and -most })
end

-- As Hurt, but a giant counts as no healthier than so many points: or a handful of casts would fell him.
function Smite(percent)
  local MOST_HEALTH = 40000
  return Hurt(percent, percent * MOST_HEALTH / 100)
end

function Restore(percent, most)
  return Hurt(-percent, most and -most)
end

-- Percent of the health that he has
function Wither(percent, most)
  return harm(SAttribute.HP_Cur, percent, { offset2 = most and -most })
end

-- Percent of the health that he lacks
function Reopen(percent)
  return harm(SAttribute.HP_Loss, percent)
end

function Mend(percent)
  return Reopen(-percent)
end

-- Kills one who has at most so many percent of his health.
function Execute(below)
  return Deed(SAttribute.Strangle_With_Percent_Hp, { percent = below })
end

-- Only with the sender's common attack: percent of the receiver's full health
function Maul(percent)
  return harm(SAttribute.HP_With_COMMON_ATK_By_TargetMaxHp, percent)
end

-- Percent of the "atk" of the effect unit

function HarmBySkill(percent)
  return harm(SAttribute.HP_With_ATK_By_Skill, percent)
end

function HarmWeakBySkill(percent, below)
  return Deed(SAttribute.HP_With_ATK_Condition_HPPecent, { percent2 = percent, condition = below })
end

-- Percent of the receiver's own common attack
function Backfire(percent)
  return harm(SAttribute.HP_With_ATK_Opp, percent)
end

-- Damage under a condition

-- To one who has at most "below" percent of his health
function HarmWeak(percent, below)
  return harm(SAttribute.ADD_Harm_By_Anemia, percent, { percent2 = below })
end

function HarmBleeding(percent)
  return harm(SAttribute.Deepne_Bleed_With_Harm, percent)
end

-- To one who carries an effect of this Kinds.SBuffType
function HarmUnder(buff, percent)
  return Concerning(buff, harm(SAttribute.HP_With_ATK_Condition_BuffType, percent))
end

-- To one whose morale is above 0
function HarmProud(percent)
  return harm(SAttribute.HP_With_ATK_By_Morale, percent)
end

function HarmFromBehind(percent)
  return harm(SAttribute.BacktrikeHarm, percent)
end

-- To the one whom the sender fights, and to the others
function HarmTarget(percent)
  return harm(SAttribute.HP_With_ATK_Main_Target, percent)
end

function HarmOthers(percent)
  return harm(SAttribute.HP_With_ATK_Vice_Target, percent)
end

-- Damage that grows

-- For every step between the two
function HarmPerDistance(percent)
  return harm(SAttribute.HP_With_ATK_And_Distance, percent)
end

-- For everybody who is struck, if they are at least two
function HarmPerTarget(percent)
  return harm(SAttribute.HP_With_ATK_By_TargetCount, percent)
end

-- For every effect of this Kinds.Sequelae on the battlefield
function HarmPerTicking(ticking, percent)
  return harm(SAttribute.ADD_Harm_By_Sequelae_Count, percent, { conditionSequelaeid = ticking })
end

-- By "growth" percent for every percent of health that the receiver lacks
function HarmByWounds(percent, growth)
  return harm(SAttribute.HP_With_ATK_Ext_By_Hp_Percent, percent, { percent2 = growth })
end

-- By 5 percent for everybody in the receiver's camp who carries the marker, and by the sender's souls
function HarmByMarked(marker, percent)
  return harm(SAttribute.HP_With_ATK_By_Statistics_Has_Buff_Unit, percent, { params = string.format("%d", marker) })
end
