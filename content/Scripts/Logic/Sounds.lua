-- What is heard when. The class of the same name plays it.

SoundManager = SoundManager or {}

local function player()
  return LuaHelper.GetSoundManager()
end

local function effect(name, volume)
  player():PlaySound(name, "", volume or 0.7, 0, 1)
end

function SoundManager.Prepare()
  player():SetUIClickFun(function() effect("button", 0.5) end)
end

function SoundManager.Music(name)
  player():PlaySound(name, "", 0.6, 1, 1)
end

function SoundManager.Effect(name)
  effect(name)
end

function SoundManager.PlaySmallBattle()
  SoundManager.Music("battle")
end

function SoundManager.PrepareBattleSound()
end

function SoundManager.PlayBossBattle()
  SoundManager.Music("boss")
end

function SoundManager.PlayBattleWin()
  SoundManager.Music("victory")
end

function SoundManager.PlayBattleFail()
  SoundManager.Music("defeat")
end

function SoundManager.PlayBattleWarn()
  effect("wall_alarm")
end

function SoundManager.PlayZiDanBiu()
  effect("gun", 0.4)
end

function SoundManager.PlayUseSkill(id)
  effect("card_use")
end

-- Called for single moments: every star that is won.
function SoundManager.PlayerMusic(name)
  effect("reveal")
end
