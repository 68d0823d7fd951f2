-- Named events that the host sends to the scripts, such as "SHOW_SKILL_TEXT". Each name has one listener.

local HostEvents = {}

local listeners = {}

local function dispatch(name, value)
  if listeners[name] then
    listeners[name](value)
  end
end

-- Calls listener(value) for each event of this name. Replaces the previous listener of the name.
function HostEvents.On(name, listener)
  listeners[name] = listener
  Engine.SceneObject.Find("ClientApp"):Get(clientZaroApp):SetWindEventCall(dispatch)
end

return HostEvents
