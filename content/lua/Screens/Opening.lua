-- The clip of the first start. A touch skips it.

local HostEvents = require "HostEvents"

local Opening = { Package = "City" }

local CLIP, SEEN = "other/videos/opening.avi", "openingSeen"

local player

local function videos()
  return GameHost.LuaHelper.GetVideoManager()
end

function Opening.IsDue()
  return Engine.Preferences.GetInt(SEEN) == 0
end

function Opening.Back()
  if Exists(player) then
    Screens.Show "Connecting"
  end
end

function Opening.Open(view)
  Engine.Preferences.Set(SEEN, 1)
  player = Engine.SceneObject.New "Opening"
  view.Clicked = Opening.Back
  HostEvents.On("WND_EVENT_VIDEO_STARTED", function() return Exists(view) and view:Transition("name"):Play() end)
  HostEvents.On("WND_EVENT_VIDEO_FINISHEDPLAYING", Opening.Back)
  videos():InitVideoObj(player, view:Child "picture")
  videos():LoadVideo(CLIP)
  videos():playLoadVideo()
end

function Opening.Frame()
  -- The scene begins its music a moment after this screen has opened.
  Sound.PauseMusic(true)
end

function Opening.Close()
  videos():stopLoadVideo()
  videos():releaseLoaderTexture()
  Engine.Game.Current.Objects:Destroy(player)
  Sound.PauseMusic(false)
end

return Opening
