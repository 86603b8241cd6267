-- What battles give. Items below 100 are counted, not carried; 100 to 199 raise things; an item with a hero's number is a shard of that hero.

require "Logic/Lines"

local items = {}
Lines.Each([[
1 Gold/金币 | coin/gold 1 0 | Every new level costs some./每次升级都需要。
2 Diamond/钻石 | gem/blue 4 0 | Rare and sought after./稀有而抢手。
101 Star Dust/星尘 | potion/blue 2 3 | Makes heroes stronger./用于强化英雄。
102 Iron Ore/铁矿 | ore/steel 1 3 | Makes all your gear stronger./用于强化装备。
103 Rune Ink/符文墨 | quill/violet 2 3 | Makes magic cards stronger./用于强化卡牌。
104 Honeydew/甘露 | drop/teal 2 3 | Fairies love it, and it makes them stronger./用于强化精灵。
]], function(named, look, description)
  local id, name = Lines.Named(named)
  local icon, rarity, kind = table.unpack(Lines.Words(look))
  items[id] = { id = id, name = name, icon = "icon:" .. icon .. "/plain", rarity = rarity, kind = kind, description = Lines.Text(description) }
end)

for id, hero in pairs(require("Data/Heroes").HeroConfig) do
  items[id] = {
    id = id, name = (Texts.Either("Shard of {1}", "{1}碎片"):gsub("{1}", hero.name)), icon = hero.icon, rarity = 3, kind = ItemType.HeroCrack,
    description = Texts.Either("Thirty of them bring this hero to you.", "集齐三十片即可召唤英雄。"),
  }
end

-- Things that are won only once are items, too, as the cards of battles and their chests show them.
local function things(list, offset, rows, description)
  for id, row in pairs(rows) do
    items[offset + id] = {
      id = offset + id, name = row.name, icon = row.icon, rarity = row.quality or list == "heroes" and 5 or 4, kind = ItemType.Material, list = list, thing = id,
      description = description or row.description,
    }
  end
end
local stuff = require("Data/Cards")
things("triggers", 100000, require("Data/Triggers").TriggerConfig, Texts.Either("New magic for your gun.", "火枪的新魔法。"))
things("heroes", 100000, require("Data/Heroes").HeroConfig)
things("cards", 100000, stuff.CardConfig, Texts.Either("A new card for your hand.", "可加入手牌的新卡。"))
things("sets", 100000, require("Data/Sets").SetConfig)
things("fairies", 190000, stuff.FairyConfig, Texts.Either("A new fairy at your side.", "与你并肩的新精灵。"))
things("cannons", 190000, stuff.CannonConfig, Texts.Either("A new cannon for your wall.", "为城墙添置的新大炮。"))

return { ItemConfig = items }
