-- Effects on skills. "sid" is the number of a skill: 10000000 + its corps * 1000 + its place, where the common attack has 0.

local SAttribute, SBuffType = Kinds.SAttribute, Kinds.SBuffType

-- Brings the receiver's skill nearer by a percent of its cooldown.
function Recharge(sid, percent)
  return Deed(SAttribute.SkilCdCut, { conditionSid = sid, percent = -percent })
end

-- Shortens its cooldown for the rest of the battle.
function Quicken(sid, percent)
  return Deed(SAttribute.SkillMaxCdCut, { conditionSid = sid, percent = -percent })
end

-- His common attack, which has this number, deals so many percent more.
function Sharpen(sid, percent, seconds)
  return Boon(SAttribute.AssignedDamagePercent, seconds, { valueIntExt_0 = sid, percent = percent })
end

-- He takes so many percent more from this skill.
function ExposeTo(sid, percent, seconds)
  local values = { conditionSid = sid, percent = percent, percent2 = percent }
  return Bane(SAttribute.SkillDamageOffset_Attribute, seconds, values, SBuffType.SBuffType_SkillDamage)
end

-- The effects of this Kinds.SAttribute that he sends last so many percent longer.
function Prolong(attribute, percent, seconds)
  return Refreshing(Boon(SAttribute.ATKAttributeModify, seconds, { conditionAttributeid = attribute, percent = percent }))
end

-- The follow-up units of the skill that carries this come before his next cast of "sid".
function Prepare(sid, seconds)
  local prepared = Boon(SAttribute.UidExtType_Before_sAttribute, seconds, { conditionSid = sid })
  return Marking(Kinds.Identifiers.UseUidExtTypeBeforeStatus, prepared)
end

-- The sender delivers the follow-up unit with this number on the receiver.
function SetOff(uid)
  return Deed(SAttribute.SenderUseSkill, { params = string.format("%d", uid) })
end

-- The sender's kind is told of the hit, and answers in its own way.

function CallBack(sid)
  return Deed(SAttribute.AttributeCallback, { conditionSid = sid })
end

function TellSender()
  return Deed(SAttribute.UpdateSenderStatus)
end

function TellSenderToFollowUp()
  return Deed(SAttribute.UpdateSenderUseUid)
end
