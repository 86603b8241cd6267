return [[
Shard of {1} = Осколок: {1}
Gold = Золото
Diamond = Алмаз
]]
