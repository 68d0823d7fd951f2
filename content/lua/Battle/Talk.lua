-- What leaders say in a battle. A battle may have lines of its own, each with one of the keys of WHEN:
--
--   talk = { { by = 202, camp = Battle.Camp.Enemy, health = 50, text = { zh_cn = "…", en = "Is that all?" } } }
--
-- "by" is the kind of corps whose leader speaks, "camp" the enemy's unless it is given. "every" repeats a line that is said "at" a time.

local Talk = {}

-- The host's conditions: so many seconds into the fight; at so many percent of his health; when a side has so many troops left; at
-- his n-th kill; when he has finished off a troop, after so many others.
local WHEN = { at = 0, health = 1, troopsLeft = 2, kills = 3, troopsBeaten = 5 }

-- When anybody casts the skill of this number: for a boss, of whom there is one.
local WITH_SKILL = 4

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

local lines, calls = {}, {}

BattleTalkInfoDataMgr = { GetDataByTalkID = function(id) return lines[id] end }
BaseSoldierTalkDataMgr = { GetDataBySoliderTalkid = function(id) return calls[id] end }

local function firstKindOf(battle)
  if battle.own then return (Battle.CorpsOf(battle.own)[1] or {}).kind end
  for place = 1, Player.PLACES do
    if Player.CorpsAt(place) then return Player.CorpsAt(place).BaseId end
  end
end

-- What is said in a battle that has no lines of its own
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

local function rowOf(line)
  local text = line.text[ResManager.ResourceLoad.GetLanguageMark()] or line.text.en
  local row = { soldierID = CorpsRows[line.by].soldier2, camp = line.camp or Battle.Camp.Enemy, talkeText = text, talkDuration = SECONDS }
  for key, condition in pairs(WHEN) do
    if line[key] then row.condition, row.param = condition, line[key] end
  end
  if line.at then row.showTime, row.loop, row.param = line.at, line.every and 1, line.every end
  if line.skill then
    calls[#calls + 1] = { { skillID = line.skill, des = text } }
    row.condition, row.soliderTalkid = WITH_SKILL, #calls
  end
  return row
end

-- Makes the lines of a battle known under its number.
function Talk.Define(id, battle)
  lines[id] = {}
  for _, line in ipairs(battle.talk or defaultLines(id, battle)) do
    if line.by then table.insert(lines[id], rowOf(line)) end
  end
end

return Talk
