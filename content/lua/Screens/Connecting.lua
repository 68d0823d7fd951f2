-- Connects to the game server and leads to the city.

local Connecting = {}

local function show(view, state, canRetry)
  view:Child("state").Text = Text(state)
  view:Child("retry").Visible = canRetry
  view:Child("waiting").Visible = not canRetry
end

local function connect(view)
  show(view, "connect.connecting", false)
  Server.Enter(function(entered, code)
    if entered then
      require("FirstStart").Enter()
    else
      show(view, code == Server.NOT_SAVED and "server.notSaved" or "connect.failed", true)
    end
  end)
end

function Connecting.Open(view)
  view:Child("waiting").Value = 100
  view:Child("retry").Clicked = function() connect(view) end
  connect(view)
end

return Connecting
