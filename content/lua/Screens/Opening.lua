-- Plays the opening video at the first start. A click skips it.

local HostEvents = require "HostEvents"

local Opening = { Package = "City" }

local CLIP, SEEN = "other/videos/opening.avi", "openingSeen"

local videoObject

local function videoManager()
  return GameHost.LuaHelper.GetVideoManager()
end

function Opening.IsDue()
  return Engine.Preferences.GetInt(SEEN) == 0
end

function Opening.Back()
  if Exists(videoObject) then
    Screens.Show "Connecting"
  end
end

function Opening.Open(view)
  Engine.Preferences.Set(SEEN, 1)
  videoObject = Engine.SceneObject.New "Opening"
  view.Clicked = Opening.Back
  HostEvents.On("WND_EVENT_VIDEO_STARTED", function() return Exists(view) and view:Transition("name"):Play() end)
  HostEvents.On("WND_EVENT_VIDEO_FINISHEDPLAYING", Opening.Back)
  videoManager():InitVideoObj(videoObject, view:Child "picture")
  videoManager():LoadVideo(CLIP)
  videoManager():playLoadVideo()
end

function Opening.Frame()
  -- Repeated in every frame, as the scene starts its music shortly after this screen has opened.
  Sound.PauseMusic(true)
end

function Opening.Close()
  videoManager():stopLoadVideo()
  videoManager():releaseLoaderTexture()
  Engine.Game.Current.Objects:Destroy(videoObject)
  Sound.PauseMusic(false)
end

return Opening
