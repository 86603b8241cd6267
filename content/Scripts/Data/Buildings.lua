-- The town's buildings. A line is one: its number, its name in the scene and in the texts, the street that it stands on (1 leads from the hall
-- to the wall, 2 away from it) and the level of the hall that brings it.

local buildings = {}

Lines.Each([[
1 Hall | 0 | 1
2 Wall | 1 | 1
3 Heroes | 1 | 1
4 Forge | 1 | 1
5 Tavern | 1 | 2
6 Dice | 1 | 2
7 Observatory | 1 | 4
8 Mill | 1 | 4
9 Library | 2 | 1
10 Fairies | 2 | 1
11 Bakery | 2 | 3
12 Market | 2 | 3
13 Harbour | 2 | 5
]], function(head, street, hall)
  local id, key = head:match("^(%d+) (%a+)$")
  id = tonumber(id)
  buildings[id] = { id = id, key = key, streetId = tonumber(street), hall = tonumber(hall) }
end)

return { BuildingConfig = buildings }
