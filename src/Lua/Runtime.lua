-- The Lua side of the script runtime. It runs once for each Lua state, before any other script. It gets the host's functions as arguments
-- and returns the functions that the host calls.
local FAILED, readModule, forgetProxy, findMember, findWriter, listEntries = ...
local METHOD, VALUE = 0, 1

local error, type, rawget, rawset, setmetatable = error, type, rawget, rawset, setmetatable

-- A host function must not raise a Lua error, which would unwind the host's stack frames. It returns FAILED and the message instead, and
-- the error is raised here, at the position of the calling line.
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

readModule, listEntries = guard(readModule), guard(listEntries)
findMember, findWriter = guard(findMember), guard(findWriter)

-- Coroutines. Each nested resume takes space on the native stack,
-- so an unlimited recursion would end the process. Here it is an ordinary error.

local MAX_RESUME_DEPTH = 200
local resumeThread, resumeDepth = coroutine.resume, 0

local function leave(...)
  resumeDepth = resumeDepth - 1
  return ...
end

function coroutine.resume(thread, ...)
  if type(thread) ~= "thread" then
    error("bad argument #1 to 'resume' (coroutine expected)", 2)
  end
  if resumeDepth == MAX_RESUME_DEPTH then
    return false, "too many nested coroutines"
  end
  resumeDepth = resumeDepth + 1
  return leave(resumeThread(thread, ...))
end

local function pass(succeeded, ...)
  if not succeeded then
    error(..., 2)
  end
  return ...
end

function coroutine.wrap(body)
  local thread = coroutine.create(body)
  return function(...)
    return pass(coroutine.resume(thread, ...))
  end
end

-- Files. Only readModule knows where scripts are stored; the path is shown in error messages.

package.path = "?.lua"

-- Native modules are loaded from the system's folders only, never from the working directory.
local systemFolders = {}
for folder in package.cpath:gmatch("[^;]+") do
  if folder:find("^/") then
    systemFolders[#systemFolders + 1] = folder
  end
end
package.cpath = table.concat(systemFolders, ";")

local function missing(name)
  return "cannot open '" .. name .. "' in " .. package.path
end

local function doFile(name)
  local text = readModule(name)
  if not text then
    error(missing(name), 0)
  end
  local chunk, problem = loadstring(text, "@" .. name)
  if not chunk then
    error(problem, 0)
  end
  return chunk()
end

-- Replaces the loader of Lua files. Those of C modules stay.
package.loaders[2] = function(module)
  local name = module:gsub("%.", "/")
  local text = readModule(name)
  if not text then
    return "\n\t" .. missing(name)
  end
  return assert(loadstring(text, "@" .. name))
end

-- Registers a placeholder for a module whose native library is missing. Scripts can require it; calling it raises an error.
local function registerUnavailableModule(module)
  package.loaded[module] = setmetatable({}, {
    __index = function(_, name)
      return function()
        error(module .. "." .. name .. ": the codec module '" .. module .. "' is missing from this build", 2)
      end
    end,
  })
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
  local container, last = _G, nil
  for name in path:gmatch("[^.]+") do
    if last then
      local inner = rawget(container, last)
      if not inner then
        inner = {}
        rawset(container, last, inner)
      end
      container = inner
    end
    last = name
  end
  rawset(container, last, value)
end
-- Runs for hundreds of names at startup and hardly ever afterwards, so JIT compilation would cost more than it saves.
jit.off(assign)

-- Host classes

-- Two proxies of a value type can be equal without being the same object.
local function equals(left, right)
  return left:Equals(right)
end

local function text(object)
  return object:ToString()
end

local function callDelegate(delegate, ...)
  return delegate:Invoke(...)
end

-- Extends pairs to the host's dictionaries, and to its lists with their indices from 0. Iterates over a snapshot.
local pairsOfTable = pairs

local function pairsOfHost(collection)
  local entries, slot = listEntries(collection), -1
  return function()
    slot = slot + 2
    return entries[slot], entries[slot + 1]
  end
end

function pairs(container)
  if type(container) == "userdata" then
    return pairsOfHost(container)
  end
  return pairsOfTable(container)
end

-- Creates the class table of a host class and the metatable of its objects. A member is looked up in the host when it is first used.
-- Methods and constants are then cached in the class table, next to what scripts add to the class; properties and fields have a reader and
-- a writer.
local function newClass(id, className)
  local class, readers, writers = {}, {}, {}

  local function loadMember(name)
    local kind, read = findMember(id, name)
    if kind == VALUE then
      readers[name] = guard(read)
    elseif kind then
      rawset(class, name, kind == METHOD and guard(read) or read())
    end
    return kind
  end

  local function writerOf(name)
    local write = writers[name]
    if write == nil then
      write = findWriter(id, name)
      write = write and guard(write) or false
      writers[name] = write
    end
    return write
  end

  local function readObject(object, name)
    local member = rawget(class, name)
    if member ~= nil then
      return member
    end
    local read = readers[name]
    if read then
      return read(object)
    end
    if type(name) == "string" and loadMember(name) then
      return readObject(object, name)
    end
    local entry = class["[]"] or class[".geti"]
    if not entry then
      error(className .. " has no member " .. tostring(name), 2)
    end
    return entry(object, name)
  end

  local function writeObject(object, name, value)
    local write = writers[name] or type(name) == "string" and writerOf(name)
    if write then
      write(object, value)
      return
    end
    local setEntry = class[".seti"]
    if not setEntry then
      error(className .. "." .. tostring(name) .. " cannot be written", 2)
    end
    setEntry(object, name, value)
  end

  setmetatable(class, {
    __index = function(_, name)
      if type(name) ~= "string" or not (readers[name] or loadMember(name)) then
        return nil
      end
      local read = readers[name]
      if read then
        return read()
      end
      return rawget(class, name)
    end,
    __newindex = function(_, name, value)
      local write = writerOf(name)
      if write then
        write(value)
      else
        rawset(class, name, value)
      end
    end,
  })

  return class, {
    __index = readObject,
    __newindex = writeObject,
    __eq = equals,
    __tostring = text,
    __call = callDelegate,
    __gc = forgetProxy,
  }
end

-- Callbacks

-- Caches functions bound to an object: the same pair gives the same callback, so scripts can remove it again.
local boundMethods = setmetatable({}, { __mode = "k" })

local function bindMethod(method, object)
  local known = boundMethods[object]
  if not known then
    known = setmetatable({}, { __mode = "kv" })
    boundMethods[object] = known
  end
  local bound = known[method]
  if not bound then
    bound = function(...)
      return method(object, ...)
    end
    known[method] = bound
  end
  return bound
end

local function assignCallback(path)
  assign(path, function(method, object)
    if type(method) ~= "function" then
      error(path .. ": function expected, got " .. type(method), 2)
    end
    if object == nil then
      return method
    end
    if type(object) ~= "table" then
      error(path .. ": table expected, got " .. type(object), 2)
    end
    return bindMethod(method, object)
  end)
end

-- Error handler: returns the message and the traceback to the host.
local function describe(problem)
  return { tostring(problem), debug.traceback("", 2) }
end

return {
  describe = describe,
  doFile = doFile,
  registerUnavailableModule = registerUnavailableModule,
  find = find,
  assign = assign,
  assignCallback = assignCallback,
  get = function(container, key)
    return container[key]
  end,
  set = function(container, key, value)
    container[key] = value
  end,
  newClass = newClass,
  proxies = setmetatable({}, { __mode = "v" }),
}
