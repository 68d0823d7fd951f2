-- Tells the host which effects to create before a battle: those of every battle, those of each soldier model, and those of each skill that
-- a hero, weapon or trap casts. All except the first are collected from the tables.

local Preloads = {}

-- Number of instances created before the fight. The pools grow if these are not enough.
local COMMON = {
  FX_Projectile_empty_common = 80, SteelHit = 90, ArrowsHit = 90, FireHit = 90, QuakeHit = 90, HealHit = 90, Arrow = 30,
  Stunned = 15, Bleeding = 20, Burning = 30, Weakened = 40, Strengthened = 110, Shielded = 75, FX_Buff_Kill = 1,
  FX_UI_MoraleUP_01 = 2, FX_UI_MoraleUP_02 = 1, FX_UI_MoraleUP_03 = 1,
  FX_UI_MoraleDOWN_01 = 2, FX_UI_MoraleDOWN_02 = 1, FX_UI_MoraleDOWN_03 = 1,
  Dust = 1, Glimmer = 1,
}

-- Instances of an effect that one soldier can use at once: a buff may affect a dozen soldiers around it.
local PER_SOLDIER = 12

-- The same for a commander's skill, which hits a whole troop and those around it,
-- and for the effect of the cast itself, which is shown once
local PER_COMMAND, PER_CAST = 40, 2

-- Fields that refer to another row by id, and the index in which that is found
local REFERENCES = {
  uid = "units", uide = "units", suide = "units", uidExt = "units", battleSkillInfoBy = "units", strengthenUId = "units",
  aid = "skills", rid = "results",
}
-- Each index, with the id field of its rows and the tables that it covers
local TABLES = {
  { "units", "uid", "SkillsConfigExt", "SkillsConfig", "SkillsConfigExt_1" },
  { "skills", "sid", "SequenceSkillsConfig" }, { "skills", "psid", "PassiveSkillsConfig" }, { "results", "rid", "PassiveResults" },
}

-- Number of soldiers that are assumed to summon one corps together.
-- For a smaller corps it is the corps's size, since each may summon one soldier.
local SUMMONERS = 8

local registered = {}

-- Registers a number of instances of an effect under a key, once. They are created once for every "sharedBy" requests of the key; 0 means
-- for each request.
local function register(key, name, count, path, sharedBy)
  if registered[key .. " " .. name] then return end
  registered[key .. " " .. name] = true
  local row = GameHost.BattlePreloadData.New()
  row.name, row.path, row.count, row.countFlag = name, path or SkillVisuals.Folder .. name, count, sharedBy or 0
  GameHost.LuaHelper.GetConfigManager():AddBattlePreloadData(key, row)
end

-- Builds the indexes named in REFERENCES, each from ids to rows.
local function buildIndexes()
  local byId = { units = {}, skills = {}, results = {} }
  for _, kind in ipairs(TABLES) do
    for i = 3, #kind do
      for _, row in pairs(_G[kind[i]]) do byId[kind[1]][row[kind[2]]] = row end
    end
  end
  return byId
end

local registerCorps

-- Registers under a key all effects that a row uses, directly or through the rows that it contains
-- or refers to, and the soldiers that it summons.
local function registerEffects(key, row, count, byId, visited)
  if type(row) ~= "table" or visited[row] then return end
  visited[row] = true
  for _, effectKey in ipairs(SkillVisuals.Keys) do
    local name = row[effectKey]
    if EffectRows[name] and not COMMON[name] then register(key, name, name:find "Cast$" and PER_CAST or count) end
  end
  if row.baseCorpsID and not visited[row.baseCorpsID] then
    visited[row.baseCorpsID] = true
    registerCorps(key, CorpsRows[row.baseCorpsID], byId, visited)
  end
  for field, value in pairs(row) do
    local named = REFERENCES[field] and byId[REFERENCES[field]][value]
    registerEffects(key, named or value, count, byId, visited)
  end
end

local function registerSkillsOf(soldier, key, count, byId, visited)
  for field, number in pairs(soldier) do
    if field:find("^skill%d*$") or field:find("^soulHeart") or field == "ProfessionalSkill" then
      registerEffects(key, byId.skills[number], count, byId, visited)
    end
  end
end

function registerCorps(key, corps, byId, visited)
  for _, soldier in ipairs(SoldierRows) do
    if soldier.id == corps.soldier1 or soldier.id == corps.soldier2 or soldier.id == corps.summonSoldier then
      local count = corps.value1 + corps.value2
      register(key, soldier.modeName, count, soldier.path, math.min(SUMMONERS, count))
      registerSkillsOf(soldier, key, 1, byId, visited)
    end
  end
end

-- Registers everything from the tables that is not registered yet.
function Preloads.RegisterAll()
  local byId = buildIndexes()
  for name, count in pairs(COMMON) do register("Common", name, count) end
  -- No instances in advance. Objects are updated in the order of their creation, and whether this pool or the soldiers are created first
  -- depends on how fast their bundles load: the same seed would not always give the same battle.
  register("Common", "summon", 0, "Model/Monster/summon")
  for _, soldier in ipairs(SoldierRows) do registerSkillsOf(soldier, soldier.modeName, PER_SOLDIER, byId, {}) end
  for number, skill in pairs(byId.skills) do
    local isOwnSkill = math.floor(number / 10000000) == 6
    registerEffects(isOwnSkill and "Common" or tostring(number), skill, isOwnSkill and 1 or PER_COMMAND, byId, {})
  end
  for _, hero in pairs(HeroRows) do
    if hero.light then register(tostring(hero.bSkill), hero.light, 1) end
  end
end

-- For soldiers that a building sends during the battle.
-- "key" is the key that the host will request, "corps" the row of the soldiers' corps.
function Preloads.RegisterCorps(key, corps)
  registerCorps(key, corps, buildIndexes(), {})
end

return Preloads
