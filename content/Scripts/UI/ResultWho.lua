-- Shows the unit that decided the battle below its result, and others beside it.

ResultWho = {}

local function part(result, path, class)
  return Screen.Part(result.SceneObject, path, class)
end

-- In units of the interface: the floor below the result, the floor on top of the strip, and the height of the tallest figures.
local Floor, OnStrip, Tall = -880, -724, 800

-- The size of the figures beside the one in the middle.
local Beside = 7.5

-- If less than this share of their height is free below a long result, the figures stand at both sides of its crown or broken shield, above all texts.
local Least, AboveWords, SizeThere, Aside = .42, 424, .42, 385

-- A unit's figure, in the colours that it wore in the fight.
local function figureOf(unit)
  return Parts.Unit(unit.armyID).figure .. (unit.IsTwin and FigureRenderer.Twin or "")
end

-- The heroes of a side who still stand, the best first. One who falls with the last blow has no hit points left.
local function standing(battle, isMine)
  local units = {}
  for _, hero in pairs(battle.heros) do
    if hero and hero.isMyCamp == isMine and hero.HP > 0 and not hero.IsDead then
      units[#units + 1] = hero
    end
  end
  return BattleTeam.BestFirst(units)
end

-- The figures beside a unit: the next best heroes, or the fairies of a commander without heroes.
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

-- The enemy who has dealt most damage and still stands.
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

-- Whether a unit stands for the player's side. What his heroes or a guest have called doesn't.
local function isOurs(unit, battle)
  return unit.isHero and not unit.isPhantom or unit == battle:GetProtagonistUnit(battle.myCamp)
end

-- Shows who decided the battle: after a victory the player's best hero or his commander, who only celebrates if the goal was reached; after a defeat the
-- strongest enemy. If that one has fallen, another takes its place. A campaign's result has no room for figures.
function ResultWho.Show(result, win, isPassed)
  local battle = BattleManager.Instance
  local best, who = battle:GetDamageMaker(win), nil
  local isUp = best and not best.IsDead
  if win then
    who = isUp and isOurs(best, battle) and best or standing(battle, true)[1] or best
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
    local size = unit.isBoss and 4.7 or unit.leads and 8 or 10
    pose(result, "Figure", figureOf(who), mood)
    pose(result, "Left", others[1], mood)
    pose(result, "Right", others[2], mood)
    -- The sections find their places in the next frames. The figures get the room below the buttons; in a wide window, that below the crown and its stars.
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
