-- Sound and language, in a window over the screen.

local Settings = {}

local LANGUAGES = { zh_cn = "Zh_cn", en = "En" }

local function useLanguage(name)
  ResManager.ResourceLoad.CurLang = ResManager.LanguageType[name]
  LuaUtils.refreshBattleSkillLanInfo()
  Text.Reload()
  Screens.Reopen()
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
  local mark = ResManager.ResourceLoad.GetLanguageMark()
  for name, language in pairs(LANGUAGES) do
    local button = view:Child(name)
    button:Controller("kind").SelectedPage = mark == name and "gold" or "blue"
    button.Clicked = function() useLanguage(language) end
  end
end

return Settings
