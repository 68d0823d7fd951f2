-- Functions that the host calls while it loads Battle.Current.

-- Joins one field of all rows, as "1#2#3"; 0 where it is missing.
local function column(rows, key, separator)
  local values = {}
  for i, row in ipairs(rows) do
    values[i] = row[key] or 0
  end
  return table.concat(values, separator or "#")
end

-- Returns the ids and settings of the battle.
function GlobalFunc.GetCorpsOppData()
  local battle = Battle.Current
  return battle and {
    monsterId = battle.id, specialBattleID = battle.id, battleType = battle.kind, isAi = battle.rival and 1 or 0,
    initialSkill = battle.passives and column(battle.passives, "psid", "|"),
  }
end

-- Returns the army skills of both sides.
function GlobalFunc.GetMobilizationData()
  local skills = Battle.Current and Battle.Current.armySkills or {}
  return { MyMobilization = Mobilize(skills.own), OtherMobilization = Mobilize(skills.enemy) }
end

-- Called with the id of the victory rules. The scripts get them from Battle.Current instead.
function GlobalFunc:SetBattleVictoryConditionID()
end

-- The player's army

-- Returns the line-up: the id of the corps in each slot, 0 for an empty one; and further line-ups for when that is defeated.
function GlobalFunc.GetEmbattleData()
  local slots = {}
  for slot = 1, Player.SLOTS do
    local corps = Player.CorpsAt(slot)
    slots[slot] = corps and corps.CorpsId or 0
  end
  return { embattlelimitData = slots, emManyBattleData = Battle.Current.reserves }
end

-- Returns the levels of the soul hearts of a corps: always 0, as the local server has none for the player.
function CorpsDataMgr.GetCorpSoulMasterSkillLv()
  return { skillLv1 = 0, skillLv2 = 0, skillLv3 = 0 }
end

local function ownWeaponSkills()
  local skills = {}
  for i, weapon in ipairs(Player.EquippedWeapons()) do
    skills[i] = weapon.SkillId
  end
  return skills
end

-- The player's hero and weapon skills in the current battle, as the host reads them
local command

-- Called before GetSequenceSkillsData: determines the hero and weapon skills of the player's commander.
function GlobalFunc:UpdateSequenceSkillsData()
  local given = Battle.Current.own
  local skills = given and Battle.WeaponSkillsOf(given) or ownWeaponSkills()
  command = { god = given and (given.hero or 0) or Player.Role().CurHero, skillsData = {} }
  for slot = 1, Player.WEAPON_SLOTS do
    command.skillsData[slot] = skills[slot] or 0
  end
end

-- Returns the hero and weapon skills of the player's commander.
function GlobalFunc.GetSequenceSkillsData()
  return command
end

HandleBattleData = HandleBattleData or {}

-- Returns the bonuses of army types against each other. Bonuses of the battle override the general ones.
function HandleBattleData.GetBattleBenefitInfo()
  local benefits = Counters.Benefits()
  for kind, value in pairs(Battle.Current.benefits or {}) do
    benefits[tostring(kind)] = value
  end
  return benefits
end

-- The army of another player

-- Returns the line-up, the weapons and the profile of the player who leads the enemy.
function GlobalFunc.GetPvpEmbattleData()
  local army = Battle.Current.enemy
  local lineUp = { pvpData = {}, pvpWeaponData = {}, pvpTargetRoleData = { Battle.Current.rival } }
  for i, corps in ipairs(Battle.CorpsOf(army)) do
    lineUp.pvpData[i] = { CorpsId = corps.id, BaseId = corps.kind, PlaceID = corps.slot, Lv = corps.level, Star = corps.star }
  end
  for i, skill in ipairs(Battle.WeaponSkillsOf(army)) do
    lineUp.pvpWeaponData[i] = { weaponSkillId = skill, Lv = army.weaponLevel or 1 }
  end
  return lineUp
end

-- Armies with losses from earlier battles

local function woundedInSlot(slot)
  return (Battle.Current.wounds or {})[slot] or {}
end

-- For battles of the kind Boss: returns the enemy's soldiers in a slot with their health.
function GlobalFunc.GetGuildCorpsInfo(slot)
  local all = woundedInSlot(slot)
  return {
    soldierIdStr = column(all, "kind"), serverIdStr = column(all, "id"), remainHpStr = column(all, "hp"), totalHpStr = column(all, "maxHp"),
  }
end

-- For battles of the kind Tower: returns the enemy's soldiers in a slot with their health.
function GlobalFunc.GetMagicBattleHp(slot)
  local all = woundedInSlot(slot)
  return { baseIdStr = column(all, "kind"), idStr = column(all, "id"), hpStr = column(all, "hp"), totalHpStr = column(all, "maxHp") }
end

-- For battles of the kind Tower: returns the enemy's corps and their slots.
function GlobalFunc.GetMagicBattleInfo()
  local all = Battle.CorpsOf(Battle.Current.enemy)
  return { idStr = column(all, "id"), baseIdStr = column(all, "kind"), slotStr = column(all, "slot") }
end

MagicTowerDataMgr = {}

-- For battles of the kind Tower: returns the reports on troops that have fought before, and the floor's passive skills.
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
