-- Opens and closes the game's screens, of which one is open at a time, and does what they have in common. A screen is a module
-- "Screens.NAME" with a function Open(view). The view is the component NAME of the package "Home", or of the package that the module names
-- as its Package. Optional functions:
--   Update(view)  after the screen has opened, and after each message from the server
--   Frame(view)   in every frame
--   Back(view)    for Escape. Without it, a screen that has a header returns to the city.
--   Close()       before the screen is removed
--   Lost()        when the connection is lost. Without it, the player leaves the battle or is reconnected.

Screens = {}

local Updates = require "Updates"

local PACKAGES = { "Common", "加载界面", "Home", "City", "Battle", "Bars", "World", "Challenge" }

-- View and module of the open screen; the window over it, and the function that Escape calls there
local shown, module, window, leaveWindow

-- Maximum width of a window, as a fraction of the screen's
local MAX_WINDOW_WIDTH = 0.94

-- Notices appear at the top of the screen, the newest last; in portrait format lower, below the player's coins.
local MAX_NOTICES, NOTICE_SECONDS, NOTICE_TOP, UPRIGHT_NOTICE_TOP, NOTICE_GAP = 2, 3, 18, 276, 4
local notices = {}

-- The root component of the interface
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

-- Loads the interface packages, and sets up texts and click sounds for all components.
function Screens.LoadPackages()
  root().FindText = function(name) return Text(name) end
  root().ButtonClicked = function() Sound.Play "click" end
  for _, package in ipairs(PACKAGES) do
    ExUIPackage.LoadPackage(package)
  end
end

-- Creates a component of a package, "Home" by default.
function Screens.Create(name, package)
  local view = Engine.UiPackage.Create(package or "Home", name)
  view.Name = name
  return view
end

-- Scales the window down if the screen is too narrow for it, as in portrait format.
local function fitWindow()
  local scale = math.min(1, MAX_WINDOW_WIDTH * root().Width / window.Width)
  window:SetScale(scale, scale)
end

-- Closes the open screen and its window. If "holder" is given, the screen's children move into that component and stay visible.
function Screens.Hide(holder)
  -- An error here must not keep the screen open.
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

-- Returns the view of the open screen, or nil.
function Screens.CurrentView()
  return shown
end

-- Sends a request for the open screen. If the server accepts it, calls onAccepted(data), unless another screen has opened meanwhile; if
-- not, shows a notice.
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

-- The screens to which the city leads. After an error they stay open, even if incomplete, since there is nothing else to return to.
local CITY_SCREENS = { Home = true, Connecting = true }

-- Finds a way on for the player after the script of a screen has failed: a battle ends, and elsewhere the city opens if no other screen is
-- open. Returns false.
local function recover(name)
  local battle = Battle.Current
  if not battle then Screens.Notice(Text "screen.failed", "refuse") end
  StartCoroutine(function()
    -- The host may have opened the screen as the last part of a load.
    repeat WaitFor(Engine.Wait.NextFrame) until not GameHost.LuaHelper.GetLevelManager().IsLoading
    if battle and Battle.Current == battle then
      GlobalFunc.BattleFailed()
    elseif not (battle or shown or CITY_SCREENS[name]) then
      City.Enter()
    end
  end)
  return false
end

-- Opens a screen and closes the previous one, which stays open if the new screen's script cannot be loaded. Returns whether the new screen
-- has opened. If not, the player gets a notice.
function Screens.Show(name)
  local loaded, view
  local function load()
    loaded = require("Screens." .. name)
    view = Screens.Create(name, loaded.Package)
  end
  if not xpcall(load, ReportFailure) then return recover(name) end
  Screens.Hide()
  module, shown = loaded, root():Add(view)
  shown:Fill()
  local function open()
    module.Open(shown)
    update()
  end
  if xpcall(open, ReportFailure) then return true end
  if not CITY_SCREENS[name] then Screens.Hide() end
  return recover(name)
end

-- Opens a component of the screen's package as a modal window over the screen, and returns it.
-- Escape calls back(), or else closes the window.
function Screens.OpenWindow(name, back)
  local content = Screens.Create(name, module.Package)
  Screens.CloseWindow()
  window, leaveWindow = Engine.UiWindow.New(), back or Screens.CloseWindow
  window.Content = content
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

-- Opens the same screen again, to show it in another language.
function Screens.Reopen()
  Screens.Show(shown.Name)
end

-- Positions all notices below each other, without gaps for removed ones.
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

-- Removes notices with the same text, and the oldest if there are too many.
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

-- Shows a notice for a few seconds and plays a sound of "Audio/Interface".
function Screens.Notice(text, sound)
  Sound.Play(sound)
  makeRoomFor(text)
  local notice = Screens.Create("Notice")
  notice.Text, notice.Order = text, 50
  notices[#notices + 1] = root():Add(notice)
  stackNotices()
  StartCoroutine(function()
    WaitFor(Engine.Wait.RealSeconds(NOTICE_SECONDS))
    if Exists(notice) then notice:Dispose() end
    stackNotices()
  end)
end

-- Returns the notices that are being shown.
function Screens.Notices()
  local current = {}
  for _, notice in ipairs(notices) do current[#current + 1] = Exists(notice) and notice or nil end
  return current
end

-- Sets up a button that calls buy() for a price in coins; "cost" is nil if there is nothing left to buy. If the player cannot buy, the
-- button is grey and a click shows the reason.
function Screens.SetUpPurchase(button, cost, buy)
  local missingCoins = cost and cost - Player.Role().Coin
  local refusal = not cost and Text "offer.highest" or missingCoins > 0 and Text("offer.poor", Text.Number(missingCoins))
  button:Controller("kind").SelectedPage = refusal and "grey" or "green"
  button.Clicked = function()
    if refusal then Screens.Notice(refusal, "refuse") else buy() end
  end
end

-- Goes back one step: for Escape, and the arrow in a header.
function Screens.GoBack()
  if window then
    leaveWindow()
  elseif module.Back then
    module.Back(shown)
  elseif shown:Child("header") then
    Screens.Show "Home"
  end
end

-- After the connection is lost, leaves the battle or opens the screen that reconnects. A running update is finished first, and the player
-- sees the result of a battle that is decided.
local function watchConnection()
  if not Server.IsDisconnected or Updates.IsFetchingAll then
    return
  elseif module and module.Lost then
    module.Lost()
  elseif Battle.Current then
    if not Battle.Result then Battle.Leave() end
  else
    Screens.Show "Connecting"
  end
end

UpdateBeat:Add(function()
  -- The host ignores requests to load a scene while another is loading.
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

-- Any message may change what the open screen shows.
Server.AddListener(function(id, code)
  if not Server.IsLost(id) then
    update()
  end
  if code == Server.NOT_SAVED and Server.IsEntered then Screens.Notice(Text "server.notSaved", "refuse") end
end)
