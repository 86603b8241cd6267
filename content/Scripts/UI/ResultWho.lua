-- Below a battle's result: who has decided it, with those who stand beside him.

ResultWho = {}

local function part(result, path, class)
  return Screen.Part(result.SceneObject, path, class)
end

-- Of the floor below the result, of a strip that lies there, and of the tallest figures, in the interface's units.
local Floor, OnStrip, Tall = -880, -724, 800

-- How large those are who stand beside the one who decided it.
local Beside = 7.5

-- Where a long result leaves less room than this share of their size below its buttons, they stand at both sides of its crown or broken shield, above all words.
local Least, AboveWords, SizeThere, Aside = .5, 424, .42, 385

-- In the cloth that he fought in.
local function figureOf(unit)
  return Parts.Unit(unit.armyID).figure .. (unit.IsTwin and FigureRenderer.Twin or "")
end

-- Of a side's heroes those who still stand, the best first. Whoever falls with the last blow has no life left.
local function standing(battle, isMine)
  local units = {}
  for _, hero in pairs(battle.heros) do
    if hero and hero.isMyCamp == isMine and hero.HP > 0 and not hero.IsDead then
      units[#units + 1] = hero
    end
  end
  return BattleTeam.BestFirst(units)
end

-- The next best; beside a commander without heroes, the fairies that he brought.
local function companions(battle, who)
  local figures = {}
  for _, unit in ipairs(standing(battle, who.isMyCamp)) do
    figures[#figures + 1] = unit.armyID ~= who.armyID and figureOf(unit) or nil
  end
  for _, id in ipairs(#figures == 0 and who.isMyCamp and battle.fairyLeft and Player.beside or {}) do
    figures[#figures + 1] = GetTableData("FairyConfig", id, "figure")
  end
  return figures
end

-- Of whoever has struck and still fights.
local function strongestLeft(battle)
  local foes = {}
  for _, unit in pairs(battle.unitList) do
    if not unit.isMyCamp and not unit.IsDead and unit.record.causeDamageTotal > 0 then
      foes[#foes + 1] = unit
    end
  end
  return BattleTeam.BestFirst(foes)[1]
end

local function pose(result, name, figure, mood)
  local place = "Who/Figures/" .. name
  part(result, place).Active = figure ~= nil
  if figure then
    part(result, place, "FigureRenderer").Figure = figure
    part(result, place, "Animator"):SetTrigger(mood)
  end
end

-- Who decided it stands below: the best of the own side celebrates, unless it wasn't enough, and the strongest enemy gloats; neither if he has fallen himself.
-- A campaign's result needs the room itself. A boss may have left others behind who went on.
function ResultWho.Show(result, win, isPassed)
  local battle = BattleManager.Instance
  local best, who = battle:GetDamageMaker(win), nil
  local isUp = best and not best.IsDead
  if win then
    who = isUp and best or standing(battle, true)[1] or best
  else
    who = BattleTeam.FoesLeft(battle)[1] or isUp and best or battle.boss or strongestLeft(battle)
  end
  local isShown = not ModeRules.Current.IsCampaign and who ~= nil
  part(result, "Who").Active = isShown
  if isShown then
    local floor = (ResultStrip.card or ResultStrip.change) and OnStrip or Floor
    part(result, "Who").Transform.LocalPosition = Vector3(0, floor, 0)
    local unit, others = Parts.Unit(who.armyID), companions(battle, who)
    local mood = who.isMyCamp and not isPassed and "Stun" or "Win"
    local size = unit.isBoss and 5.2 or unit.leads and 8 or 10
    pose(result, "Figure", figureOf(who), mood)
    pose(result, "Left", others[1], mood)
    pose(result, "Right", others[2], mood)
    -- The sections find their places in the next frames. What is left below the buttons is his; in a wide window, below the mark and its stars.
    StartRoutine(function()
      coroutine.yield(.1)
      local last, half = result.btnRoot.SceneObject, 65
      if Leaves.AreSideBySide then
        last, half = result.starRoot, 190
      end
      if not last.IsDestroyed then
        local bottom = last.ActiveInHierarchy and result.SceneObject.Transform:InverseTransformPoint(last.Transform.Position).Y - half or 0
        local scale = math.min(1, (bottom - floor) / Tall)
        local isCrowded = scale < Least
        local content = part(result, "Content").Transform
        local place, larger = content.LocalPosition, content.LocalScale.Y
        local aside = Aside * larger
        scale = isCrowded and SizeThere * larger or scale
        part(result, "Who").Transform.LocalPosition = Vector3(place.X, isCrowded and place.Y + AboveWords * larger or floor, 0)
        part(result, "Who/Spot", "Picture").Alpha = isCrowded and 0 or 1
        part(result, "Who/Figures/Figure").Transform.LocalPosition = Vector3(isCrowded and -aside or 0, 0, 0)
        part(result, "Who/Figures/Figure", "FigureRenderer").UnitsPerHeight = size * scale
        part(result, "Who/Figures/Left").Active = others[1] ~= nil and not isCrowded
        part(result, "Who/Figures/Right").Transform.LocalPosition = isCrowded and Vector3(aside, 0, 0) or Vector3(290, 44, 0)
        for _, side in ipairs { "Left", "Right" } do
          part(result, "Who/Figures/" .. side, "FigureRenderer").UnitsPerHeight = Beside * scale
        end
      end
    end)
  end
end
