return [[
Shard of {1} = {1}의 조각
Gold = 골드
Diamond = 다이아
]]
