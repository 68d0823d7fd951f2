-- What the host tells the scripts by name, such as "SHOW_SKILL_TEXT". Each name has one listener, who gets what comes with it.

local HostEvents = {}

local listeners = {}

local function dispatch(name, value)
  if listeners[name] then
    listeners[name](value)
  end
end

function HostEvents.On(name, listener)
  listeners[name] = listener
  Engine.SceneObject.Find("ClientApp"):Get(clientZaroApp):SetWindEventCall(dispatch)
end

return HostEvents
