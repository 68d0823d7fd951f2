-- The sounds of the screens, and the player's switches for them and for the music. The host gives each scene its music itself.

Sound = {}

local MUSIC, EFFECTS = "QEV_BackSound", "QEV_SoundEffect"

-- They leave room for each other: a battle has dozens of sounds at once.
local MUSIC_VOLUME, EFFECT_VOLUME = 0.6, 0.6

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

function Sound.SetMusic(isOn)
  Engine.Preferences.Set(MUSIC, isOn and 1 or 0)
  manager().BgIsOpen = isOn
end

function Sound.SetEffects(isOn)
  Engine.Preferences.Set(EFFECTS, isOn and 1 or 0)
  manager().EffectIsOpen = isOn
end
