-- The loading screen between two scenes: it fades in over the old scene, and its cover fades out over the new one.

Cover = {}

local NAME = "地图加载界面"

-- Seconds. The next scene is read during the fade-in, and is usable during the fade-out.
local FADE_IN, FADE_OUT = 0.08, 0.25

-- Counts longer frames, which are common while scenes change, as this long. Otherwise one of them could skip a whole fade.
local MAX_FRAME = 0.05

local function levels()
  return GameHost.LuaHelper.GetLevelManager()
end

local function loadingScreen()
  return Engine.Game.Current.Ui:Child(NAME)
end

-- Whether a scene is being loaded, or is about to be
function Cover.IsShown()
  return levels().IsLoading or loadingScreen() ~= nil
end

-- Fades a view to an alpha of 0 or 1. Returns when it is there, or the view is disposed.
local function fade(view, alpha, seconds)
  local direction = alpha == 1 and 1 or -1
  while Exists(view) and view.Alpha ~= alpha do
    WaitFor(Engine.Wait.NextFrame)
    local step = math.min(Engine.Time.RealDelta, MAX_FRAME) / seconds
    view.Alpha = math.max(0, math.min(1, view.Alpha + direction * step))
  end
end

-- Shows the tip and the bar once the bar moves, so short loads show neither.
local function showProgress(screen)
  while Exists(screen) do
    if screen:Child("pb").Value > 0 then return screen:Transition("progress"):Play() end
    WaitFor(Engine.Wait.NextFrame)
  end
end

-- Closes the open screen under the loading screen, then calls covered(). The host replaces the scene after that.
function Cover.Show(covered)
  local isNew, screen, closed = not loadingScreen(), levels():preLoadLoadingUiObj(), Engine.UiComponent.New()
  if isNew then screen.Alpha = 0 end
  Engine.Game.Current.Ui:Add(closed)
  closed:Fill()
  Screens.Hide(closed)
  StartCoroutine(function()
    fade(screen, 1, FADE_IN)
    closed:Dispose()
    if covered then covered() end
    if isNew then showProgress(screen) end
  end)
end

-- Gives the loading screen the title picture, which the screens before it show at the start of the game.
function Cover.ShowTitle()
  local screen = loadingScreen()
  if screen then screen:Controller("look").SelectedPage = "title" end
end

-- Removes the loading screen, if there is one.
function Cover.Leave()
  local screen = loadingScreen()
  if not screen then return end
  local cover = Engine.Game.Current.Ui:Add(screen:Child "cover")
  cover.Order, cover.Touchable = screen.Order, false
  levels():UnDoLoadingHandler()
  StartCoroutine(function()
    fade(cover, 0, FADE_OUT)
    cover:Dispose()
  end)
end
