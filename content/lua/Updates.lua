-- Fetching from the update server while the game runs: a further language, and whatever else is new.

local Updates = {
  -- The update's own screen is shown, and the game's are not to be had.
  IsFetchingAll = false,
}

local DOWNLOAD_SCENE = 7

local Resources = ResManager.ResourceLoad

-- Makes sure that a language is here, and the newest; then finished(), also when that has failed.
function Updates.FetchLanguage(language, finished)
  local pack = ResManager.LangResDownloader.New()
  local function follow(state)
    if state ~= "ok" then
      return finished()
    end
    StartCoroutine(function()
      repeat
        WaitEndOfFrame()
      until pack:IsDownloadCompleteEx()
      Text.Reload()
      finished()
    end)
  end
  pack:CheckLanguageUpdate(language, function(_, isNeeded)
    if isNeeded then
      pack:startDownloadLanguageRes(language, follow)
    else
      finished()
    end
  end)
end

-- The start brings only the game's own resources up to date. Until the language follows, its old texts serve.
function Updates.RefreshLanguage()
  Updates.FetchLanguage(Resources.CurLang, function() end)
end

-- Leaves for the update's own screen, and comes back to the city.
function Updates.FetchAll()
  Updates.IsFetchingAll = true
  Screens.Hide()
  GameHost.LuaHelper.GetLevelManager():LoadLevel(DOWNLOAD_SCENE, nil, false, false)
end

HandlerDownloadByStep = {}

-- The host has dropped all that was loaded.
function HandlerDownloadByStep.EndDownloadByStep()
  Updates.IsFetchingAll = false
  Screens.LoadPackages()
  City.Enter()
end

return Updates
