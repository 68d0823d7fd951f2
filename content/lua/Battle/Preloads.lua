-- Tells the host which effects a battle needs ready: those of every battle, those of each model of soldier, and those of each skill
-- that a hero, a weapon or a trap casts. All but the first are found in the tables.

local Preloads = {}

-- Of these so many are made before the fight; the pools grow when that is not enough.
local COMMON = {
  FX_Projectile_empty_common = 80, SteelHit = 90, ArrowsHit = 90, FireHit = 90, QuakeHit = 90, HealHit = 90, Arrow = 30,
  Stunned = 15, Bleeding = 20, Burning = 30, Weakened = 40, Strengthened = 110, Shielded = 75, FX_Buff_Kill = 1,
  FX_UI_MoraleUP_01 = 2, FX_UI_MoraleUP_02 = 1, FX_UI_MoraleUP_03 = 1,
  FX_UI_MoraleDOWN_01 = 2, FX_UI_MoraleDOWN_02 = 1, FX_UI_MoraleDOWN_03 = 1,
  Dust = 1, Glimmer = 1,
}

-- How many of an effect one soldier may have in use at once: a buff may be on a dozen of those around him.
local PER_SOLDIER = 12

-- A commander strikes a whole troop and those around it. The effect of the cast itself appears once.
local PER_COMMAND, PER_CAST = 40, 2

-- The keys under which a row names others by number, and the tables in which those stand with the key of their number
local REFERENCES = {
  uid = "units", uide = "units", suide = "units", uidExt = "units", battleSkillInfoBy = "units", strengthenUId = "units",
  aid = "skills", rid = "results",
}
local TABLES = {
  { "units", "uid", "SkillsConfigExt", "SkillsConfig", "SkillsConfigExt_1" },
  { "skills", "sid", "SequenceSkillsConfig" }, { "skills", "psid", "PassiveSkillsConfig" }, { "results", "rid", "PassiveResults" },
}

-- Up to so many soldiers are reckoned to summon one corps between them; a single man may come of each.
local SUMMONERS = 8

local handedIn = {}

local function handIn(key, name, count, path, sharedBy)
  if handedIn[key .. " " .. name] then return end
  handedIn[key .. " " .. name] = true
  local row = GameHost.BattlePreloadData.New()
  row.name, row.path, row.count, row.countFlag = name, path or SkillVisuals.Folder .. name, count, sharedBy or 0
  GameHost.LuaHelper.GetConfigManager():AddBattlePreloadData(key, row)
end

local function index()
  local byNumber = { units = {}, skills = {}, results = {} }
  for _, kind in ipairs(TABLES) do
    for i = 3, #kind do
      for _, row in pairs(_G[kind[i]]) do byNumber[kind[1]][row[kind[2]]] = row end
    end
  end
  return byNumber
end

local handInCorps

-- Hands in under a key all effects that a row, or anything that it holds or names, plays, and the soldiers whom it summons.
local function handInEffects(key, row, count, byNumber, visited)
  if type(row) ~= "table" or visited[row] then return end
  visited[row] = true
  for _, effectKey in ipairs(SkillVisuals.Keys) do
    local name = row[effectKey]
    if EffectRows[name] and not COMMON[name] then handIn(key, name, name:find "Cast$" and PER_CAST or count) end
  end
  if row.baseCorpsID and not visited[row.baseCorpsID] then
    visited[row.baseCorpsID] = true
    handInCorps(key, CorpsRows[row.baseCorpsID], byNumber, visited)
  end
  for field, value in pairs(row) do
    local named = REFERENCES[field] and byNumber[REFERENCES[field]][value]
    handInEffects(key, named or value, count, byNumber, visited)
  end
end

local function handInSkillsOf(soldier, key, count, byNumber, visited)
  for field, number in pairs(soldier) do
    if field:find("^skill%d*$") or field:find("^soulHeart") or field == "ProfessionalSkill" then
      handInEffects(key, byNumber.skills[number], count, byNumber, visited)
    end
  end
end

function handInCorps(key, corps, byNumber, visited)
  for _, soldier in ipairs(SoldierRows) do
    if soldier.id == corps.soldier1 or soldier.id == corps.soldier2 or soldier.id == corps.summonSoldier then
      local count = corps.value1 + corps.value2
      handIn(key, soldier.modeName, count, soldier.path, math.min(SUMMONERS, count))
      handInSkillsOf(soldier, key, 1, byNumber, visited)
    end
  end
end

-- Hands in all that the tables hold and that was not handed in before.
function Preloads.HandIn()
  local byNumber = index()
  for name, count in pairs(COMMON) do handIn("Common", name, count) end
  -- None is made ahead. Things step in the order in which they were made, and whether this pool or the soldiers come first
  -- depends on how fast their bundles load: the same seed would not always give the same battle.
  handIn("Common", "summon", 0, "Model/Monster/summon")
  for _, soldier in ipairs(SoldierRows) do handInSkillsOf(soldier, soldier.modeName, PER_SOLDIER, byNumber, {}) end
  for number, skill in pairs(byNumber.skills) do
    local isOwnSkill = math.floor(number / 10000000) == 6
    handInEffects(isOwnSkill and "Common" or tostring(number), skill, isOwnSkill and 1 or PER_COMMAND, byNumber, {})
  end
  for _, hero in pairs(HeroRows) do
    if hero.light then handIn(tostring(hero.bSkill), hero.light, 1) end
  end
end

-- For soldiers who come out of a gate while the battle runs: "key" is what the host asks for, "corps" their row.
function Preloads.HandInCorps(key, corps)
  handInCorps(key, corps, index(), {})
end

return Preloads
