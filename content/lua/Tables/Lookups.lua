-- What the host asks the tables for.

local function inLanguage(text)
  return text and (text[ResManager.ResourceLoad.GetLanguageMark()] or text.en)
end

SkillMovieDataMgr = {}

function SkillMovieDataMgr.FunGetNameBySkillId(id)
  local texts = SkillTexts[id] or {}
  return { name = inLanguage(texts.name), des = inLanguage(texts.des) }
end

BaseSoldierDataMgr = {}

-- The host asks for "lenght".
function BaseSoldierDataMgr.FungetLength()
  return { lenght = #SoldierRows }
end

function BaseSoldierDataMgr.FunGetByIndex(i)
  return SoldierRows[i]
end

BaseCorpsDataMgr = {}

-- The corps as the player reads it; nil for an unknown one.
function BaseCorpsDataMgr.FunGetById(id)
  local corps = CorpsRows[id]
  return corps and setmetatable({ name = inLanguage(corps.name), des = inLanguage(corps.des) }, { __index = corps })
end
