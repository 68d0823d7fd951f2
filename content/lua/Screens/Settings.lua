-- Sound and language, in a window over the screen.

local Settings = {}

local Updates = require "Updates"

local function useLanguage(view, mark)
  Updates.FetchLanguage(Text.LANGUAGES[mark], function()
    if not Exists(view) then
      return
    end
    if not Text.Use(mark) then
      return Screens.Notice(Text "settings.noLanguage", "refuse")
    end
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
  for name in pairs(Text.LANGUAGES) do
    local button = view:Child(name)
    button:Controller("kind").SelectedPage = mark == name and "gold" or "blue"
    button.Clicked = function() useLanguage(view, name) end
  end
end

return Settings
