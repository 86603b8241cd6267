-- How strength grows, for heroes and monsters alike, and the constants of the battle's formulas.

Balance = { maxLevel = 260 }

-- The level of what a player uses at a place of the campaign, if he spends what he wins: the server's Players.PriceAt pays for as much.
function Balance.LevelAt(stage, difficulty)
  return ((difficulty or 1) - 1) * 40 + 1 + (stage - 1) / 5
end

-- A way through points, straight from each to the next.
function Balance.Between(points, x)
  local i = 1
  while points[i + 2] and points[i + 1][1] < x do
    i = i + 1
  end
  local from, to = points[i], points[i + 1]
  return from[2] + (to[2] - from[2]) * (x - from[1]) / (to[1] - from[1])
end

-- Other modes ask for more than the wall does: nine heroes, magic, cannons. In the beginning these join him faster than he can pay for them, and
-- their mean stays behind. Foes have that level there: who lags behind it loses.
local joining = { { 1, 1 }, { 10, 2.1 }, { 20, 3.4 }, { 30, 5.3 }, { 50, 9.3 }, { 70, 13.8 } }

function Balance.MeanAt(stage, difficulty)
  return (difficulty or 1) == 1 and stage < joining[#joining][1] and Balance.Between(joining, stage) or Balance.LevelAt(stage, difficulty)
end

-- By then the houses of whoever spends what he wins lift all that is his, and his enemies are as much stronger.
local built = { { 10, 1 }, { 18, 1.04 }, { 30, 1.085 } }

function Balance.Built(stage, difficulty)
  return Balance.Between(built, (difficulty or 1) == 1 and math.max(10, math.min(30, stage)) or 30)
end

-- Hit points and attack of this level against those of level 1.
function Balance.Growth(level)
  return (1 + 0.12 * (level - 1)) ^ 1.4
end

-- The same for ratings, of which only the difference to the other side counts.
function Balance.Rating(level)
  return 1 + 0.03 * (level - 1)
end

-- What magic and bullets gain besides, as whoever casts them grows, too.
function Balance.Practice(level)
  return (1 + 0.05 * (level - 1)) ^ 0.5
end

-- Where heroes fight heroes, everybody lasts longer: many blows shall decide, not who casts first.
Balance.MatchLife = 3

-- Others have had more practice: so much of their strength makes a fair match at the same level.
Balance.RivalShare = .74

-- Before the wall they stand against wave after wave. The wall itself has as much of them as without it.
Balance.WallLife = 2.4

-- Which element each of them beats: the first four in a ring, light and dark each other.
Balance.Beats = { 2, 3, 4, 1, 6, 5 }

function Balance.BeatenBy(element)
  for other, beaten in ipairs(Balance.Beats) do
    if beaten == element then
      return other
    end
  end
end

-- A rating of so much halves what it works on.
for _, name in ipairs { "CDReduce", "CostReduce" } do
  BattleConst[name .. "A"], BattleConst[name .. "B"] = 1000, 1500
end
-- A rating of so much doubles it.
for _, name in ipairs { "VerySpeed", "Cure" } do
  BattleConst[name .. "A"], BattleConst[name .. "B"] = 1 / 1000, 1 / 1500
end
-- A critical hit does this many times a plain one, and a little more with every point of roll-over.
BattleConst.CriDamA, BattleConst.CriDamB = 1.5, 1.5
BattleConst.CriDamFactorA, BattleConst.CriDamFactorB = 0.001, 0.001
BattleConst.WallHeroHpFactor = 30 / Balance.WallLife
BattleConst.RestrainAtk, BattleConst.RestrainDef = 0.01, 0.01
BattleConst.SkyPVPDamageReduce = 10
