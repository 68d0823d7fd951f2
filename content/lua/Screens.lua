-- The screens of the game: which one is open, and what they have in common. A screen is a module "Screens.NAME" with the
-- functions Open(view) and, if it needs that, Update(view), which is called after news from the server too. Its view is the
-- component of the same name in the package "Home".

Screens = {}

local PACKAGES = { "Common", "加载界面", "Home" }

local shown, module, window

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
  header:Child("back").Clicked = function() Screens.Show "Home" end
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

-- A component of the package "Home"
function Screens.Make(name)
  local view = Engine.UiPackage.Create("Home", name)
  view.Name = name
  return view
end

-- Opens a screen in place of the one before, and of the window over that.
function Screens.Show(name)
  if shown then
    shown:Dispose()
  end
  Screens.CloseWindow()
  module = require("Screens." .. name)
  shown = Screens.Make(name)
  root():Add(shown)
  shown:Fill()
  module.Open(shown)
  update()
end

-- Opens a component of the package "Home" in a window over the screen.
function Screens.OpenWindow(name)
  window = Engine.UiWindow.New()
  window.Content = Screens.Make(name)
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
  StartCoroutine(function()
    WaitFor(Engine.Wait.RealSeconds(2.2))
    notice:Dispose()
  end)
end

-- News from the server may concern whatever is shown; a lost connection leads back to the start.
Server.Listen(function(id)
  if Server.IsLost(id) then
    Screens.Show "Connecting"
  else
    update()
  end
end)
