-- The screens of the game: which one is open, and what they have in common. A screen is a module "Screens.NAME" with the
-- function Open(view). Its view is the component of the same name in the package "Home", or in the one that the module names as
-- its Package. It may also have:
--   Update(view)  after it has opened, and after news from the server
--   Frame(view)   in every frame
--   Back(view)    for Escape; without it, a screen that has a header leads home
--   Close()       before it is taken away
--   Lost()        when the connection is lost, in place of leaving the battle or connecting again

Screens = {}

local Updates = require "Updates"

local PACKAGES = { "Common", "加载界面", "Home", "City", "Battle", "Bars", "World", "Challenge" }

local shown, module, window, leaveWindow

-- As a share of the screen's width
local MAX_WINDOW_WIDTH = 0.94

-- Notices keep to the upper edge, clear of what happens; in an upright window, below what the player owns. The newest comes last.
local MAX_NOTICES, NOTICE_SECONDS, NOTICE_TOP, UPRIGHT_NOTICE_TOP, NOTICE_GAP = 2, 3, 18, 276, 4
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

-- An upright screen is narrower than some windows.
local function fitWindow()
  local scale = math.min(1, MAX_WINDOW_WIDTH * root().Width / window.Width)
  window:SetScale(scale, scale)
end

-- Takes the screen away, and the window over it. With "holder", what the screen shows stays visible as children of that component.
function Screens.Hide(holder)
  -- One that fails in closing must not keep the player.
  if module and module.Close then
    xpcall(module.Close, ReportFailure)
  end
  if shown then
    while holder and shown.Children.Count > 0 do holder:Add(shown.Children[0]) end
    shown:Dispose()
  end
  shown, module = nil, nil
  Screens.CloseWindow()
end

-- The view of the screen that is open, or nil
function Screens.Shown()
  return shown
end

-- Asks the server for the screen that is open. A refusal is told; agreed(data) is called unless the player has gone elsewhere meanwhile.
function Screens.Request(id, onAccepted, ...)
  local requestScreen = shown
  Server.Request(id, function(ok, _, data)
    if not ok then
      Screens.Notice(Text "server.refused", "refuse")
    elseif shown == requestScreen then
      onAccepted(data)
    end
  end, ...)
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

-- Those that are left close up.
local function stackNotices()
  local y = root().Height > root().Width and UPRIGHT_NOTICE_TOP or NOTICE_TOP
  for _, notice in ipairs(notices) do
    if Exists(notice) then
      notice:SetPosition((root().Width - notice.Width) / 2, y)
      notice.AnchorX = Engine.UiAnchor.Centre
      y = y + notice.Height + NOTICE_GAP
    end
  end
end

-- The oldest notice gives way to a new one, and so does one that says the same.
local function makeRoomFor(text)
  local staying = {}
  for i = #notices, 1, -1 do
    if Exists(notices[i]) and notices[i].Text ~= text and #staying < MAX_NOTICES - 1 then
      table.insert(staying, 1, notices[i])
    elseif Exists(notices[i]) then
      notices[i]:Dispose()
    end
  end
  notices = staying
end

-- Says something in passing, with a sound of "Audio/Interface".
function Screens.Notice(text, sound)
  Sound.Play(sound)
  makeRoomFor(text)
  local notice = Screens.Make("Notice")
  notice.Text, notice.Order = text, 50
  notices[#notices + 1] = root():Add(notice)
  stackNotices()
  StartCoroutine(function()
    WaitFor(Engine.Wait.RealSeconds(NOTICE_SECONDS))
    if Exists(notice) then notice:Dispose() end
    stackNotices()
  end)
end

-- Lets a button buy something for coins; without a cost there is nothing more to buy. One that cannot is grey, and says why.
function Screens.Offer(button, cost, buy)
  local missingCoins = cost and cost - Player.Role().Coin
  local refusal = not cost and Text "offer.highest" or missingCoins > 0 and Text("offer.poor", Text.Number(missingCoins))
  button:Controller("kind").SelectedPage = refusal and "grey" or "green"
  button.Clicked = function()
    if refusal then Screens.Notice(refusal, "refuse") else buy() end
  end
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

-- A lost connection leads out of a battle and back to the start. An update is finished first.
local function watchConnection()
  if not Server.IsDisconnected or Updates.IsFetchingAll then
    return
  elseif module and module.Lost then
    module.Lost()
  elseif Battle.Current then
    Battle.Leave()
  else
    Screens.Show "Connecting"
  end
end

UpdateBeat:Add(function()
  -- The host ignores requests for another scene until the present load has ended.
  if not GameHost.LuaHelper.GetLevelManager().IsLoading then
    watchConnection()
    if shown and Engine.Input.WasReleased(Engine.Key.Escape) then
      Screens.GoBack()
    end
  end
  if window then fitWindow() end
  if shown and module.Frame then
    module.Frame(shown)
  end
end)

-- News from the server may concern whatever is shown.
Server.AddListener(function(id, code)
  if not Server.IsLost(id) then
    update()
  end
  if code == Server.NOT_SAVED and Server.IsEntered then Screens.Notice(Text "server.notSaved", "refuse") end
end)
