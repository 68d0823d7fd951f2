-- Called when the city's screen opens: shows the news of this update once.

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
