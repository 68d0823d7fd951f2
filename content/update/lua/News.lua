-- Tells the player what has happened since the game was installed.

local NEWS = {
  zh_cn = "新的篇章开始了：余烬之季！",
  en = "A new chapter begins: the Season of Embers!",
}
local told

return function()
  if not told then
    told = true
    Screens.Notice(NEWS[ResManager.ResourceLoad.GetLanguageMark()] or NEWS.en, "open")
  end
end
