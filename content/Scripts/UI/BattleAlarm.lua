-- Tells when enemies strike the wall, and when it won't hold much longer: a word, a light along its edge, a sound.

BattleAlarm = {}

-- After so many seconds without a blow, the next one is news again. Below this share the wall is weak.
local Quiet, Weak = 12, .45

function BattleAlarm.Wire(screen)
  local sign, edge = screen:Find("Drawer/Alarm"), screen:Find("Field/Edge")

  local function tell(text, sound)
    screen:SetText("Drawer/Alarm/Text", Texts.Get(text))
    sign.Active = false
    sign.Active = true
    SoundManager.Effect(sound)
  end

  StartRoutine(function()
    local before, struckAt, wasWeak = 0, -Quiet, false
    while not sign.IsDestroyed do
      local battle = BattleManager.Instance
      local wall = battle and battle.started and not battle.ended and battle.WallIsLine and battle.wall
      if wall then
        local left = wall.HP + wall.Shield
        if left < before then
          UIFollow.Place(edge.Transform, wall.position, Vector3(0, 0, 0))
          edge.Active = false
          edge.Active = true
          if wall.HPPct < Weak and not wasWeak then
            tell("wallWeak", "wall_crack")
          elseif Clock.Now - struckAt > Quiet then
            tell("wallStruck", "wall_crack")
          end
          struckAt, wasWeak = Clock.Now, wall.HPPct < Weak
        end
        before = left
      else
        sign.Active = false
      end
      coroutine.yield(.25)
    end
  end)
end
