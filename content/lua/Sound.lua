-- Music and the sounds of the interface, as the player has set them.

Sound = {}

local MUSIC, EFFECTS = "QEV_BackSound", "QEV_SoundEffect"

local playing

local function manager()
  return GameHost.LuaHelper.GetSoundManager()
end

function Sound.IsMusicOn()
  return manager():CanPlayBackSound()
end

function Sound.AreEffectsOn()
  return manager():CanPlaySoundEffect()
end

-- Plays a piece of "Audio/BGM" again and again, in place of the one before.
function Sound.PlayMusic(name)
  playing = "Audio/BGM/" .. name
  if Sound.IsMusicOn() then
    manager():PlayBacksound(playing, true)
  end
end

-- For a scene that has music of its own
function Sound.StopMusic()
  manager():PlayBacksound(playing, false)
end

-- Plays a sound of "Audio/Interface" once.
function Sound.Play(name)
  manager():Play(manager():LoadAudioClip("Audio/Interface/" .. name), { x = 0, y = 0, z = 0 })
end

function Sound.SetMusic(isOn)
  Engine.Preferences.Set(MUSIC, isOn and 1 or 0)
  manager():PlayBacksound(playing, isOn)
end

function Sound.SetEffects(isOn)
  Engine.Preferences.Set(EFFECTS, isOn and 1 or 0)
end
