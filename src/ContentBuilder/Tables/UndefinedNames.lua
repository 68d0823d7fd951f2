-- Finds names that scripts read but nothing defines. They are taken from the instructions to which LuaJIT compiles a script: these tell
-- globals from locals, and names from words in strings and comments. Names that only exist as a result of running the scripts, or that
-- belong to C modules, are taken from the tables that the builder's run has left.

local util, bit = require "jit.util", require "bit"

-- The bits of an instruction's mode that are the types of its second and its last operand, and two values of the latter: constants
local SECOND, LAST, STRING, TABLE = 15 * 8, 15 * 128, 10 * 128, 11 * 128

local readGlobals, readMembers = {}, {}
local globals, members = {}, {}

-- The limit for scripts does not apply here.
debug.sethook()

-- Returns the code of an instruction, its first and its last operand, and the type of the last.
local function decode(body, position)
  local instruction, mode = util.funcbc(body, position)
  if not instruction then return nil end
  local target, last = bit.band(bit.rshift(instruction, 8), 0xff), bit.rshift(instruction, 16)
  if bit.band(mode, SECOND) ~= 0 then last = bit.band(last, 0xff) end
  return bit.band(instruction, 0xff), target, last, bit.band(mode, LAST)
end

-- The codes differ between versions of LuaJIT, so they are taken from samples.
local READ_GLOBAL, WRITE_GLOBAL = decode(loadstring "return x", 1), decode(loadstring "x = 1", 2)
local READ_MEMBER, READ_ENTRY = decode(loadstring "local t return t.x", 2), decode(loadstring "local t, k return t[k]", 2)

-- The highest index of a constant that can be part of the instruction that reads a member
local MAX_INDEX = 255

-- Returns whether the next instruction reads a table's entry by the string that was loaded into a register. This is how members are read
-- whose name has a higher index.
local function isKeyOfNext(body, position, register)
  local code, _, key = decode(body, position + 1)
  return code == READ_ENTRY and key == register
end

-- Collects the names of a function and of those in it. If "canSetGlobals", each name that it defines may be that of a global. The globals
-- that it reads are added to "globalReads".
local function collect(body, script, canSetGlobals, globalReads)
  local function define(name, isGlobal)
    members[name] = true
    globals[name] = globals[name] or isGlobal or canSetGlobals
  end
  for position = 1, math.huge do
    local code, target, last, kind = decode(body, position)
    if not code then break end
    local constant = (kind == STRING or kind == TABLE) and util.funck(body, -last - 1)
    if kind == TABLE then
      for key, value in pairs(constant) do
        define(key)
        define(value)
      end
    elseif kind == STRING then
      local read = { name = constant, script = script, line = util.funcinfo(body, position).currentline }
      if code == READ_GLOBAL then
        globalReads[#globalReads + 1] = read
      elseif code == READ_MEMBER or last > MAX_INDEX and isKeyOfNext(body, position, target) then
        readMembers[#readMembers + 1] = read
      else
        define(constant, code == WRITE_GLOBAL) -- Any string may be used as a key.
      end
    end
  end
  for index = -1, -math.huge, -1 do
    local constant = util.funck(body, index)
    if constant == nil then break end
    if type(constant) == "proto" then collect(constant, script, canSetGlobals, globalReads) end
  end
end

-- Adds the names of a script. One with a syntax error, which is reported anyway, may define every word in it.
function CollectNames(text, script)
  local body = loadstring(text)
  -- With "setfenv" any table can provide the globals of a function, so they are checked like members.
  if body then return collect(body, script, text:find "%f[%w_]_G%f[^%w_]", text:find "setfenv" and readMembers or readGlobals) end
  for word in text:gmatch "[%a_][%w_]*" do globals[word], members[word] = true, true end
end

-- Adds the keys of a table, and of all others that it refers to, also through functions. They are kept in a list, since a chain of tables
-- can be too long for a function that calls itself.
local function addKeys(first)
  local found, seen = {}, {}
  local function add(value)
    local kind = type(value)
    if seen[value] or kind ~= "table" and kind ~= "function" then return end
    found[#found + 1], seen[value] = value, true
  end
  add(first)
  for _, value in ipairs(found) do
    if type(value) == "function" then
      for i = 1, debug.getinfo(value, "u").nups do add(select(2, debug.getupvalue(value, i))) end
    else
      for key, member in next, value do
        members[key] = true
        add(member)
      end
      add(debug.getmetatable(value))
    end
  end
end

-- Returns the reads of names that are defined neither by the scripts nor by "otherMembers". Members in lower case can come from the server.
function FindUndefinedNames(otherMembers)
  for _, name in pairs(otherMembers) do members[name] = true end
  addKeys(package.loaded)
  local undefined = {}
  for _, read in ipairs(readGlobals) do
    if not globals[read.name] and rawget(_G, read.name) == nil then undefined[#undefined + 1] = read end
  end
  for _, read in ipairs(readMembers) do
    if not members[read.name] and read.name:find "^%u" then undefined[#undefined + 1] = read end
  end
  return undefined
end
