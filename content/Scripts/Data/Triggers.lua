-- Magic that equipment adds to the commander's gun. Numbers from 22000 on work by chance on a hit, from 23000 on after a number of hits, from 24000 on while
-- the player rests. Value 2 is a percentage of the magic power, value 3 seconds or a percentage of hit points; for the third kind, value 1 is shots a second.

require "Logic/Lines"

local kinds = { [22] = { 20, 30, 3 }, [23] = { 20, 40, 3 }, [24] = { 2, 5, 10 } }

-- A line: name | picture | numbers, each stronger than the one before it of the same kind | description: {x} is the result with the magic power, {2} and {3}
-- are values.
local triggers = {}

-- The elements, from earth to dark, by colour of the picture. Magic in other colours has none.
local colours = { green = 1, blue = 2, red = 3, teal = 4, gold = 5, violet = 6 }

-- The badges that number the pictures.
local numerals = { "", "two", "three", "four", "five", "six" }

Lines.Each([[
Second Blow/重击 | fist/red | 22004 22011 23006 | Strikes once more for {x}./再次打击，造成{x}伤害。
Shove/击退 | back/teal | 22000 22002 | Throws the enemy back and strikes for {x}./击退敌人并造成{x}伤害。
Shackles/镣铐 | chain/steel | 22001 | Strikes for {x} and holds in place for {3} seconds./造成{x}伤害并定身{3}秒。
Frost/霜冻 | frost/blue | 22003 | Strikes for {x} and slows for {3} seconds./造成{x}伤害并减速{3}秒。
Brittle/脆弱 | broken/violet | 22005 | Strikes for {x}; the enemy suffers more for {3} seconds./造成{x}伤害，{3}秒内敌人受伤增加。
Unmasking/揭破 | mask/gold | 22006 | Strikes for {x} and takes all blessings away./造成{x}伤害并驱散所有增益。
Disarming/缴械 | trap/steel | 22007 | Strikes for {x}; the enemy can't attack for {3} seconds./造成{x}伤害，{3}秒内敌人无法攻击。
Stun/眩晕 | star/gold | 22008 22012 23000 23002 | Strikes for {x} and stuns for {3} seconds./造成{x}伤害并眩晕{3}秒。
Weakness/虚弱 | skull/violet | 22009 23003 | Strikes for {x} and weakens for {3} seconds./造成{x}伤害并虚弱{3}秒。
Wildfire/野火 | flame/red | 22010 23016 | Strikes for {x} and burns; the fire leaps on to others./造成{x}伤害并点燃，火焰会蔓延。
Last Blow/终结 | scythe/violet | 22013 23001 23007 | Strikes for {x}; below {3}% health all but bosses fall./造成{x}伤害，非首领生命低于{3}%即死。
Ice Burst/冰爆 | spikes/teal | 22014 22015 23008 23009 | Bursts for {x} and slows all around for {3} seconds./爆裂造成{x}伤害，周围敌人减速{3}秒。
Fire Burst/炎爆 | torch/red | 22016 23010 | Bursts for {x} and burns all around for {3} seconds./爆裂造成{x}伤害，灼烧周围敌人{3}秒。
Burst/爆裂 | burst/gold | 22017 23011 | Bursts for {x} among the enemies./在敌群中爆裂，造成{x}伤害。
Dread/恐惧 | ghost/violet | 22018 23012 | Bursts for {x} and frightens for {3} seconds./爆裂造成{x}伤害并恐惧{3}秒。
Dull Blades/钝刃 | dagger/blue | 22019 23013 | Bursts for {x}; nobody near can attack for {3} seconds./爆裂造成{x}伤害，附近敌人{3}秒内无法攻击。
Bulwark/壁垒 | tower/gold | 22020 23020 | Bursts for {x} and shields the wall./爆裂造成{x}伤害，并为城墙附加护盾。
Mercy/慈悲 | heal/green | 22021 23021 | Bursts for {x} and heals your side./爆裂造成{x}伤害并治疗己方。
Deep Wound/重创 | drop/red | 22022 23022 | Bursts for {x}; wounds bleed for {3} seconds./爆裂造成{x}伤害，伤口流血{3}秒。
Gale/烈风 | tornado/teal | 22023 23017 23023 | Bursts for {x} and blows the enemies away./爆裂造成{x}伤害并吹退敌人。
Piercing/贯穿 | spear/steel | 22024 22025 23024 23025 | Bursts for {x}; part of it is unstoppable./爆裂造成{x}伤害，其中一部分无法抵挡。
Splinters/碎片 | gem/blue | 23004 | Strikes for {x}; half of that hits all around./造成{x}伤害，一半波及周围。
Bad Company/池鱼之殃 | people/violet | 23005 | All around the target suffer {x}, and later blows hurt them more./被击中者周围的敌人承受{x}伤害，且更易受伤。
Thunderbell/雷钟 | bell/gold | 23014 23018 | Bursts for {x} and stuns all around for {3} seconds./爆裂造成{x}伤害，周围敌人眩晕{3}秒。
Gloom/阴霾 | cloud/violet | 23015 | Bursts for {x} and weakens all around for {3} seconds./爆裂造成{x}伤害，周围敌人虚弱{3}秒。
Harvest/收割 | axe/red | 23019 | Bursts for {x}; below {3}% health all but bosses fall./爆裂造成{x}伤害，非首领生命低于{3}%即死。
Steady Hand/稳手 | arrow/steel | 24000 24001 24005 24011 | The gun fires {1} times a second./火枪每秒射击{1}次。
Mason/石匠 | hammer/steel | 24002 | The gun fires, and the wall heals {x} a second./火枪射击，城墙每秒恢复{x}生命。
Field Doctor/军医 | plus/green | 24003 | The gun fires, and allies heal {x} a second./火枪射击，己方每秒恢复{x}生命。
War Song/战歌 | horn/gold | 24004 24010 24021 24022 24024 24025 | The gun fires, and heroes strike {x} harder./火枪射击，英雄攻击提高{x}。
Banner/战旗 | banner/red | 24023 | The gun fires, and heroes strike {2}% harder./火枪射击，英雄攻击提高{2}%。
Fairy Song/仙歌 | butterfly/teal | 24006 24012 | The gun fires, and fairies strike {x} harder./火枪射击，精灵攻击提高{x}。
Thoughts/沉思 | book/violet | 24007 24013 | The gun fires, and magic strikes {2}% harder./火枪射击，法术伤害提高{2}%。
Growing Wall/生长之墙 | wall/gold | 24008 24014 | The gun fires, and each second the wall's shield is whole again./火枪射击，城墙护盾每秒补满。
Thick Skin/厚皮 | shield/blue | 24009 24015 | The gun fires, and heroes suffer {x} less from each blow./火枪射击，英雄每次受伤减少{x}。
Sharp Eyes/锐目 | eye/gold | 24016 | The gun fires, and heroes' critical hits hurt more./火枪射击，英雄暴击更强。
Marksman/神射手 | target/red | 24017 24019 | The gun fires, and its critical hits hurt {3}% more./火枪射击，其暴击伤害提高{3}%。
Fairy Eyes/仙目 | eye/teal | 24018 | The gun fires, and the fairies' critical hits hurt more./火枪射击，精灵暴击更强。
Patience/耐心 | clock/violet | 24020 | The gun rests and fills your burst; the wall keeps a shield./火枪休息并积蓄爆发，城墙保有护盾。
]], function(named, look, numbers, description)
  local name, ranks = Lines.Text(named), {}
  for place, id in ipairs(Lines.Words(numbers)) do
    local kind = math.floor(id / 1000)
    local rank, values = (ranks[kind] or 0) + 1, kinds[kind]
    ranks[kind] = rank
    triggers[id] = {
      values[1] * (description:find("{1}") and 1 + (rank - 1) * .25 or 1), values[2] * (1 + (rank - 1) * .2), description:find("{3}%%") and id < 24000 and 10 or values[3], id = id, rank = rank,
      -- The signs of Commander.growth. The seconds of a curse and the limit of a deadly blow don't grow.
      grows = { description:find("{1}") and "+" or "", description:find("{2}") and "+" or "x", id >= 24000 and description:find("{3}%%") and "+" or "" },
      element = colours[look:match("/(.+)")] or 0,
      -- All kinds are in one list, so those with the same name are numbered, and so are their pictures.
      name = place > 1 and Texts.Joined(name, place) or name, icon = "icon:" .. look .. "/hex//" .. numerals[place], description = Lines.Text(description),
    }
  end
end)

