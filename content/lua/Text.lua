-- What the screens say, in the player's language: Text("home.corps"), Text("corps.level", 5).

local texts

Text = setmetatable({}, {
  __call = function(_, key, ...)
    texts = texts or require("Text.screens_" .. ResManager.ResourceLoad.GetLanguageMark())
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
