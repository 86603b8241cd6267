-- What battles give. Below 100 it is counted, not carried; 100 to 199 makes things stronger; a hero's number is a shard of that hero.

require "Logic/Lines"

local items = {}
Lines.Each([[
1 Gold/金币 | coin/gold 1 0 | Pays for everything./万用的货币。
2 Diamond/钻石 | gem/blue 4 0 | Rare and sought after./稀有而抢手。
101 Star Dust/星尘 | star/gold 2 3 | Heroes grow by it./用于强化英雄。
102 Iron Ore/铁矿 | ore/steel 1 3 | For weapons and armour./用于强化装备。
103 Rune Ink/符文墨 | quill/violet 2 3 | For magic cards./用于强化卡牌。
104 Honey Dew/甘露 | drop/teal 2 3 | Fairies love it./用于强化精灵。
]], function(named, look, description)
  local id, name = Lines.Named(named)
  local icon, rarity, kind = table.unpack(Lines.Words(look))
  items[id] = { id = id, name = name, icon = "icon:" .. icon .. "/plain", rarity = rarity, kind = kind, description = Lines.Text(description) }
end)

for id, hero in pairs(require("Data/Heroes").HeroConfig) do
  items[id] = {
    id = id, name = Texts.Either("Shard of " .. hero.name, hero.name .. "碎片"), icon = hero.icon, rarity = 3, kind = ItemType.HeroCrack,
    description = Texts.Either("Thirty of them call the hero.", "集齐三十片即可召唤英雄。"),
  }
end

return { ItemConfig = items }
