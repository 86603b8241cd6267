-- How strength grows, for heroes and monsters alike, and the constants of the battle's formulas.

Balance = { maxLevel = 260 }

-- The level that the player's things should have at a campaign stage if he spends what he wins. The server's Players.PriceAt assumes the same.
function Balance.LevelAt(stage, difficulty)
  return ((difficulty or 1) - 1) * 40 + 1 + (stage - 1) / 5
end

-- Linear interpolation between points { x, y }.
function Balance.Between(points, x)
  local i = 1
  while points[i + 2] and points[i + 1][1] < x do
    i = i + 1
  end
  local from, to = points[i], points[i + 1]
  return from[2] + (to[2] - from[2]) * (x - from[1]) / (to[1] - from[1])
end

-- Other modes ask for more than the wall does: nine heroes, magic, cannons. At first the player gets these faster than he can pay for their levels, so
-- their mean level stays below LevelAt. The opponents in those modes have that mean. Points: stage, level.
local joining = { { 1, 1 }, { 10, 2.1 }, { 20, 3.4 }, { 30, 5.3 }, { 50, 9.3 }, { 70, 13.8 } }

function Balance.MeanAt(stage, difficulty)
  return (difficulty or 1) == 1 and stage < joining[#joining][1] and Balance.Between(joining, stage) or Balance.LevelAt(stage, difficulty)
end

-- How much the town strengthens a player who spends what he wins, and therefore his enemies. Points: stage, factor.
local built = { { 10, 1 }, { 18, 1.04 }, { 30, 1.085 } }

function Balance.Built(stage, difficulty)
  return Balance.Between(built, (difficulty or 1) == 1 and math.max(10, math.min(30, stage)) or 30)
end

-- The factor for hit points and attack at a level; 1 at level 1.
function Balance.Growth(level)
  return (1 + 0.12 * (level - 1)) ^ 1.4
end

-- The same for ratings, of which only the difference to the other side counts.
function Balance.Rating(level)
  return 1 + 0.03 * (level - 1)
end

-- What magic and bullets gain by their own level, besides the growth of their caster.
function Balance.Practice(level)
  return (1 + 0.05 * (level - 1)) ^ 0.5
end

-- The factor for hit points where heroes fight heroes: many blows decide, not the first skill.
Balance.MatchLife = 3

-- The share of a rival's strength that makes a fair match at the same level.
Balance.RivalShare = .74

-- The factor for the hit points of heroes at the wall, who face wave after wave. WallHeroHpFactor divides by it: what they add to the wall stays the same.
Balance.WallLife = 2.4

-- The element that each element beats: the first four in a ring, light and dark each other.
Balance.Beats = { 2, 3, 4, 1, 6, 5 }

function Balance.BeatenBy(element)
  for other, beaten in ipairs(Balance.Beats) do
    if beaten == element then
      return other
    end
  end
end

-- The ratings that halve cooldowns and costs, in both sets of constants.
for _, name in ipairs { "CDReduce", "CostReduce" } do
  BattleConst[name .. "A"], BattleConst[name .. "B"] = 1000, 1500
end
-- The ratings that double attack speed and healing, as reciprocals.
for _, name in ipairs { "VerySpeed", "Cure" } do
  BattleConst[name .. "A"], BattleConst[name .. "B"] = 1 / 1000, 1 / 1500
end
-- The damage factor of a critical hit, and its growth with every point of roll-over.
BattleConst.CriDamA, BattleConst.CriDamB = 1.5, 1.5
BattleConst.CriDamFactorA, BattleConst.CriDamFactorB = 0.001, 0.001
BattleConst.WallHeroHpFactor = 30 / Balance.WallLife
BattleConst.RestrainAtk, BattleConst.RestrainDef = 0.01, 0.01
BattleConst.SkyPVPDamageReduce = 10
