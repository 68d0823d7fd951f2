-- The game server: logging in, asking it for something, and hearing what has changed. The host's data managers take in every
-- message first, so whoever hears of one here finds the player's data up to date.

Server = {
  -- The player is in the game, and the connection stands.
  IsEntered = false,
  -- The connection was lost, and nobody has set out to find it again.
  IsMissed = false,
  -- The code of a refusal because the player's file cannot be written
  NOT_SAVED = 4,
}

local LOST = -1
local LOG_IN, ENTER = 1, 3

-- Seconds for which the server may owe an answer
local PATIENCE = 15
-- Seconds before each further attempt to enter. A connection that is lost before it is STEADY counts as one that failed.
local PAUSES, STEADY = { 0.5, 1, 2 }, 10

local app
local listeners = {}

-- The requests that are under way, each as { id, answered }, and by when the answer to the first has to be here. The server takes
-- them in order and answers each last, after all else that it causes: any other message is news, whatever its id.
local asked, deadline = {}, nil

-- Takes the outcome of the attempt to enter that is under way.
local settle
local failures, enteredAt = 0, nil

local function client()
  return Zaro.ZaroClient.app
end

local function takeAnswered(id)
  if asked[1] and asked[1].id == id then
    deadline = asked[2] and Engine.Time.RealNow + PATIENCE
    return table.remove(asked, 1).answered
  end
end

local function hear(id, code, data)
  if id == LOST then
    asked, deadline = {}, nil
    client():ClearRequestCache()
    if settle then
      return settle(false)
    end
    Server.IsMissed = true
  end
  if id == LOST or id == ENTER then
    Server.IsEntered = id == ENTER and code == 1
    -- What was sent since the loss, such as where the army stands
    if Server.IsEntered then client():SendRequestToCache() end
  end
  local answered = takeAnswered(id)
  if answered then
    answered(code == 1, code, data)
  end
  for listener in pairs(listeners) do
    listener(id, code, data)
  end
end

-- Calls listener(id, code, data) for every message.
function Server.Listen(listener)
  listeners[listener] = true
end

local function send(id, answered, ...)
  asked[#asked + 1], deadline = { id = id, answered = answered }, deadline or Engine.Time.RealNow + PATIENCE
  client():SendClientCall(id, ...)
end

-- Sends a request with its parameters, key and value in turn; then answered(ok, code, data). Without a connection it comes to
-- nothing, as do those that are under way when it is lost.
function Server.Ask(id, answered, ...)
  if Server.IsEntered then send(id, answered, ...) end
end

-- Whether the server still owes an answer, which may change what the player has to do.
function Server.IsAsked()
  return asked[1] ~= nil
end

-- Sends what the server takes without an answer.
function Server.Tell(id, ...)
  if Server.IsEntered then client():SendClientCall(id, ...) end
end

local function logIn(connected)
  if not connected then
    return settle(false)
  end
  send(LOG_IN, function(accepted, code)
    if not accepted then
      return settle(false, code)
    end
    client():OnEnterGameStatus(true)
    send(ENTER, settle)
  end, "account", Server.Account())
end

-- One attempt to enter; then finished(ok, code), once.
local function attempt(finished)
  local urls = GameHost.LuaHelper.GetUrlManager()
  local host, port = urls:GetServerData("gameHost"), tonumber(urls:GetServerData("gamePort"):match("^%d%d?%d?%d?%d?$"))
  if host == "" or not port then
    -- This asks the account server anew, which may know better by now.
    return LuaUtils.checkGameVersionIsNeedUpdate(function() finished(false) end)
  end
  settle = function(entered, code)
    settle = nil
    if not entered then
      asked, deadline = {}, nil
      client():reset()
    end
    finished(entered, code)
  end
  app = app or Engine.SceneObject.Find("ClientApp"):Get(clientZaroApp)
  app:SetNetPacketCall(hear)
  app:SetConnectStateCall(logIn)
  asked, deadline = {}, Engine.Time.RealNow + PATIENCE
  client():ConnectServer(host, port)
end

local function persist(finished)
  local function attempted(entered, code)
    if entered then
      enteredAt = Engine.Time.RealNow
      return finished(true)
    elseif code == Server.NOT_SAVED then
      return finished(false, code)
    end
    failures = failures + 1
    persist(finished)
  end
  if failures == 0 then
    attempt(attempted)
  elseif failures > #PAUSES then
    finished(false)
  else
    StartCoroutine(function()
      WaitFor(Engine.Wait.RealSeconds(PAUSES[failures]))
      attempt(attempted)
    end)
  end
end

-- Connects and enters the game as the account that the player's device knows, a few times if need be; then finished(ok, code).
function Server.Enter(finished)
  failures = enteredAt and Engine.Time.RealNow - enteredAt < STEADY and failures + 1 or 0
  enteredAt, Server.IsMissed = nil, false
  persist(finished)
end

-- A server that stays silent is given up. Who has waited that long to enter is not kept waiting for more attempts.
UpdateBeat:Add(function()
  if not deadline or Engine.Time.RealNow <= deadline then
    return
  end
  deadline = nil
  if not settle then
    return client():OnDisconnected("the server does not answer")
  end
  failures = #PAUSES
  settle(false)
end)

-- The guest's name on this device
function Server.Account()
  return "guest"
end

function Server.IsLost(id)
  return id == LOST
end
