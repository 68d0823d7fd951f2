-- The game server: logging in, asking it for something, and hearing what has changed. The host's data managers take in every
-- message first, so whoever hears of one here finds the player's data up to date.

Server = {
  -- The player is in the game, and the connection stands.
  IsEntered = false,
}

local LOST = -1
local LOG_IN, ENTER = 1, 3

local app
local listeners = {}
local answers = {}

local function client()
  return Zaro.ZaroClient.app
end

local function hear(id, code, data)
  if id == LOST or id == ENTER then
    Server.IsEntered = id == ENTER and code == 1
  end
  local answered = answers[id]
  answers[id] = nil
  if answered then
    answered(code == 1, code, data)
  end
  for listener in pairs(listeners) do
    listener(id, code, data)
  end
end

-- Calls listener(id, code, data) for every message until it is removed.
function Server.Listen(listener)
  listeners[listener] = true
end

function Server.Ignore(listener)
  listeners[listener] = nil
end

-- Sends a request with its parameters, key and value in turn; then answered(ok, code, data).
function Server.Ask(id, answered, ...)
  answers[id] = answered
  client():SendClientCall(id, ...)
end

-- Connects and enters the game as the account that the player's device knows; then finished(ok).
function Server.Enter(finished)
  local urls = GameHost.LuaHelper.GetUrlManager()
  app = app or Engine.SceneObject.Find("ClientApp"):Get(clientZaroApp)
  app:SetNetPacketCall(hear)
  app:SetConnectStateCall(function(connected)
    if not connected then
      finished(false)
      return
    end
    Server.Ask(LOG_IN, function(accepted)
      if not accepted then
        finished(false)
        return
      end
      client():OnEnterGameStatus(true)
      Server.Ask(ENTER, finished)
    end, "account", Server.Account())
  end)
  client():ConnectServer(urls:GetServerData("gameHost"), tonumber(urls:GetServerData("gamePort")))
end

-- The guest's name on this device
function Server.Account()
  return "guest"
end

function Server.IsLost(id)
  return id == LOST
end
