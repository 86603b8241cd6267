-- Decides which sound is played when. The class of the same name plays it; how loud it is stands with the sound, in content/Sound.

SoundManager = SoundManager or {}

local function player()
  return LuaHelper.GetSoundManager()
end

local function effect(name)
  player():PlaySound(name, "", AppConst.efVolume, 0, 1)
end

-- Loads sounds, one in each frame: none of them is needed at once.
local function store(names)
  StartRoutine(function()
    for name in names:gmatch("%S+") do
      player():StoreSound(name, "")
      coroutine.yield(0)
    end
  end)
end

-- Buttons that don't sound like the others.
local clicks = { Close = "panel_close", Return = "panel_close", Settings = "panel_open", Town = "panel_open", BackToMenu = "panel_open" }

function SoundManager.Prepare()
  -- These calls read the player's settings.
  player():CanPlayBackSound()
  player():CanPlaySoundEffect()
  player():SetUIClickFun(function(thing) effect(clicks[thing.Name] or "button") end)
  -- The first throw of the dice is seen for a moment only: its sound would come too late.
  store "button panel_open panel_close dice_throw dice dice_rest"
end

-- Counts what was played on the music's channel or in its place.
local turn = 0

function SoundManager.Music(name)
  turn = turn + 1
  SoundManager.current = name
  player():PlaySound(name, "", AppConst.bgVolume, 1, 1)
end

-- Sets the volumes, from 0 to 1.
function SoundManager.SetVolumes(music, effects)
  player():SetBackSound(music)
  if effects ~= AppConst.efVolume then
    player():SetSoundEffect(effects)
    effect("coins")
  end
  SoundManager.Music(SoundManager.current)
end

SoundManager.Effect = effect

-- Seconds from the end of a battle to the town's music. A result that goes on by itself has gone by then.
local Reading = 12

-- A piece that is played once, in place of the music. Who stays to read the result hears music again.
local function sting(name)
  player():FadeOutBG(.3)
  effect(name)
  turn = turn + 1
  local mine = turn
  StartRoutine(function()
    coroutine.yield(Reading)
    if turn == mine then
      SoundManager.Music("town")
    end
  end)
end

-- Battles

function SoundManager.PrepareBattleSound()
  store [[
    gun cannon shot arrow arrow_hit sword blunt hit crit wall_hit burst explosion explosion_big quake fire ice water thunder wind poison
    light dark roots heal shield buff debuff stun summon die_slime die_imp die_wolf die_golem die_bat die_toadstool die_boss die_hero
    wall_crack wall_fall last_hit boss_enter loot
    wave wall_alarm new_level count_go chest warning stage_won victory defeat card_earth card_water card_fire card_wind card_light card_dark
  ]]
end

-- Each kind of land has its own music.
function SoundManager.PlaySmallBattle()
  SoundManager.Music(GetTableData("SceneInfoConfig", GameData.battleSceneName, "music") or "battle")
end

function SoundManager.PlayBossBattle()
  SoundManager.Music("boss")
end

local stars = 0

function SoundManager.PlayBattleWin()
  stars = 0
  sting(ModeRules.Current.IsCampaign and "stage_won" or "victory")
end

function SoundManager.PlayBattleFail()
  sting("defeat")
end

-- The warning before the boss; the program fades the music meanwhile.
function SoundManager.PlayBattleWarn()
  effect("warning")
end

function SoundManager.PlayZiDanBiu()
  effect("gun")
end

function SoundManager.PlayUseCard(id)
  effect("card_" .. (Lines.elements[GetTableData("CardConfig", id, "element")] or "light"))
end

-- A hero's call, by his homeland: the first digits of his id, or the whole id for exceptions. CallPause: seconds between two calls.
local homelands = {
  [100] = "north", [101] = "nile", [102] = "greece", [103] = "east", [104] = "islands", [105] = "ganges",
  [10501] = "harvest", [10502] = "harvest", [10509] = "north", [10510] = "north",
  [10511] = "winter", [10512] = "winter", [10514] = "winter",
}
local CallPause = 4
local lastCall = -CallPause

function SoundManager.CallOf(hero)
  return "call_" .. (homelands[hero] or homelands[math.floor(hero / 100)] or "north")
end

-- Plays the hero's call. The sounds of the skill itself belong to its effects.
function SoundManager.PlayUseSkill(id)
  local hero = math.floor(id / 10)
  if Clock.RealTime - lastCall >= CallPause and GetTableData("HeroConfig", hero) then
    lastCall = Clock.RealTime
    player():PlayHeroSound(SoundManager.CallOf(hero), "", AppConst.efVolume)
  end
end

-- Called for each star that is won.
function SoundManager.PlayerMusic(name)
  stars = stars % 3 + 1
  effect("star" .. stars)
end
