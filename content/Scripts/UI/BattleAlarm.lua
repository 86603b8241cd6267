-- Tells when enemies strike the wall, when it won't hold much longer, and when it is mended: a word, a light along its edge, a sound.

BattleAlarm = {}

-- After so many seconds without a blow, the next one is news again. Below this share the wall is weak.
local Quiet, Weak = 12, .45

-- It is news when it is whole again, and so much of it came back at once: as the boss comes.
local Mended = .05

function BattleAlarm.Wire(screen)
  local sign, edge = screen:Find("Drawer/Alarm"), screen:Find("Field/Edge")

  local function shine(wall, colour)
    screen:Find("Field/Edge", "Picture").SpriteName = "alarm." .. colour
    UIFollow.Place(edge.Transform, wall.position, Vector3(0, 0, 0))
    edge.Active = false
    edge.Active = true
  end

  local function tell(text, sound, colour, badge)
    screen:Find("Drawer/Alarm", "Picture").SpriteName = "tag." .. colour
    screen:Find("Drawer/Alarm/Sign", "Picture").SpriteName = "badge." .. badge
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
          shine(wall, "red")
          if wall.HPPct < Weak and not wasWeak then
            tell("wallWeak", "wall_crack", "red", "alert")
          elseif Clock.Now - struckAt > Quiet then
            tell("wallStruck", "wall_crack", "red", "alert")
          end
          struckAt, wasWeak = Clock.Now, wall.HPPct < Weak
        elseif before > 0 and wall.HPPct == 1 and left > before + wall.MaxHP * Mended then
          shine(wall, "green")
          tell("wallMended", "heal", "green", "heart")
          wasWeak = false
        end
        before = left
      else
        before, sign.Active = 0, false
      end
      coroutine.yield(.25)
    end
  end)
end
