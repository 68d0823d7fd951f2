-- Downloads from the update server while the game runs: language packs, and all other updates.

local Updates = {
  -- The host's download screen is open. The game's own screens cannot be used then.
  IsFetchingAll = false,
}

local DOWNLOAD_SCENE = 7

local Resources = ResManager.ResourceLoad

-- Downloads a language pack if it is missing or outdated, then calls finished(), even if the download has failed.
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

-- Updates the current language pack in the background. The update at the start of the game does not include it; the old texts are used
-- until then.
function Updates.RefreshLanguage()
  Updates.FetchLanguage(Resources.CurLang, function() end)
end

-- Downloads all updates on the host's download screen, which then returns to the city.
function Updates.FetchAll()
  Updates.IsFetchingAll = true
  Screens.Hide()
  GameHost.LuaHelper.GetLevelManager():LoadLevel(DOWNLOAD_SCENE, nil, false, false)
end

HandlerDownloadByStep = {}

-- Called when the host's download screen closes without having installed anything; otherwise the host restarts the scripts. It has unloaded
-- all interface packages.
function HandlerDownloadByStep.EndDownloadByStep()
  Updates.IsFetchingAll = false
  Screens.LoadPackages()
  City.Enter()
end

return Updates
