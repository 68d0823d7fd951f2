-- What the screens say, in the player's language: Text("home.corps"), Text("corps.level", 5). What is no key is a finished text already.

local ENGLISH = require "Text.screens_en"

local texts

-- All but the English texts come as a language pack, which may be missing or behind.
local function read(mark)
  local module = "Text.screens_" .. mark
  package.loaded[module] = nil
  return type(package.loaders[2](module)) == "function" and require(module) or nil
end

Text = setmetatable({}, {
  __call = function(_, key, ...)
    texts = texts or read(ResManager.ResourceLoad.GetLanguageMark()) or ENGLISH
    local text = texts[key] or ENGLISH[key]
    return text and text:format(...) or key
  end,
})

-- The host's languages by their marks
Text.LANGUAGES = { en = ResManager.LanguageType.En, zh_cn = ResManager.LanguageType.Zh_cn }

function Text.IsHere(mark)
  return read(mark) ~= nil
end

-- Takes the texts of another language from now on.
function Text.Reload()
  texts = nil
end

-- Makes a language the player's. False when its pack is not here.
function Text.Use(mark)
  if not Text.IsHere(mark) then
    return false
  end
  ResManager.ResourceLoad.CurLang = Text.LANGUAGES[mark]
  ResManager.LangResDownloader.checkAddLansAbFile()
  LuaUtils.refreshBattleSkillLanInfo()
  Text.Reload()
  return true
end

-- So many of something. English has another word for one alone, under the key with ".one".
function Text.Count(key, count)
  return Text(count == 1 and key .. ".one" or key, count)
end

-- 12345 as "12,345"
function Text.Number(value)
  local digits = string.format("%d", value)
  return (digits:reverse():gsub("(%d%d%d)", "%1,"):reverse():gsub("^,", ""))
end
