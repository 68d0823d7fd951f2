-- The loading screen between two scenes fades in over the old one, and its cover fades out over the new one.

Cover = {}

local NAME = "地图加载界面"

-- Seconds. The next scene is read meanwhile, and the player can use the new one at once.
local FADE_IN, FADE_OUT = 0.12, 0.25

-- The first frames of a scene are long, and would be all that there is of a fade.
local LONGEST_FRAME = 0.05

local function levels()
  return GameHost.LuaHelper.GetLevelManager()
end

local function loadingScreen()
  return Engine.Game.Current.Ui:Child(NAME)
end

-- Whether the player is between two scenes
function Cover.IsShown()
  return levels().IsLoading or loadingScreen() ~= nil
end

-- Changes its alpha by 1 in so many seconds, below 0 to let it vanish; waits until that is done, or it is gone.
local function fade(view, seconds)
  local goal = seconds > 0 and 1 or 0
  while Exists(view) and view.Alpha ~= goal do
    WaitFor(Engine.Wait.NextFrame)
    view.Alpha = math.max(0, math.min(1, view.Alpha + math.min(Engine.Time.RealDelta, LONGEST_FRAME) / seconds))
  end
end

-- The tip and the bar come when the bar moves. Short loads do without.
local function showProgress(cover)
  while Exists(cover) do
    if cover:Child("pb").Value > 0 then return cover:Transition("progress"):Play() end
    WaitFor(Engine.Wait.NextFrame)
  end
end

-- Covers the open screen, which is then taken away, and calls covered(). The scene that is loaded next comes after that.
function Cover.Show(covered)
  local isNew, cover, picture = not loadingScreen(), levels():preLoadLoadingUiObj(), Engine.UiComponent.New()
  if isNew then cover.Alpha = 0 end
  Engine.Game.Current.Ui:Add(picture)
  picture:Fill()
  Screens.Hide(picture)
  StartCoroutine(function()
    fade(cover, FADE_IN)
    picture:Dispose()
    if covered then covered() end
    if isNew then showProgress(cover) end
  end)
end

-- Lets the loading screen look like the screens at the start of the game, which it follows.
function Cover.ShowTitle()
  loadingScreen():Controller("look").SelectedPage = "title"
end

-- Takes the loading screen away, if there is one.
function Cover.Leave()
  local screen = loadingScreen()
  if not screen then return end
  local cover = Engine.Game.Current.Ui:Add(screen:Child "cover")
  cover.Order, cover.Touchable = screen.Order, false
  levels():UnDoLoadingHandler()
  StartCoroutine(function()
    fade(cover, -FADE_OUT)
    cover:Dispose()
  end)
end
