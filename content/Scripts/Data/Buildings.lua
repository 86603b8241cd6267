-- The buildings of the town. A line: number, and name in the scene and in the keys of texts | the street on which it stands (1 leads from the hall to the wall,
-- 2 away from it; 0 is the hall's). Prices and the levels that open them are in Server/Town.lua.

require "Logic/Lines"

local buildings = {}

Lines.Each([[
1 Hall | 0
2 Wall | 1
3 Heroes | 1
4 Forge | 1
5 Tavern | 1
6 Dice | 1
7 Observatory | 1
8 Mill | 1
9 Library | 2
10 Fairies | 2
11 Bakery | 2
12 Market | 2
13 Harbour | 2
]], function(head, street)
  local id, key = head:match("^(%d+) (%a+)$")
  id = tonumber(id)
  buildings[id] = { id = id, key = key, streetId = tonumber(street) }
end)

return { BuildingConfig = buildings }
