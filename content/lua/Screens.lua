-- The screens of the game: which one is open, and what they have in common. A screen is a module "Screens.NAME" with the
-- function Open(view). Its view is the component of the same name in the package "Home", or in the one that the module names as
-- its Package. It may also have:
--   Update(view)  after it has opened, and after news from the server
--   Frame(view)   in every frame
--   Back(view)    for Escape; without it, a screen that has a header leads home
--   Close()       before it is taken away
--   Lost()        when the connection is lost, in place of connecting again

Screens = {}

local PACKAGES = { "Common", "加载界面", "Home", "City", "Battle", "Bars", "World" }

local shown, module, window, leaveWindow

-- Those that are seen at once stand one over the other, and all above the middle, where things happen.
local notices = {}

local function root()
  return Engine.Game.Current.Ui
end

local function showHeader(view)
  local header = view:Child("header")
  if not header then
    return
  end
  local role = Player.Role()
  header:Child("title").Text = Text("title." .. view.Name)
  header:Child("coin").Text = Text.Number(role.Coin)
  header:Child("gold").Text = Text.Number(role.Gold)
  header:Child("back").Clicked = function() Screens.GoBack() end
end

local function update()
  if shown then
    showHeader(shown)
    if module.Update then
      module.Update(shown)
    end
  end
end

function Screens.LoadPackages()
  root().FindText = function(name) return Text(name) end
  root().ButtonClicked = function() Sound.Play "click" end
  for _, package in ipairs(PACKAGES) do
    ExUIPackage.LoadPackage(package)
  end
end

-- A component of a package, "Home" if none is named
function Screens.Make(name, package)
  local view = Engine.UiPackage.Create(package or "Home", name)
  view.Name = name
  return view
end

-- Takes the screen away, and the window over it.
function Screens.Hide()
  if module and module.Close then
    module.Close()
  end
  if shown then
    shown:Dispose()
  end
  shown, module = nil, nil
  Screens.CloseWindow()
end

-- Opens a screen in place of the one before.
function Screens.Show(name)
  Screens.Hide()
  module = require("Screens." .. name)
  shown = Screens.Make(name, module.Package)
  root():Add(shown)
  shown:Fill()
  module.Open(shown)
  update()
end

-- Opens a component of the screen's package in a window over it. Escape calls "back", or else closes it.
function Screens.OpenWindow(name, back)
  Screens.CloseWindow()
  window, leaveWindow = Engine.UiWindow.New(), back or Screens.CloseWindow
  window.Content = Screens.Make(name, module.Package)
  window.IsModal = true
  window:Centre()
  window:Show()
  return window.Content
end

function Screens.CloseWindow()
  if window then
    window:Close()
    window = nil
  end
end

-- Opens a screen anew, after the language has changed.
function Screens.Reopen()
  Screens.Show(shown.Name)
end

-- Says something in passing, with a sound of "Audio/Interface".
function Screens.Notice(text, sound)
  Sound.Play(sound)
  local notice = Screens.Make("Notice")
  notice.Text = text
  notice.Order = 50
  root():Add(notice)
  notice:Centre()
  local row = 0
  while Exists(notices[row]) do row = row + 1 end
  notices[row], notice.Y = notice, notice.Y - (row + 2) * (notice.Height + 8)
  StartCoroutine(function()
    WaitFor(Engine.Wait.RealSeconds(2.2))
    notice:Dispose()
  end)
end

-- What Escape does, and the arrow in a header
function Screens.GoBack()
  if window then
    leaveWindow()
  elseif module.Back then
    module.Back(shown)
  elseif shown:Child("header") then
    Screens.Show "Home"
  end
end

UpdateBeat:Add(function()
  if shown and Engine.Input.WasReleased(Engine.Key.Escape) then
    Screens.GoBack()
  end
  if shown and module.Frame then
    module.Frame(shown)
  end
end)

-- News from the server may concern whatever is shown; a lost connection leads back to the start.
Server.Listen(function(id)
  if not Server.IsLost(id) then
    update()
  elseif module and module.Lost then
    module.Lost()
  else
    Screens.Show "Connecting"
  end
end)
