-- What the host asks while it loads Battle.Current.

-- One value of all rows, as "1#2#3"
local function column(rows, key, separator)
  local values = {}
  for i, row in ipairs(rows) do
    values[i] = row[key] or 0
  end
  return table.concat(values, separator or "#")
end

function GlobalFunc.GetCorpsOppData()
  local battle = Battle.Current
  return battle and {
    monsterId = battle.id, specialBattleID = battle.id, battleType = battle.kind, isAi = battle.rival and 1 or 0,
    initialSkill = battle.passives and column(battle.passives, "psid", "|"),
  }
end

function GlobalFunc.GetMobilizationData()
  local skills = Battle.Current and Battle.Current.armySkills or {}
  return { MyMobilization = Mobilize(skills.own), OtherMobilization = Mobilize(skills.enemy) }
end

-- The rules are the battle's own, so whoever shows them finds them there.
function GlobalFunc:SetBattleVictoryConditionID()
end

-- The player's side

function GlobalFunc.GetEmbattleData()
  local slots = {}
  for slot = 1, Player.PLACES do
    local corps = Player.CorpsAt(slot)
    slots[slot] = corps and corps.CorpsId or 0
  end
  return { embattlelimitData = slots, emManyBattleData = Battle.Current.reserves }
end

-- The local server has no soul hearts to give.
function CorpsDataMgr.GetCorpSoulMasterSkillLv()
  return { skillLv1 = 0, skillLv2 = 0, skillLv3 = 0 }
end

local function ownWeaponSkills()
  local skills = {}
  for i, weapon in ipairs(Player.MarchingWeapons()) do
    skills[i] = weapon.SkillId
  end
  return skills
end

local command

function GlobalFunc:UpdateSequenceSkillsData()
  local given = Battle.Current.own
  local skills = given and Battle.WeaponSkillsOf(given) or ownWeaponSkills()
  command = { god = given and (given.hero or 0) or Player.Role().CurHero, skillsData = {} }
  for slot = 1, Player.WEAPON_PLACES do
    command.skillsData[slot] = skills[slot] or 0
  end
end

function GlobalFunc.GetSequenceSkillsData()
  return command
end

HandleBattleData = HandleBattleData or {}

-- What a battle itself says counts more than what holds for all.
function HandleBattleData.GetBattleBenefitInfo()
  local benefits = Counters.Benefits()
  for kind, value in pairs(Battle.Current.benefits or {}) do
    benefits[tostring(kind)] = value
  end
  return benefits
end

-- Another player's army

function GlobalFunc.GetPvpEmbattleData()
  local army = Battle.Current.enemy
  local lineUp = { pvpData = {}, pvpWeaponData = {}, pvpTargetRoleData = { Battle.Current.rival } }
  for i, corps in ipairs(Battle.CorpsOf(army)) do
    lineUp.pvpData[i] = { CorpsId = corps.id, BaseId = corps.kind, PlaceID = corps.place, Lv = corps.level, Star = corps.star }
  end
  for i, skill in ipairs(Battle.WeaponSkillsOf(army)) do
    lineUp.pvpWeaponData[i] = { weaponSkillId = skill, Lv = army.weaponLevel or 1 }
  end
  return lineUp
end

-- Armies that have fought before

local function woundedInSlot(slot)
  return (Battle.Current.wounds or {})[slot] or {}
end

function GlobalFunc.GetGuildCorpsInfo(slot)
  local all = woundedInSlot(slot)
  return {
    soldierIdStr = column(all, "kind"), serverIdStr = column(all, "id"), remainHpStr = column(all, "hp"), totalHpStr = column(all, "maxHp"),
  }
end

function GlobalFunc.GetMagicBattleHp(slot)
  local all = woundedInSlot(slot)
  return { baseIdStr = column(all, "kind"), idStr = column(all, "id"), hpStr = column(all, "hp"), totalHpStr = column(all, "maxHp") }
end

function GlobalFunc.GetMagicBattleInfo()
  local all = Battle.CorpsOf(Battle.Current.enemy)
  return { idStr = column(all, "id"), baseIdStr = column(all, "kind"), slotStr = column(all, "place") }
end

MagicTowerDataMgr = {}

function MagicTowerDataMgr.GetMagicBattleInfo()
  local survivors, charms = Battle.Current.survivors or {}, {}
  for camp = Battle.Camp.Own, Battle.Camp.Enemy do
    for _, skill in ipairs((Battle.Current.charms or {})[camp] or {}) do
      charms[#charms + 1] = { id = skill.psid, camp = camp }
    end
  end
  return {
    selfDetail = survivors.selfDetail, targetDetail = survivors.targetDetail,
    skillId = column(charms, "id"), skillTarget = column(charms, "camp"),
  }
end
