-- Functions by which the host and the screens read the game's tables

local function translate(text)
  return text and (text[ResManager.ResourceLoad.GetLanguageMark()] or text.en)
end

-- Returns the row with its texts in the current language; nil if there is no row.
local function withText(row)
  return row and setmetatable({ name = translate(row.name), des = translate(row.des) }, { __index = row })
end

-- The sorted ids of the rows that the player can own
local function idsOf(rows)
  local ids = {}
  for id, row in pairs(rows) do
    if not row.isEnemyOnly then ids[#ids + 1] = id end
  end
  table.sort(ids)
  return ids
end

-- Skills

SkillMovieDataMgr = {}

-- From this value on, numbers in skill texts are shown without decimals.
local LARGE = 30

-- Returns the text of a number that grows with the skill's level, computed as the host does in battle.
local function atLevel(number, id, level)
  local rules = GameHost.BattleAlgorithm
  local levels = IsCombo(id) and level - 1
    or CommandRows[id] and rules.GetSkillLvCoefficientExt2(level) or rules.GetSkillLvCoefficient(level)
  local value = number.first + number.step * levels
  local parts = (number.isWhole or value >= LARGE) and 1 or 10
  return tostring(math.floor(value * parts + 0.001) / parts)
end

-- Returns the name and description of a skill at a level. With a "nextLevel", numbers that grow are shown as "180 → 186".
function SkillMovieDataMgr.TextsAt(id, level, nextLevel)
  local texts = SkillTexts[id] or { numbers = {} }
  local des = translate(texts.des)
  return {
    name = translate(texts.name), showsLevel = texts.showsLevel,
    des = des and des:gsub("{(%d)}", function(i)
      local number = texts.numbers[tonumber(i)]
      return atLevel(number, id, level) .. (nextLevel and " → " .. atLevel(number, id, nextLevel) or "")
    end),
  }
end

function SkillMovieDataMgr.FunGetNameBySkillId(id)
  return SkillMovieDataMgr.TextsAt(id, 1)
end

-- Soldiers

BaseSoldierDataMgr = {}

local soldiers, passives = {}, {}
for _, row in ipairs(SoldierRows) do soldiers[row.id] = row end
for _, row in ipairs(PassiveSkillsConfig) do passives[row.psid] = true end

-- Returns a record, as the host reads its field "lenght".
function BaseSoldierDataMgr.FungetLength()
  return { lenght = #SoldierRows }
end

function BaseSoldierDataMgr.FunGetByIndex(i)
  return SoldierRows[i]
end

function BaseSoldierDataMgr.FunGetById(id)
  return soldiers[id]
end

-- Returns the skills of a soldier: each with its "id" and its "slot", which is 0 for the common attack.
function BaseSoldierDataMgr.GetSkills(id)
  local soldier = soldiers[id]
  local skills = { { id = soldier.skill, slot = 0 } }
  for slot = 1, 8 do
    local skill = soldier["skill" .. slot]
    if skill then
      skills[#skills + 1] = { id = skill, slot = slot, isPassive = passives[skill] }
    end
  end
  return skills
end

-- Corps

BaseCorpsDataMgr = { Ids = idsOf(CorpsRows) }

function BaseCorpsDataMgr.FunGetById(id)
  return withText(rawget(CorpsRows, id))
end

-- Whether the soldier id is that of the corps' companion, which does not count as one of its soldiers.
function BaseCorpsDataMgr.IsCompanion(corps, soldier)
  return soldier == CorpsRows[corps].summonSoldier
end

-- The values of a trained corps

CorpsDataMgr = {}

-- Growth of a soldier's values per level and per star, as a fraction of those at level 1
local LEVEL_GROWTH, STAR_GROWTH = 0.06, 0.12

-- Returns the factor by which a corps' values have grown at a level and star rank.
function CorpsDataMgr.GetGrowth(level, star)
  return 1 + (level - 1) * LEVEL_GROWTH + star * STAR_GROWTH
end

-- Returns the combat values of a soldier (by his id) at a level and star rank.
function CorpsDataMgr.GetCombatValues(soldierId, level, star)
  local soldier, growth = soldiers[soldierId], CorpsDataMgr.GetGrowth(level, star)
  return {
    hp = math.floor(soldier.hp * growth), atk = math.floor(soldier.atk * growth),
    def = math.floor(soldier.def * growth), mDef = math.floor(soldier.mDef * growth),
    crit = 0.05, hit = 1, critDamage = 0.5, recoveryRate = 0,
  }
end

-- Returns a soldier's combat values. Called by the host for every soldier of a battle; camp 2 is the enemy's.
function CorpsDataMgr.GetSoldierData(corpsId, soldierId, star, camp)
  local manager = GameHost.LuaHelper.GetCorpsDataManager()
  local corps, soldier
  if camp == 2 then
    corps, soldier = manager:getEnemyCorpsDataById(corpsId), manager:getEnemySoldierDataById(soldierId)
  else
    corps, soldier = manager:getCorpsDataById(corpsId), manager:getSoldierDataById(soldierId)
  end
  return CorpsDataMgr.GetCombatValues(soldier.BaseId, corps.Lv, star)
end

function CorpsDataMgr.GetSkillDes(id, level)
  return SkillMovieDataMgr.TextsAt(id, level)
end

-- Heroes. Each has one skill, whose id is the hero's own.

BaseHeroDataMgr = { Ids = idsOf(HeroRows) }

function BaseHeroDataMgr.FunGetById(id)
  local hero = withText(HeroRows[id])
  if hero then
    hero.skill, hero.model, hero.robotmodel = id, "Model/Leader/" .. hero.figure, "Model/Wanderer/" .. hero.figure
  end
  return hero
end

-- Passes to the host how fast a hero gains energy for his skill: per second, per percent of health that his army or the enemy's loses, and
-- per defeated troop.
function BaseHeroDataMgr.RegisterEnergyRules()
  local energy = GameHost.GodSkillsChargedData.New()
  energy.mEnergyMax, energy.mEnergyGrow, energy.mMaxChargedCount = 100, 20, 5
  energy.mTimeCharged, energy.mSelfLoseHpCharged, energy.mEnemyLoseHpCharged = 2, 1, 1
  energy.mSelfTroopDeadCharged, energy.mEnemyTroopDeadCharged = 10, 10
  GameHost.LuaHelper.GetConfigManager():AddGodSkillsChargeData(energy)
end

BaseHeroSkillDataMgr = {}

function BaseHeroSkillDataMgr.FunGetById(id)
  local hero = HeroRows[id]
  return hero and { id = id, type = 1, benefit = 0, cdt = 0, affectBattle = hero.bSkill }
end

-- Weapons

BaseWeaponDataMgr = { Ids = idsOf(WeaponRows) }

function BaseWeaponDataMgr.FunGetById(id)
  return withText(WeaponRows[id])
end

-- Returns a weapon as the host's record, or nil.
function BaseWeaponDataMgr.GetBaseWeaponForCS(id)
  local weapon = BaseWeaponDataMgr.FunGetById(id)
  if not weapon then
    return nil
  end
  local record = GameHost.BaseWeaponInfo.New()
  record.nId, record.sName, record.sDes, record.nSkill = id, weapon.name, weapon.des, weapon.skill
  return record
end

-- Maximum time in seconds between the casts of two weapons for their combo: as long as a beginner takes from one cast to the next
BaseWeaponDataMgr.COMBO_SECONDS = 4

-- Passes the combos to the host.
function BaseWeaponDataMgr.RegisterCombos()
  for _, combo in ipairs(WeaponCombos) do
    local record = GameHost.BaseWeaponComboInfo.New()
    record.id, record.comboskill, record.times = combo.id, combo.comboskill, BaseWeaponDataMgr.COMBO_SECONDS
    record.weapon1, record.skill1 = combo.weapon1, WeaponRows[combo.weapon1].skill
    record.weapon2, record.skill2 = combo.weapon2, WeaponRows[combo.weapon2].skill
    GameHost.LuaHelper.GetConfigManager():AddBaseWeaponComboInfo(record)
  end
end

-- The database, which is built from "content/db/game.sql"

local reader

local function database()
  reader = reader or GameHost.SQLiteStaticReader.Create("db/game.db")
  return reader
end

-- Returns the columns of a row as texts, or nothing if there is no such row. Rows count from 1.
local function columnsOf(name, row)
  local rows, columns = database(), {}
  if rows:ReadAtIndex(name, row - 1) then
    rows:GetRow() -- skips the row number in the first column
    for i = 1, rows:ColumnCount() - 1 do columns[i] = rows:NextTextColumn() end
  end
  return unpack(columns)
end

BaseLoadingTipsDataMgr = {}

function BaseLoadingTipsDataMgr.getLength()
  database():OpenTable("tips")
  return database():GetTableRowCount()
end

function BaseLoadingTipsDataMgr.FunGetById(id)
  local lvMin, lvMax, weight, time, en, zh_cn = columnsOf("tips", id)
  return lvMin and { lvMin = lvMin, lvMax = lvMax, weight = weight, time = time, des = translate { en = en, zh_cn = zh_cn } }
end

-- Experience needed for the next level, 0 after the last.
-- Kind 1 is the player, whose levels are set by the server's rules; kind 2 is a corps.

BaseLevelExpDataMgr = {}

function BaseLevelExpDataMgr.FunGetNeedExp(kind, level)
  if kind == 1 then
    return level <= Player.Rules.player.highest and level * Player.Rules.player.expPerLevel or 0
  end
  return tonumber((columnsOf("levels", level))) or 0
end
