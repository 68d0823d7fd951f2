-- The connection to the game server: login, requests, and messages that the server sends on its own. The host's data managers process each
-- message before the scripts, so that listeners here see up-to-date data.

Server = {
  -- The player is logged in and the connection is open.
  IsEntered = false,
  -- The connection was lost and no reconnect is running.
  IsDisconnected = false,
  -- Response code: rejected because the player's file cannot be saved
  NOT_SAVED = 4,
}

-- Ids of messages; LOST is the host's own, for a lost connection.
local LOST = -1
local LOG_IN, ENTER = 1, 3

-- Seconds to wait for a response
local RESPONSE_TIMEOUT = 15
-- Seconds before each further login attempt. A connection that is lost within STABLE_SECONDS counts as a failed attempt.
local RETRY_DELAYS, STABLE_SECONDS = { 0.5, 1, 2 }, 10

local app
local listeners = {}

-- Pending requests, each as { id, callback }, and the time by which the response to the first must arrive. The server processes requests in
-- order, and sends the response to each after all other messages that it causes. So a message is a response only if it has the id of the
-- first pending request.
local pending, deadline = {}, nil

-- Ends the login attempt in progress: finishAttempt(isEntered, code). Nil if there is none.
local finishAttempt
-- Number of failed login attempts in a row, and the time of the last login
local failures, enteredAt = 0, nil

local function client()
  return Zaro.ZaroClient.app
end

-- If a message is the response to the first pending request, removes that and returns its callback.
local function popCallback(id)
  if pending[1] and pending[1].id == id then
    deadline = pending[2] and Engine.Time.RealNow + RESPONSE_TIMEOUT
    return table.remove(pending, 1).callback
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
    -- Sends what the host has queued since the connection was lost, such as the army's position.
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

-- Calls listener(id, code, data) for every message, responses included.
function Server.AddListener(listener)
  listeners[listener] = true
end

local function send(id, callback, ...)
  pending[#pending + 1], deadline = { id = id, callback = callback }, deadline or Engine.Time.RealNow + RESPONSE_TIMEOUT
  client():SendClientCall(id, ...)
end

-- Sends a request with parameters, given as keys and values in turn, then calls callback(ok, code, data). If there is no connection, or it
-- is lost before the response, the callback is never called.
function Server.Request(id, callback, ...)
  if Server.IsEntered then send(id, callback, ...) end
end

-- Returns whether any response is pending. It may change what the player should do next.
function Server.HasPendingRequest()
  return pending[1] ~= nil
end

-- Sends a message that has no response.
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

-- Tries once to connect and log in, then calls finished(ok, code).
local function attempt(finished)
  local urls = GameHost.LuaHelper.GetUrlManager()
  local host, port = urls:GetServerData("gameHost"), tonumber(urls:GetServerData("gamePort"):match("^%d%d?%d?%d?%d?$"))
  if host == "" or not port then
    -- Requests the server's address from the account server again: it may be valid by now.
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

-- Connects and logs in with this device's account, with a few further attempts if necessary; then calls finished(ok, code).
function Server.Enter(finished)
  failures = enteredAt and Engine.Time.RealNow - enteredAt < STABLE_SECONDS and failures + 1 or 0
  enteredAt, Server.IsDisconnected = nil, false
  enterWithRetries(finished)
end

-- Closes the connection if a response is overdue. A login attempt that has timed out is not repeated: the player has waited long enough.
UpdateBeat:Add(function()
  if not deadline or Engine.Time.RealNow <= deadline then
    return
  end
  deadline = nil
  if not finishAttempt then
    return client():OnDisconnected("no response for " .. RESPONSE_TIMEOUT .. " seconds")
  end
  failures = #RETRY_DELAYS
  finishAttempt(false)
end)

-- The name of the account on this device
function Server.Account()
  return "guest"
end

-- Returns whether a message reports the loss of the connection.
function Server.IsLost(id)
  return id == LOST
end
