-- The loading screen between two scenes. It fades in over the old scene; its background fades out over the new one.

LoadingScreen = {}

local NAME = "地图加载界面"

-- Seconds. The next scene already loads during the fade-in, and accepts input during the fade-out.
local FADE_IN, FADE_OUT = 0.08, 0.25

-- Maximum seconds that a frame counts for a fade. Long frames are common during scene changes, and a single one could skip a whole fade.
local MAX_FRAME = 0.05

local function levelManager()
  return GameHost.LuaHelper.GetLevelManager()
end

local function loadingScreen()
  return Engine.Game.Current.Ui:Child(NAME)
end

-- Whether a scene is being loaded, or is about to be
function LoadingScreen.IsShown()
  return levelManager().IsLoading or loadingScreen() ~= nil
end

-- Fades a view to an alpha of 0 or 1. Call in a coroutine: returns when the fade is complete or the view was disposed.
local function fade(view, alpha, seconds)
  local direction = alpha == 1 and 1 or -1
  while Exists(view) and view.Alpha ~= alpha do
    WaitFor(Engine.Wait.NextFrame)
    local step = math.min(Engine.Time.RealDelta, MAX_FRAME) / seconds
    view.Alpha = math.max(0, math.min(1, view.Alpha + direction * step))
  end
end

-- Shows the tip and the progress bar as soon as there is progress, so that short loads show neither. Call in a coroutine.
local function showProgress(screen)
  while Exists(screen) do
    if screen:Child("pb").Value > 0 then return screen:Transition("progress"):Play() end
    WaitFor(Engine.Wait.NextFrame)
  end
end

-- Closes the open screen, whose image stays visible until the loading screen has faded in over it; then calls covered() if it is given.
-- The host replaces the scene only after the fade-in.
function LoadingScreen.Show(covered)
  local isNew, screen, closed = not loadingScreen(), levelManager():preLoadLoadingUiObj(), Engine.UiComponent.New()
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

-- Shows the title image on the loading screen, as the screens before it do at the start of the game.
function LoadingScreen.ShowTitle()
  local screen = loadingScreen()
  if screen then screen:Controller("look").SelectedPage = "title" end
end

-- Fades the loading screen out, if there is one.
function LoadingScreen.Leave()
  local screen = loadingScreen()
  if not screen then return end
  local cover = Engine.Game.Current.Ui:Add(screen:Child "cover")
  cover.Order, cover.Touchable = screen.Order, false
  levelManager():UnDoLoadingHandler()
  StartCoroutine(function()
    fade(cover, 0, FADE_OUT)
    cover:Dispose()
  end)
end
