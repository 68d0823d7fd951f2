-- Returns a text of the screens in the player's language: Text("home.corps"), Text("corps.level", 5). A string that is not a key is
-- returned unchanged.

local ENGLISH = require "Text.screens_en"

local texts

-- Returns the texts of a language, or nil if they are not installed: languages other than English are downloaded as packs.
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

-- The host's languages by language code
Text.LANGUAGES = { en = ResManager.LanguageType.En, zh_cn = ResManager.LanguageType.Zh_cn }

-- Returns whether the texts of a language are installed.
function Text.IsInstalled(mark)
  return read(mark) ~= nil
end

-- Discards the loaded texts: the next call reads those of the current language.
function Text.Reload()
  texts = nil
end

-- Switches to a language. Returns false if its language pack is not installed.
function Text.SetLanguage(mark)
  if not Text.IsInstalled(mark) then
    return false
  end
  ResManager.ResourceLoad.CurLang = Text.LANGUAGES[mark]
  ResManager.LangResDownloader.checkAddLansAbFile()
  LuaUtils.refreshBattleSkillLanInfo()
  Text.Reload()
  return true
end

-- Returns a sentence with names in it, with their articles adapted: "Defeat the Gate Watch", "Go to the Red Altar".
function Text.WithNames(key, ...)
  return (Text(key, ...):gsub("(%l) The ", "%1 the "):gsub("the the ", "the "))
end

-- Returns a text with a number. The singular has a key of its own, which ends in ".one".
function Text.Count(key, count)
  return Text(count == 1 and key .. ".one" or key, count)
end

-- Formats a whole number: 12345 becomes "12,345".
function Text.Number(value)
  local digits = string.format("%d", value)
  return (digits:reverse():gsub("(%d%d%d)", "%1,"):reverse():gsub("^,", ""))
end
