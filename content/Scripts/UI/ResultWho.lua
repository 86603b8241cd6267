-- Shows the unit that decided the battle below its result, and others beside it.

ResultWho = {}

local function part(result, path, class)
  return Screen.Part(result.SceneObject, path, class)
end

-- In units of the interface: the floor below the result, the floor on top of the strip, and one unit of the figures' own sizes.
local Floor, OnStrip, Unit = -880, -745, 42

-- The size of the figures beside the one in the middle, and their distance from him: in a wide window, all three are larger.
local Beside, Aside, FarAside = 7.5, 290, 400

-- Shares of the height below the result: what a boss fills, and the most that anybody else does with his horns or hat. Raised weapons reach above that.
local Tall, Horned = .62, .8

-- The shares that those others fill up to the head, in the middle and beside it: horns make nobody smaller than the one next to him.
local InMiddle, AtSide = .58, .45

-- The farthest that a figure reaches to each side, and one at the window's edge. Between two others, his wings end this far from the middles of both.
local Broad, AtEdge, Apart = 12, 6, 1

-- With less room than this, the figures would be larger at both sides of the crown or broken shield, above all texts. So they stand there.
local Least, AboveWords, SizeThere, AsideThere, BroadThere = 180, 424, .42, 385, 3.7

-- From the middle of the stars' section to that of its text.
local BelowStars = 76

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
    -- A flat glow keeps off the strip's words.
    part(result, "Who/Spot").Transform.LocalScale = Vector3(1, floor == OnStrip and .45 or 1, 1)
    local unit, others = Parts.Unit(who.armyID), companions(battle, who)
    local mood = who.isMyCamp and not isPassed and "Stun" or "Win"
    local size = unit.isBoss and 4.7 or unit.leads and 8 or 10
    pose(result, "Figure", figureOf(who), mood)
    pose(result, "Left", others[1], mood)
    pose(result, "Right", others[2], mood)
    -- The figures get the room below the buttons; in a wide window, that below the crown and its stars.
    local function arrange()
      local content = part(result, "Content").Transform
      local middle, larger = content.LocalPosition, content.LocalScale.Y
      local last, half = result.btnRoot.SceneObject, 65
      if Leaves.AreSideBySide then
        last, half = result.starRoot, (BelowStars + result.starLabel.TextSize.Y / 2) * larger
      end
      local bottom = last.ActiveInHierarchy and result.SceneObject.Transform:InverseTransformPoint(last.Transform.Position).Y - half or 0
      local isCrowded = bottom - floor < Least
      -- Those beside him stand a little farther back.
      local behind = (bottom - floor) / 14
      local aside = Leaves.AreSideBySide and FarAside or Aside
      local function upToHead(size, share)
        return isCrowded and size or math.min(size, (bottom - floor) * share / Unit)
      end
      local function place(name, at, its, broad, tall)
        local figure = part(result, "Who/Figures/" .. name, "FigureRenderer")
        figure.Transform.LocalPosition = at
        figure.UnitsPerHeight = its * (isCrowded and SizeThere * larger or 1)
        figure.Room = isCrowded and Vector2(BroadThere * larger, Broad) or Vector2(broad, (bottom - floor) * tall / Unit)
      end
      part(result, "Who").Transform.LocalPosition = Vector3(middle.X, isCrowded and middle.Y + AboveWords * larger or floor, 0)
      part(result, "Who/Spot", "Picture").Alpha = isCrowded and 0 or 1
      part(result, "Who/Figures/Left").Active = others[1] ~= nil and not isCrowded
      local its, tall = upToHead(size, InMiddle), Horned
      if unit.isBoss then
        its, tall = size, Tall
      end
      place("Figure", Vector3(isCrowded and -AsideThere * larger or 0, 0, 0), its, others[1] and aside / Unit - Apart or Broad, tall)
      place("Left", Vector3(-aside, behind, 0), upToHead(Beside, AtSide), AtEdge, Horned)
      place("Right", isCrowded and Vector3(AsideThere * larger, 0, 0) or Vector3(aside, behind, 0), upToHead(Beside, AtSide), AtEdge, Horned)
    end
    -- The sections find their places in the next frames, and again when the window changes its shape.
    local seen, arranged
    Screen.Watch(part(result, "Who"), .1, function()
      local shape = UIRoot.ScreenSize.X / UIRoot.ScreenSize.Y
      if shape == seen and shape ~= arranged then
        arranged = shape
        arrange()
      end
      seen = shape
    end)
  end
end
