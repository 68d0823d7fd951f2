-- Sound and language, in a window over the screen.

local Settings = {}

local Updates = require "Updates"

local LANGUAGES = { zh_cn = "Zh_cn", en = "En" }

local function useLanguage(view, name)
  local language = ResManager.LanguageType[name]
  Updates.FetchLanguage(language, function(isFetched)
    if not Exists(view) then
      return
    end
    if not isFetched and not Text.IsHere(name:lower()) then
      return Screens.Notice(Text "settings.noLanguage", "refuse")
    end
    ResManager.ResourceLoad.CurLang = language
    ResManager.LangResDownloader.checkAddLansAbFile()
    LuaUtils.refreshBattleSkillLanInfo()
    Text.Reload()
    Screens.Reopen()
    Settings.Open()
  end)
end

local function showSwitch(switch, isOn, set)
  switch.Selected = isOn
  switch.Clicked = function() set(switch.Selected) end
end

function Settings.Open()
  local view = Screens.OpenWindow "Settings"
  view:Child("frame/close").Clicked = Screens.CloseWindow
  showSwitch(view:Child("music"), Sound.IsMusicOn(), Sound.SetMusic)
  showSwitch(view:Child("effects"), Sound.AreEffectsOn(), Sound.SetEffects)
  view:Child("update").Clicked = Updates.FetchAll
  local mark = ResManager.ResourceLoad.GetLanguageMark()
  for name, language in pairs(LANGUAGES) do
    local button = view:Child(name)
    button:Controller("kind").SelectedPage = mark == name and "gold" or "blue"
    button.Clicked = function() useLanguage(view, language) end
  end
end

return Settings
