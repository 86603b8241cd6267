-- By level: the factors for the values of monsters.

require "Logic/Balance"

local power = {}
for level = 1, Balance.maxLevel do
  local row = { qualiProperFactor = Balance.Rating(level), levelProperFactor = level, expMultiper = Balance.Growth(level) ^ 0.8 }
  for _, name in ipairs { "hp", "atk", "magicPower", "dexterity" } do
    row[name .. "Multiper"] = Balance.Growth(level)
    row[name .. "MultiperSky"] = Balance.Growth(level) ^ 1.1 * 0.4
    row[name .. "MultiperPeak"] = Balance.Growth(level) * 1.2
  end
  power[level] = row
end

return { MonsterPowerConfig = power }