for id, row in pairs(triggers) do
  row.radius = (id >= 22014 and id < 23000 or id >= 23004 and id < 24000) and 4 or 0
end
-- Four kinds add value 1 to their damage. Their description doesn't name it, so it is nothing.
for _, id in ipairs { 22000, 22001, 23000, 23001 } do
  triggers[id][1] = 0
end
-- The splinters' share of the damage, in percent.
triggers[23004][3] = 50
-- The second magic of this kind blows away only the target, but far.
triggers[23023].description = Texts.Either("Bursts for {x} and blows the target far away.", "爆裂造成{x}伤害，并将被击中者远远吹飞。")
-- The second magic of these kinds does more than the first.
triggers[24014].description = Texts.Either("The gun fires, the wall suffers {3}% less, and each second its shield is whole again.", "火枪射击，城墙受伤减少{3}%，护盾每秒补满。")
triggers[24015].description = Texts.Either("The gun fires, and heroes suffer {3}% and {x} less from each blow.", "火枪射击，英雄每次受伤减少{3}%，再减{x}。")
triggers[24019].description = Texts.Either("The gun fires, its critical hits hurt {3}% more, and magic strikes {2}% harder.", "火枪射击，其暴击伤害提高{3}%，法术伤害提高{2}%。")

-- Automatic fire, for commanders who move and have no other magic that shoots.
triggers[24101] = { 6, 0, 0, grows = { "", "", "" }, radius = 0, element = 0 }

return { TriggerConfig = triggers }
