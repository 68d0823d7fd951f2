-- Sound and language, in a window over the screen.

local Settings = {}

local LANGUAGES = { zh_cn = "Zh_cn", en = "En" }
local SWITCHES = { music = "QEV_BackSound", effects = "QEV_SoundEffect" }

local function useLanguage(name)
  ResManager.ResourceLoad.CurLang = ResManager.LanguageType[name]
  Text.Reload()
  Screens.Reopen()
end

function Settings.Open()
  local view = Screens.Make("Settings")
  local window = Engine.UiWindow.New()
  window.Content = view
  window.IsModal = true
  view:Child("frame/close").Clicked = function() window:Close() end
  for name, key in pairs(SWITCHES) do
    local switch = view:Child(name)
    switch.Selected = Engine.Preferences.GetInt(key, 1) == 1
    switch.Clicked = function()
      Engine.Preferences.Set(key, switch.Selected and 1 or 0)
    end
  end
  local mark = ResManager.ResourceLoad.GetLanguageMark()
  for name, language in pairs(LANGUAGES) do
    local button = view:Child(name)
    button:Controller("kind").SelectedPage = mark == name and "gold" or "blue"
    button.Clicked = function()
      window:Close()
      useLanguage(language)
    end
  end
  window:Centre()
  window:Show()
end

return Settings
