-- What the game says, in the player's language: Text("home.corps"), Text("corps.level", 5).

local texts

local function load()
  texts = {}
  local language = ResManager.ResourceLoad.GetLanguageMark()
  for _, part in ipairs { "screens", "tables" } do
    for key, text in pairs(require("Text." .. part .. "_" .. language)) do
      texts[key] = text
    end
  end
end

Text = setmetatable({}, {
  __call = function(_, key, ...)
    if not texts then
      load()
    end
    return string.format(texts[key] or key, ...)
  end,
})

-- Takes the texts of another language from now on.
function Text.Reload()
  texts = nil
end

-- 12345 as "12,345"
function Text.Number(value)
  local digits = string.format("%d", value)
  return (digits:reverse():gsub("(%d%d%d)", "%1,"):reverse():gsub("^,", ""))
end
