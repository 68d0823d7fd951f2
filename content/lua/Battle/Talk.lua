-- Speech bubbles of corps leaders in a battle. A battle can define its own lines, each with one of the keys of CONDITIONS:
--
--   talk = { { by = 202, camp = Battle.Camp.Enemy, health = 50, text = { zh_cn = "…", en = "Is that all?" } } }
--
-- "by" is the kind of corps whose leader speaks; "camp" is the enemy's by default. "every" repeats a line that has a time "at", in seconds.

local Talk = {}

-- Condition of a line, as numbered by the host: seconds since the start of the fight; percentage of the leader's health; number of troops
-- that its side has left; number of its kills; it has defeated a troop, after this number of others
local CONDITIONS = { at = 0, health = 1, troopsLeft = 2, kills = 3, troopsBeaten = 5 }

-- Condition: any soldier casts the skill with this id. Use it for bosses, because the skills of other kinds have many casters.
local WITH_SKILL = 4

-- How long a line is shown
local SECONDS = 2.8

local ATTACK = {
  { zh_cn = "跟我来！", en = "With me!" }, { zh_cn = "稳住阵线！", en = "Hold the line!" }, { zh_cn = "为了家园！", en = "For our homes!" },
}
local THREAT = {
  { zh_cn = "一个也别放过！", en = "Let none get away!" }, { zh_cn = "就这么点人？", en = "Is that all of you?" },
  { zh_cn = "碾碎他们！", en = "Crush them!" },
}
local HURT = { zh_cn = "快来帮我！", en = "To me! Help me!" }
local ALONE = { zh_cn = "绝不后退！", en = "We do not run!" }
local TRIUMPH = { zh_cn = "下一个！", en = "Who is next?" }

local lines, skillLines = {}, {}

BattleTalkInfoDataMgr = { GetDataByTalkID = function(id) return lines[id] end }
BaseSoldierTalkDataMgr = { GetDataBySoliderTalkid = function(id) return skillLines[id] end }

-- The kind of the first corps in the player's army
local function firstKindOf(battle)
  if battle.own then return (Battle.CorpsOf(battle.own)[1] or {}).kind end
  for slot = 1, Player.SLOTS do
    if Player.CorpsAt(slot) then return Player.CorpsAt(slot).BaseId end
  end
end

-- Returns the lines of a battle that defines none.
local function defaultLines(id, battle)
  local own, enemies = firstKindOf(battle), Battle.CorpsOf(battle.enemy)
  local first, last = (enemies[1] or {}).kind, (enemies[#enemies] or {}).kind
  return {
    { by = own, camp = Battle.Camp.Own, at = 0.5, text = ATTACK[id % #ATTACK + 1] },
    { by = own, camp = Battle.Camp.Own, troopsBeaten = 0, text = TRIUMPH },
    { by = first, at = 0.5 + SECONDS, text = THREAT[id % #THREAT + 1] },
    { by = first, health = 35, text = HURT },
    { by = last, troopsLeft = 1, text = ALONE },
  }
end

-- Converts a line to the host's row.
local function rowOf(line)
  local text = line.text[ResManager.ResourceLoad.GetLanguageMark()] or line.text.en
  local row = { soldierID = CorpsRows[line.by].soldier2, camp = line.camp or Battle.Camp.Enemy, talkeText = text, talkDuration = SECONDS }
  for key, condition in pairs(CONDITIONS) do
    if line[key] then row.condition, row.param = condition, line[key] end
  end
  if line.at then row.showTime, row.loop, row.param = line.at, line.every and 1, line.every end
  if line.skill then
    skillLines[#skillLines + 1] = { { skillID = line.skill, des = text } }
    row.condition, row.soliderTalkid = WITH_SKILL, #skillLines
  end
  return row
end

-- Registers the lines of a battle under its id.
function Talk.Define(id, battle)
  lines[id] = {}
  for _, line in ipairs(battle.talk or defaultLines(id, battle)) do
    if line.by then table.insert(lines[id], rowOf(line)) end
  end
end

return Talk
