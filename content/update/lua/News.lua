-- Tells the player once what has changed since the game was installed

local NEWS = {
  zh_cn = "新的篇章开始了：余烬之季！",
  en = "A new chapter begins: the Season of Embers!",
}
local KEY, SEASON = "season", "embers"

return function()
  if Engine.Preferences.GetText(KEY) ~= SEASON then
    Engine.Preferences.Set(KEY, SEASON)
    Screens.Notice(NEWS[ResManager.ResourceLoad.GetLanguageMark()] or NEWS.en, "open")
  end
end
