-- What the host and the screens ask the tables for.

local function translate(text)
  return text and (text[ResManager.ResourceLoad.GetLanguageMark()] or text.en)
end

-- A row as the player reads it; nil for none.
local function withText(row)
  return row and setmetatable({ name = translate(row.name), des = translate(row.des) }, { __index = row })
end

-- Of those that the player can have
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

-- From here on a text tells no decimals.
local LARGE = 30

-- A number that rises, as the host raises it for a combo, for the skill of a weapon or for that of a soldier
local function atLevel(number, id, level)
  local rules = GameHost.BattleAlgorithm
  local levels = IsCombo(id) and level - 1
    or CommandRows[id] and rules.GetSkillLvCoefficientExt2(level) or rules.GetSkillLvCoefficient(level)
  local value = number.first + number.step * levels
  local parts = (number.isWhole or value >= LARGE) and 1 or 10
  return tostring(math.floor(value * parts + 0.001) / parts)
end

-- The texts of a skill at a level; with a "nextLevel" they tell what rises as "180 → 186".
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

-- The host asks for "lenght".
function BaseSoldierDataMgr.FungetLength()
  return { lenght = #SoldierRows }
end

function BaseSoldierDataMgr.FunGetByIndex(i)
  return SoldierRows[i]
end

function BaseSoldierDataMgr.FunGetById(id)
  return soldiers[id]
end

-- The skills of a soldier: number and place of each, the common attack at place 0
function BaseSoldierDataMgr.GetSkills(id)
  local soldier = soldiers[id]
  local skills = { { id = soldier.skill, place = 0 } }
  for slot = 1, 8 do
    local skill = soldier["skill" .. slot]
    if skill then
      skills[#skills + 1] = { id = skill, place = slot, isPassive = passives[skill] }
    end
  end
  return skills
end

-- Corps

BaseCorpsDataMgr = { Ids = idsOf(CorpsRows) }

function BaseCorpsDataMgr.FunGetById(id)
  return withText(rawget(CorpsRows, id))
end

-- Whether a kind of soldier is the companion whom the soldiers of a corps can become. He does not count as one of them.
function BaseCorpsDataMgr.IsCompanion(corps, soldier)
  return soldier == CorpsRows[corps].summonSoldier
end

-- What a corps has become

CorpsDataMgr = {}

-- Each level and each star adds to what a soldier was at the beginning.
local LEVEL_GROWTH, STAR_GROWTH = 0.06, 0.12

function CorpsDataMgr.GetGrowth(level, star)
  return 1 + (level - 1) * LEVEL_GROWTH + star * STAR_GROWTH
end

-- The fighting numbers of a kind of soldier at a level
function CorpsDataMgr.GetNumbers(kind, level, star)
  local soldier, growth = soldiers[kind], CorpsDataMgr.GetGrowth(level, star)
  return {
    hp = math.floor(soldier.hp * growth), atk = math.floor(soldier.atk * growth),
    def = math.floor(soldier.def * growth), mDef = math.floor(soldier.mDef * growth),
    crit = 0.05, hit = 1, critDamage = 0.5, recoveryRate = 0,
  }
end

-- Asked by the host for every soldier of a battle. Camp 2 is the opponent.
function CorpsDataMgr.GetSoldierData(corpsId, soldierId, star, camp)
  local manager = GameHost.LuaHelper.GetCorpsDataManager()
  local corps, soldier
  if camp == 2 then
    corps, soldier = manager:getEnemyCorpsDataById(corpsId), manager:getEnemySoldierDataById(soldierId)
  else
    corps, soldier = manager:getCorpsDataById(corpsId), manager:getSoldierDataById(soldierId)
  end
  return CorpsDataMgr.GetNumbers(soldier.BaseId, corps.Lv, star)
end

function CorpsDataMgr.GetSkillDes(id, level)
  return SkillMovieDataMgr.TextsAt(id, level)
end

-- Heroes. Each has one skill, which has his own number.

BaseHeroDataMgr = { Ids = idsOf(HeroRows) }

function BaseHeroDataMgr.FunGetById(id)
  local hero = withText(HeroRows[id])
  if hero then
    hero.skill, hero.model, hero.robotmodel = id, "Model/Leader/" .. hero.figure, "Model/Wanderer/" .. hero.figure
  end
  return hero
end

-- Tells the host how a hero gathers the energy for his skill: with time, with every percent of health that is lost, and with every
-- troop that falls.
function BaseHeroDataMgr.HandInEnergy()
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

function BaseWeaponDataMgr.GetBaseWeaponForCS(id)
  local weapon = BaseWeaponDataMgr.FunGetById(id)
  if not weapon then
    return nil
  end
  local record = GameHost.BaseWeaponInfo.New()
  record.nId, record.sName, record.sDes, record.nSkill = id, weapon.name, weapon.des, weapon.skill
  return record
end

-- Weapons that belong together must be cast within so many seconds: as many as a slow hand takes from one cast to the next.
BaseWeaponDataMgr.COMBO_SECONDS = 4

function BaseWeaponDataMgr.HandInCombos()
  for _, combo in ipairs(WeaponCombos) do
    local record = GameHost.BaseWeaponComboInfo.New()
    record.id, record.comboskill, record.times = combo.id, combo.comboskill, BaseWeaponDataMgr.COMBO_SECONDS
    record.weapon1, record.skill1 = combo.weapon1, WeaponRows[combo.weapon1].skill
    record.weapon2, record.skill2 = combo.weapon2, WeaponRows[combo.weapon2].skill
    GameHost.LuaHelper.GetConfigManager():AddBaseWeaponComboInfo(record)
  end
end

-- What stands in the database, which is made of "content/db/game.sql"

local reader

local function database()
  reader = reader or GameHost.SQLiteStaticReader.Create("db/game.db")
  return reader
end

-- The columns of a row, all as texts; nothing if there is no such row. Rows count from 1.
local function columnsOf(name, row)
  local rows, columns = database(), {}
  if rows:ReadAtIndex(name, row - 1) then
    rows:GetRow() -- the row's number, which comes first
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

-- Experience: kind 1 is the player, whose levels the server has told; 2 is a corps. For a level beyond the last it is 0.

BaseLevelExpDataMgr = {}

function BaseLevelExpDataMgr.FunGetNeedExp(kind, level)
  if kind == 1 then
    return level <= Player.Rules.player.highest and level * Player.Rules.player.expPerLevel or 0
  end
  return tonumber((columnsOf("levels", level))) or 0
end
