-- Connects to the game server, then opens the city.

local Connecting = {}

local function showState(view, state, canRetry)
  view:Child("state").Text = Text(state)
  view:Child("retry").Visible = canRetry
  view:Child("waiting").Visible = not canRetry
end

-- Message with which the server reports a damaged saved game, before the player is logged in
local SAVE_FILE_DAMAGE = 163
local damage

Server.AddListener(function(id, _, data)
  if id == SAVE_FILE_DAMAGE then damage = data end
end)

local function enter()
  damage = nil
  require("FirstStart").Enter()
end

local function showSaveFileDamage(view)
  view:Child("state").Text = Text(damage.isLost and "connect.lost" or "connect.damaged", damage.file)
  view:Child("waiting").Visible = false
  view:Child("retry").Visible, view:Child("retry").Text = true, Text "connect.goOn"
  view:Child("retry").Clicked = enter
end

local function connect(view)
  showState(view, "connect.connecting", false)
  Server.Enter(function(entered, code)
    if entered then
      if damage then showSaveFileDamage(view) else enter() end
    else
      showState(view, code == Server.NOT_SAVED and "server.notSaved" or "connect.failed", true)
    end
  end)
end

function Connecting.Open(view)
  -- The loading screen is still open if the connection was lost before the host began to load.
  LoadingScreen.Leave()
  view:Child("waiting").Value = 100
  view:Child("retry").Clicked = function() connect(view) end
  connect(view)
end

return Connecting
