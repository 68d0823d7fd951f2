-- Interface sounds, music fades, and the player's switches for both. The host selects the music of each scene itself.

Sound = {}

local MUSIC, EFFECTS = "QEV_BackSound", "QEV_SoundEffect"

-- Below 1, because a battle plays dozens of sounds at once.
local MUSIC_VOLUME, EFFECT_VOLUME = 0.6, 0.6

-- Fraction of the volume of all other sounds during one that is played over them
local SOFTER = 0.35

-- Seconds of a fade, and of the fade-out before a scene change: the host cuts the music off when the next scene is placed.
local FADE, FADE_FOR_SCENE = 0.6, 0.06

-- Seconds before the end of a fanfare at which the next track begins to fade in
local FANFARE_OVERLAP = 0.8

-- Fraction of the volume. Not 0, which the host treats as switched off: it would not resume the music.
local SILENCE = 0.001

-- SoundController.eResType.BGM
local MUSIC_CLIP = 4

local INTERFACE = "Audio/Interface/"

-- Fractions of the music's volume: the current one, and the target of the fade
local volume, targetVolume = 1, 1

-- The track that comes next, and the earliest time for its start
local nextTrack, nextTrackTime

local wasLoading, isPaused = false, false

local function manager()
  return GameHost.LuaHelper.GetSoundManager()
end

function Sound.IsMusicOn()
  return manager():CanPlayBackSound()
end

function Sound.AreEffectsOn()
  return manager():CanPlaySoundEffect()
end

-- Applies the player's saved settings.
function Sound.Begin()
  local settings = manager()
  settings.BgVolume, settings.EffectVolume = MUSIC_VOLUME, EFFECT_VOLUME
  settings.BgIsOpen, settings.EffectIsOpen = Sound.IsMusicOn(), Sound.AreEffectsOn()
end

-- Plays a sound of "Audio/Interface" once.
function Sound.Play(name)
  SoundController.Instance:PlayUISound(INTERFACE .. name, true)
end

-- Plays a sound over the noise of a battle: for its duration, the music and all sounds that begin later are softer. "address" is the path
-- of the sound.
function Sound.PlayOverBattle(address, seconds)
  local controller = SoundController.Instance
  controller:PlayUISound(address, true)
  controller:SetBGMVolumeScale(SOFTER, seconds)
  controller.EffectVolume = EFFECT_VOLUME * SOFTER
  StartCoroutine(function()
    -- The host waits in game time, which can stop while the sound goes on.
    WaitFor(Engine.Wait.RealSeconds(seconds))
    controller:ReBGMVolumeScale()
    controller.EffectVolume = EFFECT_VOLUME
  end)
end

-- Pauses or resumes the music, with any fade or change of track in progress. The host pauses only the sounds of a battle.
function Sound.PauseMusic(pause)
  isPaused = pause
  if pause then SoundController.Instance:BGMPause() else SoundController.Instance:BGMReplay() end
end

-- The name of the current music, or nil
function Sound.Track()
  local clip = SoundController.Instance.mBGMResource
  return clip and clip.Name
end

-- Fades the music out and another track of "Audio/BGM" in. With "fanfare", this sound of "Audio/Interface" is played between the two.
function Sound.ChangeMusic(track, fanfare)
  nextTrack, nextTrackTime = (fanfare or track ~= Sound.Track()) and track or nil, Engine.Time.RealNow
  if not fanfare then return end
  Sound.Play(fanfare)
  local clip = Sound.AreEffectsOn() and manager():LoadAudioClip(INTERFACE .. fanfare)
  if clip then nextTrackTime = nextTrackTime + clip.Length - FANFARE_OVERLAP end
end

local function setVolume(fraction)
  volume = fraction
  manager().BgVolume = MUSIC_VOLUME * fraction
end

-- Mutes the music at once, until FadeMusic is called. Use it when the host is about to change the track without loading a scene.
function Sound.MuteMusic()
  nextTrack, targetVolume = nil, SILENCE
  setVolume(SILENCE)
end

-- Fades the music to a fraction of its volume.
function Sound.FadeMusic(fraction)
  targetVolume = fraction
end

-- Updates the fades. During scene changes the music is muted, which hides that the host cuts it off.
UpdateBeat:Add(function()
  local isLoading = LoadingScreen.IsShown()
  if isLoading and not wasLoading then
    nextTrack, targetVolume, isPaused = nil, 1, false
  end
  wasLoading = isLoading
  if isPaused then return end
  local wanted = (nextTrack or isLoading) and SILENCE or targetVolume
  if volume ~= wanted then
    local step = Engine.Time.RealDelta / (isLoading and FADE_FOR_SCENE or FADE)
    setVolume(math.max(math.min(wanted, volume + step), volume - step))
  elseif nextTrack and Engine.Time.RealNow >= nextTrackTime then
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
