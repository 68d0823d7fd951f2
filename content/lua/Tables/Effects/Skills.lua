-- Effects on skills. "sid" is the id of a skill: 10000000 + corps id * 1000 + its index, which is 0 for the common attack.

local SAttribute, SBuffType = Kinds.SAttribute, Kinds.SBuffType

-- Reduces the remaining cooldown of the receiver's skill, by a percentage of its full cooldown.
function Recharge(sid, percent)
  return Instant(SAttribute.SkilCdCut, { conditionSid = sid, percent = -percent })
end

-- Shortens the full cooldown of the receiver's skill for the rest of the battle.
function ShortenCooldown(sid, percent)
  return Instant(SAttribute.SkillMaxCdCut, { conditionSid = sid, percent = -percent })
end

-- Raises the damage of the receiver's common attack "sid" by a percentage.
function RaiseAttackHarm(sid, percent, seconds)
  return Buff(SAttribute.AssignedDamagePercent, seconds, { valueIntExt_0 = sid, percent = percent })
end

-- Raises the damage that the receiver takes from the skill "sid" by a percentage.
function IncreaseHarmFromSkill(sid, percent, seconds)
  local values = { conditionSid = sid, percent = percent, percent2 = percent }
  return Debuff(SAttribute.SkillDamageOffset_Attribute, seconds, values, SBuffType.SBuffType_SkillDamage)
end

-- Extends the effects of this Kinds.SAttribute that the receiver sends, by a percentage of their duration.
function ExtendEffects(attribute, percent, seconds)
  return Refreshing(Buff(SAttribute.ATKAttributeModify, seconds, { conditionAttributeid = attribute, percent = percent }))
end

-- Delivers the follow-up units of the skill that contains this effect before the receiver's next cast of the skill "sid".
function DeliverBeforeCast(sid, seconds)
  local prepared = Buff(SAttribute.UidExtType_Before_sAttribute, seconds, { conditionSid = sid })
  return Marking(Kinds.Identifiers.UseUidExtTypeBeforeStatus, prepared)
end

-- Lets the sender deliver the follow-up unit with this id to the receiver.
function TriggerFollowUp(uid)
  return Instant(SAttribute.SenderUseSkill, { params = string.format("%d", uid) })
end

-- Notify the sender's class of the hit, through UpdateAttributeCallback, UpdateSenderStatus or UpdateSenderSenderUseUid. What it does then
-- depends on his kind.

function CallBack(sid)
  return Instant(SAttribute.AttributeCallback, { conditionSid = sid })
end

function NotifySender()
  return Instant(SAttribute.UpdateSenderStatus)
end

function NotifySenderToFollowUp()
  return Instant(SAttribute.UpdateSenderUseUid)
end
