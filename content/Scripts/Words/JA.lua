return [[
Shard of {1} = {1}のかけら
Gold = ゴールド
Diamond = ダイヤ
]]
