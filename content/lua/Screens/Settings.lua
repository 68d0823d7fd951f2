-- The settings window: sound, language and updates.

local Settings = {}

local Updates = require "Updates"

-- The language that was chosen last; an earlier choice may still be loading.
local wanted

-- Loads a language and reopens the screen in it. Waits until no touch is active: a click in progress would be lost with the window.
local function useLanguage(view, mark)
  wanted = mark
  Updates.FetchLanguage(Text.LANGUAGES[mark], function()
    StartCoroutine(function()
      while Engine.Input.Touches.Count > 0 do WaitFor(Engine.Wait.NextFrame) end
      if not Exists(view) or wanted ~= mark then
        return
      end
      if not Text.SetLanguage(mark) then
        return Screens.Notice(Text "settings.noLanguage", "refuse")
      end
      Screens.Reopen()
      Settings.Open()
    end)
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
