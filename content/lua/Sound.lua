-- Interface sounds, music fades, and the player's switches for both. The host selects the music of each scene itself.

Sound = {}

local MUSIC, EFFECTS = "QEV_BackSound", "QEV_SoundEffect"

-- They leave room for each other: a battle has dozens of sounds at once.
local MUSIC_VOLUME, EFFECT_VOLUME = 0.6, 0.6

-- Seconds of a fade, and of the fade-out before a scene change: the host cuts the music off when the next scene is placed.
local FADE, FADE_FOR_SCENE = 0.6, 0.06

-- Fraction of the volume. The host treats a volume of 0 as switched off, and would not resume the music.
local SILENCE = 0.001

-- SoundController.eResType.BGM
local MUSIC_CLIP = 4

-- Fractions of the music's volume: the current one, and the target of the fade
local volume, goal = 1, 1

-- The track that comes next, and the earliest time for its start
local nextTrack, startsAt

local wasLoading, isHeld = false, false

local function manager()
  return GameHost.LuaHelper.GetSoundManager()
end

function Sound.IsMusicOn()
  return manager():CanPlayBackSound()
end

function Sound.AreEffectsOn()
  return manager():CanPlaySoundEffect()
end

-- Tells the host what the player has chosen in an earlier run.
function Sound.Begin()
  local settings = manager()
  settings.BgVolume, settings.EffectVolume = MUSIC_VOLUME, EFFECT_VOLUME
  settings.BgIsOpen, settings.EffectIsOpen = Sound.IsMusicOn(), Sound.AreEffectsOn()
end

-- Plays a sound of "Audio/Interface" once.
function Sound.Play(name)
  SoundController.Instance:PlayUISound("Audio/Interface/" .. name, true)
end

-- The host holds the sounds of a paused battle; this holds its music as well, and a fade or change that has begun.
function Sound.PauseMusic(hold)
  isHeld = hold
  if hold then SoundController.Instance:BGMPause() else SoundController.Instance:BGMReplay() end
end

-- The name of the current music, or nil
function Sound.Track()
  local clip = SoundController.Instance.mBGMResource
  return clip and clip.Name
end

-- Fades the music out, and after at least "silence" seconds another track of "Audio/BGM" in.
function Sound.ChangeMusic(track, silence)
  nextTrack, startsAt = track ~= Sound.Track() and track or nil, Engine.Time.RealNow + (silence or 0)
end

-- Fades the music to a fraction of its volume.
function Sound.FadeMusic(fraction)
  goal = fraction
end

local function setVolume(fraction)
  volume = fraction
  manager().BgVolume = MUSIC_VOLUME * fraction
end

-- Mutes the music at once, until FadeMusic. For when the host is about to change it without loading a scene.
function Sound.CutMusic()
  nextTrack, goal = nil, SILENCE
  setVolume(SILENCE)
end

-- The music is muted between scenes, which hides the host's cuts.
UpdateBeat:Add(function()
  local isLoading = Cover.IsShown()
  if isLoading and not wasLoading then
    nextTrack, goal, isHeld = nil, 1, false
  end
  wasLoading = isLoading
  if isHeld then return end
  local wanted = (nextTrack or isLoading) and SILENCE or goal
  if volume ~= wanted then
    local step = Engine.Time.RealDelta / (isLoading and FADE_FOR_SCENE or FADE)
    setVolume(math.max(math.min(wanted, volume + step), volume - step))
  elseif nextTrack and Engine.Time.RealNow >= startsAt then
    SoundController.Instance:BGMPlay(nextTrack, MUSIC_CLIP)
    nextTrack = nil
  end
end)

function Sound.SetMusic(isOn)
  Engine.Preferences.Set(MUSIC, isOn and 1 or 0)
  manager().BgIsOpen = isOn
end

function Sound.SetEffects(isOn)
  Engine.Preferences.Set(EFFECTS, isOn and 1 or 0)
  manager().EffectIsOpen = isOn
end
