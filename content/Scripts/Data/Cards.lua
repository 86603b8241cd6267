-- The commander's magic cards, cannons, fairies, and the magic that equipment adds to the gun. Numbers are those of the classes that do the work.

require "Logic/Lines"

local colours = { earth = "green", water = "blue", fire = "red", wind = "teal", light = "gold", dark = "violet" }
local elements = { earth = 1, water = 2, fire = 3, wind = 4, light = 5, dark = 6 }
local shapes = { line = MarkerType.Direction, circle = MarkerType.Circle, none = MarkerType.None, wall = MarkerType.WallForward,
  sector = MarkerType.Sector, row = MarkerType.Horizontal, column = MarkerType.Vertical }

-- Number and name | element, picture, quality | mana, seconds | shape and size | values | description. {x} is value 1 on the card's power.
local cards = {}
Lines.Each([[
1 Wall Shield/城墙护盾 | light tower 1 | 25 14 | none 0 | 6 0 8 | The wall takes {x} damage less for {3} seconds./{3}秒内为城墙抵挡{x}伤害。
2 Healing Rain/治愈之雨 | water rain 1 | 25 12 | circle 6 | 3 0 0 | Heals allies in the area by {x} over 5 seconds./5秒内为区域内队友恢复{x}生命。
3 Meteor/陨石 | fire meteor 2 | 30 10 | line 4 | 2.5 50 0 | A meteor strikes for {x} and scorches those around./陨石造成{x}伤害并波及周围。
4 Lightning/闪电 | wind bolt 2 | 30 12 | circle 5 | 2 0 2 | Strikes for {x} and stuns for {3} seconds./造成{x}伤害并眩晕{3}秒。
5 Rescue/救援 | light heal 1 | 20 10 | none 0 | 3 0 5 | Heals and shields the weakest ally by {x}./为最虚弱的队友恢复{x}生命并附加护盾。
6 Poison Cloud/毒云 | earth cloud 2 | 25 12 | circle 5 | .7 0 6 | A cloud that hurts for {x} a second, {3} seconds long./毒云每秒造成{x}伤害，持续{3}秒。
101 Curse/诅咒 | dark eye 2 | 20 14 | circle 7 | .3 0 6 | Weakens enemies and wears them down by {x} a second./削弱敌人，每秒造成{x}伤害。
103 War Drums/战鼓 | fire drum 2 | 25 16 | circle 8 | .5 0 8 | Allies hit {x} harder for {3} seconds./队友攻击提高{x}，持续{3}秒。
104 Shockwave/冲击波 | wind wave 2 | 25 12 | wall 15 | 2 0 0 | Pushes the enemies back and hurts them for {x}./击退敌人并造成{x}伤害。
105 Last Hope/最后希望 | light lantern 3 | 25 15 | none 0 | 2 50 6 | Shields the weakest ally by {x} and half its wounds./为最虚弱的队友附加{x}及其半数伤口的护盾。
109 Wildfire/野火 | fire flame 3 | 35 16 | circle 5 | 2 50 6 | Strikes for {x} and leaves a burning field./造成{x}伤害并留下火场。
110 Spring/泉水 | water drop 1 | 20 12 | none 0 | 3 0 5 | Heals {x} over 5 seconds./5秒内恢复{x}生命。
114 Brittle/脆弱 | earth broken 2 | 20 14 | circle 7 | .3 0 8 | Blows hurt enemies {x} more for {3} seconds./{3}秒内敌人受到的攻击伤害增加{x}。
116 Gust/狂风 | wind tornado 2 | 20 9 | wall 15 | 1.2 0 0 | Hurts for {x} and blows the enemies back./造成{x}伤害并吹退敌人。
121 Thorns/荆棘 | earth spikes 2 | 25 15 | circle 8 | .3 .3 8 | Whoever hits an ally is hurt in return./攻击队友者会受到反伤。
123 Awakening/复苏 | light ankh 4 | 45 30 | none 0 | 6 0 0 | Calls a fallen hero back with {x} hit points./以{x}生命唤回一名倒下的英雄。
201 Maelstrom/漩涡 | water swirl 4 | 40 20 | circle 7 | 5 3 0 | Drags the enemies together for {1} seconds./{1}秒内将敌人卷向中心。
207 Sandstorm/沙暴 | earth tornado 3 | 30 18 | circle 7 | .5 -30 6 | Enemies in it are slow and weak and lose {x} a second./敌人变慢变弱，每秒损失{x}生命。
209 Star Fall/星落 | light meteor 4 | 40 18 | circle 8 | 1.5 8 4 | {2} stars fall for {x} each./落下{2}颗星，每颗造成{x}伤害。
302 Haste/急速 | wind glass 3 | 30 25 | none 0 | 5 0 0 | Every card is {1} seconds nearer./所有卡牌冷却减少{1}秒。
308 Bastion/堡垒 | earth mountain 4 | 40 22 | none 0 | 5 20 8 | A shield of {x} for the wall, and stronger heroes upon it./城墙获得{x}护盾，墙上英雄更强。
312 Defiance/不屈 | dark fist 4 | 45 30 | none 0 | 3 0 6 | Nobody falls for {3} seconds./{3}秒内无人倒下。
330 Guardian/守护者 | light shield 4 | 40 25 | circle 3 | 1 30 15 | Calls a guardian for {3} seconds./召来守护者{3}秒。
416 King's Bane/弑王 | dark crown 5 | 50 25 | none 0 | 6 5 0 | Strikes the strongest enemy for {x}./对最强的敌人造成{x}伤害。
]], function(named, look, price, area, values, description)
  local id, name = Lines.Named(named)
  local element, symbol, quality = table.unpack(Lines.Words(look))
  local cost, cd = table.unpack(Lines.Words(price))
  local shape, radius = table.unpack(Lines.Words(area))
  local english, chinese = description:match("(.-)/(.+)")
  cards[id] = {
    id = id, name = name, icon = ("icon:%s/%s/round/%d"):format(symbol, colours[element], quality), description = Texts.Either(english, chinese),
    element = elements[element], quality = quality, cost = cost, cd = cd, markerType = shapes[shape], markerRadius = radius, values = Lines.Words(values),
  }
end)

