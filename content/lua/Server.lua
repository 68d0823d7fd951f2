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
local RESPONSE_TIMEOUT = 15
-- Seconds before each further attempt to enter. A connection that is lost before it is STEADY counts as one that failed.
local RETRY_DELAYS, STABLE_SECONDS = { 0.5, 1, 2 }, 10

local app
local listeners = {}

-- The requests that are under way, each as { id, answered }, and by when the answer to the first has to be here. The server takes
-- them in order and answers each last, after all else that it causes: any other message is news, whatever its id.
local pending, deadline = {}, nil

-- Takes the outcome of the attempt to enter that is under way.
local finishAttempt
local failures, enteredAt = 0, nil

local function client()
  return Zaro.ZaroClient.app
end

local function popCallback(id)
  if pending[1] and pending[1].id == id then
    deadline = pending[2] and Engine.Time.RealNow + RESPONSE_TIMEOUT
    return table.remove(pending, 1).answered
  end
end

local function onMessage(id, code, data)
  if id == LOST then
    pending, deadline = {}, nil
    client():ClearRequestCache()
    if finishAttempt then
      return finishAttempt(false)
    end
    Server.IsDisconnected = true
  end
  if id == LOST or id == ENTER then
    Server.IsEntered = id == ENTER and code == 1
    -- What was sent since the loss, such as where the army stands
    if Server.IsEntered then client():SendRequestToCache() end
  end
  local callback = popCallback(id)
  if callback then
    callback(code == 1, code, data)
  end
  for listener in pairs(listeners) do
    listener(id, code, data)
  end
end

-- Calls listener(id, code, data) for every message.
function Server.AddListener(listener)
  listeners[listener] = true
end

local function send(id, callback, ...)
  pending[#pending + 1], deadline = { id = id, answered = callback }, deadline or Engine.Time.RealNow + RESPONSE_TIMEOUT
  client():SendClientCall(id, ...)
end

-- Sends a request with its parameters, key and value in turn; then answered(ok, code, data). Without a connection it comes to
-- nothing, as do those that are under way when it is lost.
function Server.Request(id, callback, ...)
  if Server.IsEntered then send(id, callback, ...) end
end

-- Whether the server still owes an answer, which may change what the player has to do.
function Server.IsAsked()
  return pending[1] ~= nil
end

-- Sends what the server takes without an answer.
function Server.Send(id, ...)
  if Server.IsEntered then client():SendClientCall(id, ...) end
end

local function onConnected(connected)
  if not connected then
    return finishAttempt(false)
  end
  send(LOG_IN, function(accepted, code)
    if not accepted then
      return finishAttempt(false, code)
    end
    client():OnEnterGameStatus(true)
    send(ENTER, finishAttempt)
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
  finishAttempt = function(entered, code)
    finishAttempt = nil
    if not entered then
      pending, deadline = {}, nil
      client():reset()
    end
    finished(entered, code)
  end
  app = app or Engine.SceneObject.Find("ClientApp"):Get(clientZaroApp)
  app:SetNetPacketCall(onMessage)
  app:SetConnectStateCall(onConnected)
  pending, deadline = {}, Engine.Time.RealNow + RESPONSE_TIMEOUT
  client():ConnectServer(host, port)
end

local function enterWithRetries(finished)
  local function onAttemptFinished(entered, code)
    if entered then
      enteredAt = Engine.Time.RealNow
      return finished(true)
    elseif code == Server.NOT_SAVED then
      return finished(false, code)
    end
    failures = failures + 1
    enterWithRetries(finished)
  end
  if failures == 0 then
    attempt(onAttemptFinished)
  elseif failures > #RETRY_DELAYS then
    finished(false)
  else
    StartCoroutine(function()
      WaitFor(Engine.Wait.RealSeconds(RETRY_DELAYS[failures]))
      attempt(onAttemptFinished)
    end)
  end
end

-- Connects and enters the game as the account that the player's device knows, a few times if need be; then finished(ok, code).
function Server.Enter(finished)
  failures = enteredAt and Engine.Time.RealNow - enteredAt < STABLE_SECONDS and failures + 1 or 0
  enteredAt, Server.IsDisconnected = nil, false
  enterWithRetries(finished)
end

-- A server that stays silent is given up. Who has waited that long to enter is not kept waiting for more attempts.
UpdateBeat:Add(function()
  if not deadline or Engine.Time.RealNow <= deadline then
    return
  end
  deadline = nil
  if not finishAttempt then
    return client():OnDisconnected("the server does not answer")
  end
  failures = #RETRY_DELAYS
  finishAttempt(false)
end)

-- The guest's name on this device
function Server.Account()
  return "guest"
end

function Server.IsLost(id)
  return id == LOST
end
