-- The script side of the runtime. It is run once for each state, before anything else, with the host's functions as
-- arguments, and returns what the host uses of it.
local FAILED, readModule, forgetProxy = ...

local error, tostring, loadstring = error, tostring, loadstring

-- A host function must not raise an error itself, because that would tear down the host's frames. It returns FAILED and
-- the message instead, and the error is raised here, in the name of the line that made the call.
local function check(first, ...)
  if first == FAILED then
    error(..., 2)
  end
  return first, ...
end

local function guard(hostFunction)
  return function(...)
    return check(hostFunction(...))
  end
end

readModule = guard(readModule)

-- Files

local function load(name)
  local text = readModule(name)
  if not text then
    return nil, "cannot open " .. name
  end
  return loadstring(text, "@" .. name)
end

local function doFile(name)
  local chunk, problem = load(name)
  if not chunk then
    error(problem, 0)
  end
  return chunk()
end

-- Script files come through the host's reader only; the C modules keep their own loaders.
package.loaders[2] = function(module)
  local name = module:gsub("%.", "/")
  local text = readModule(name)
  if not text then
    return "\n\tno script '" .. name .. "'"
  end
  return assert(loadstring(text, "@" .. name))
end

-- Globals by path

local function find(path)
  local value = _G
  for name in path:gmatch("[^.]+") do
    if type(value) ~= "table" then
      return nil
    end
    value = value[name]
  end
  return value
end

local function assign(path, value)
  local parents, last = path:match("^(.-)%.?([^.]+)$")
  local place = _G
  for name in parents:gmatch("[^.]+") do
    place[name] = place[name] or {}
    place = place[name]
  end
  place[last] = value
end

local function get(container, key)
  return container[key]
end

local function set(container, key, value)
  container[key] = value
end

-- What a failing script hands to the host
local function describe(problem)
  return { tostring(problem), debug.traceback("", 2) }
end

return {
  describe = describe,
  guard = guard,
  doFile = doFile,
  find = find,
  assign = assign,
  get = get,
  set = set,
  proxies = setmetatable({}, { __mode = "v" }),
  proxyMetatable = { __gc = forgetProxy },
}
