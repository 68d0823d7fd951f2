-- Connects to the game server and leads to the home screen.

local Connecting = {}

local function connect(view)
  local retry = view:Child("retry")
  retry.Visible = false
  view:Child("state").Text = Text("connect.connecting")
  Server.Enter(function(entered)
    if entered then
      Screens.Show "Home"
      return
    end
    view:Child("state").Text = Text("connect.failed")
    retry.Visible = true
  end)
end

function Connecting.Open(view)
  Sound.PlayMusic "mainCityBGM"
  view:Child("retry").Clicked = function() connect(view) end
  connect(view)
end

return Connecting
