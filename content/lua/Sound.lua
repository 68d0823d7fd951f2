-- The sounds of the screens, the fading of the music, and the player's switches for both. The host chooses the music of each scene itself.

Sound = {}

local MUSIC, EFFECTS = "QEV_BackSound", "QEV_SoundEffect"

-- They leave room for each other: a battle has dozens of sounds at once.
local MUSIC_VOLUME, EFFECT_VOLUME = 0.6, 0.6

-- Seconds in which the music fades in or out. The host cuts it off as soon as the next scene stands, so it has to be gone by then.
local FADE, FADE_FOR_SCENE = 0.6, 0.08

-- As a fraction of its volume. The host takes music without any volume for switched off, and does not resume it.
local SILENCE = 0.001

-- The kind of clip that the host looks for among the music
local MUSIC_CLIP = 4

-- Fractions of the music's volume: the present one, and the one that it fades to
local volume, goal = 1, 1

-- The piece that comes next, and the time from which it may
local nextPiece, startsAt

local wasLoading = false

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

-- The host holds the sounds of a paused battle; this holds its music as well.
function Sound.HoldMusic(isHeld)
  if isHeld then SoundController.Instance:BGMPause() else SoundController.Instance:BGMReplay() end
end

-- The name of the music that plays, or nil
function Sound.Piece()
  local clip = SoundController.Instance.mBGMResource
  return clip and clip.Name
end

-- Fades over to another piece of "Audio/BGM", after some seconds of silence.
function Sound.ChangeMusic(piece, silence)
  nextPiece, startsAt = piece ~= Sound.Piece() and piece or nil, Engine.Time.RealNow + (silence or 0)
end

-- Fades the music to a fraction of its volume.
function Sound.FadeMusic(fraction)
  goal = fraction
end

local function setVolume(fraction)
  volume = fraction
  manager().BgVolume = MUSIC_VOLUME * fraction
end

-- Silences the music at once and until it is faded in, since the host is about to change it without loading a scene.
function Sound.CutMusic()
  nextPiece, goal = nil, SILENCE
  setVolume(SILENCE)
end

-- Between two scenes the music is silent, so that nobody hears how the host changes it.
UpdateBeat:Add(function()
  local isLoading = Cover.IsShown()
  if isLoading and not wasLoading then
    nextPiece, goal = nil, 1
  end
  wasLoading = isLoading
  local wanted = (nextPiece or isLoading) and SILENCE or goal
  if volume ~= wanted then
    local step = Engine.Time.RealDelta / (isLoading and FADE_FOR_SCENE or FADE)
    setVolume(math.max(math.min(wanted, volume + step), volume - step))
  elseif nextPiece and Engine.Time.RealNow >= startsAt then
    SoundController.Instance:BGMPlay(nextPiece, MUSIC_CLIP)
    nextPiece = nil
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