-- Percent of the target's hit points, percent of the magic power, one of its own (percent of a blessing, seconds of a beam, of a stun).
local cannons = {}
Lines.Each([[
11 Thunderer/雷鸣炮 | 8 | 5 300 0
12 Herald/传令炮 | 8 | 4 200 10
13 Earthshaker/震地炮 | 20 | 4 250 0
14 Sun Lance/日枪炮 | 4 | 1 60 4
15 Winter's Breath/寒息炮 | 20 | 3 200 3
]], function(named, radius, args)
  local id, name = Lines.Named(named)
  cannons[id] = { id = id, name = name, radius = tonumber(radius), args = Lines.Words(args) }
end)

-- Bullet, the special one, and when it flies: 1 after so many shots, 2 as the burst begins, 3 all through it.
local fairies = {}
Lines.Each([[
1 Glim/微光 | 31 33 1 5
2 Rime/霜晶 | 32 33 2 0
3 Ember/余烬 | 31 12 3 0
4 Breeze/微风 | 31 34 1 6
5 Dusk/暮色 | 32 34 3 0
6 Dawn/晨曦 | 31 33 3 0
]], function(named, bullets)
  local id, name = Lines.Named(named)
  local plain, special, rule, param = table.unpack(Lines.Words(bullets))
  fairies[id] = { id = id, name = name, icon = "portrait:fairy", bullet = plain, special = special, rule = rule, param = param }
end)

-- Magic of equipment. 22000 and 23000 on hits: value 2 is percent of the magic power, value 3 seconds, or percent of hit points at which
-- the target falls. 24000 while the gun rests: shots per second, then percents.
local triggers = {}
local falls = { [22013] = true, [23001] = true, [23007] = true, [23019] = true }
for i = 0, 25 do
  triggers[22000 + i] = { 20, 50, 3, radius = i >= 14 and 4 or 0 }
  triggers[23000 + i] = { 20, 60, 3, radius = i >= 5 and 4 or 0 }
  triggers[24000 + i] = { 4, 10, 10, radius = 0 }
end
for id in pairs(falls) do
  triggers[id][3] = 10
end
triggers[23004][3] = 50
triggers[24101] = { 6, 0, 0, radius = 0 }

return { CardConfig = cards, CannonConfig = cannons, FairyConfig = fairies, TriggerConfig = triggers }
