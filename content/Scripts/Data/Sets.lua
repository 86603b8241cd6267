-- Sets of equipment. The first hero of the line-up, in front on the left, wears one; the sets above 200100 are for the commander. The class of the number does
-- the work.

require "Logic/Lines"

local sets = {}

-- A line: number and name | picture and colour | numbers | description, with the numbers in it
Lines.Each([[
200001 Mail of the Guard/卫士之甲 | armour steel | 20 50 | Suffers only half from 1 blow in 5./5次受击中有1次伤害减半。
200002 Troll's Hide/巨魔之皮 | armour green | 20 3 | Being struck sometimes heals him for {2}% of his health./受击时偶尔恢复{2}%生命。
200003 Giant Killer/巨人杀手 | spear red | 40 | Against enemies healthier than himself he hits past armour {1}% more often./面对生命更多的敌人，直击率提高{1}%。
200004 Glass Armour/琉璃之甲 | gem blue | - | The first hit can't hurt him./抵消首次攻击。
200005 Oak Shield/橡木之盾 | shield green | 10 | Begins with a shield of {1}% of his health./开场获得{1}%生命的护盾。
200006 First Strike/先声夺人 | bolt gold | 200 | His first blow is a critical hit, and {1}% harder./首次攻击必定暴击，伤害提高{1}%。
200007 Tower Shield/塔盾 | tower steel | 30 | Behind a shield he parries {1}% better./有护盾时格挡与反击提高{1}%。
200008 Lotus Robe/莲花法袍 | lotus gold | 30 | He heals {1}% better, and is healed better, too./治疗与受到的治疗提高{1}%。
200009 Lion's Mane/雄狮之鬃 | paw gold | 50 25 | {2}% more damage to those above {1}% health./对生命高于{1}%者伤害提高{2}%。
200010 Thunder Gloves/雷霆手套 | glove teal | 10 2 | Stuns with 1 blow in 10./10次攻击中有1次使目标眩晕。
200011 Vampire's Cloak/吸血披风 | bat violet | 8 | Each kill heals him for {1}%./每次击杀恢复{1}%生命。
200012 Hunter's Coat/猎人外衣 | bow green | 50 25 | {2}% more damage to those below {1}% health./对生命低于{1}%者伤害提高{2}%。
200013 Elemental Ward/元素护符 | ring blue | 30 | Suffers {1}% less from the element that beats his own./受到克制自己的属性伤害减少{1}%。
200014 Brother's Chain/兄弟之链 | chain steel | 20 30 | Takes a part of what the weakest of the others suffers./替最弱的队友承担部分伤害。
200015 Powder Vest/火药背心 | bomb red | 100 | His fall is a blast./倒下时爆炸。
200016 Mourning Veil/悼念面纱 | mask violet | 30 | Once any hero has died, the wearer's skills come {1}% sooner./首位英雄倒下后，技能加快{1}%。
200017 Bully's Boots/恶霸之靴 | boot red | 40 | {1}% more damage to stunned or frightened enemies./对受控制者伤害提高{1}%。
200018 Hedgehog Mail/刺猬之甲 | spikes steel | 20 60 | One blow in five comes back with {2}% of its strength./5次受击中有1次反弹{2}%伤害。
200019 Ghost Shroud/幽魂裹布 | ghost teal | 3 | Falls {1} seconds later, but for good./晚{1}秒倒下，不能复活。
200020 Moss Cloak/苔藓披风 | sprout green | 40 2 | Below {1}% health he heals {2}% a second./生命低于{1}%时每秒恢复{2}%。
200021 Berserker's Belt/狂战腰带 | axe red | 50 40 | Below {1}% health he strikes {2}% harder./生命低于{1}%时伤害提高{2}%。
200022 Feather Dress/羽衣 | quill teal | 50 25 40 | Above {1}% health he attacks {2}% faster./生命高于{1}%时攻速提高{2}%。
200023 Leech Ring/水蛭之戒 | ring red | 12 | Heals for {1}% of the damage that his blows deal./攻击伤害的{1}%转化为生命。
200024 Oath of Revenge/复仇誓言 | skull red | 20 | Each fallen hero makes the wearer's skills {1}% stronger./每有英雄倒下，技能伤害提高{1}%。
200101 Gunner's Apron/炮手围裙 | cannon steel | 10 20 | For {1} seconds after the cannon the wall suffers {2}% less./发射大炮后{1}秒内城墙受伤减少{2}%。
200102 Mason's Trowel/石匠抹刀 | hammer gold | 5 | {1}% of the damage that your gun deals mends the wall./火枪伤害的{1}%修复城墙。
200103 Double Charge/双倍装药 | cannon red | 30 | The cannon is {1}% stronger./大炮威力提高{1}%。
200104 Answering Wall/回应之墙 | wall red | 400 | The first blow on the wall is answered with a wave./城墙首次受击时以冲击波回应。
200106 Last Bullet/最后一弹 | arrow red | 30 20 | {2}% more damage to those below {1}% health./对生命低于{1}%者伤害提高{2}%。
200107 Second Wall/第二道墙 | wall gold | 4 | The wall withstands the blow that would tear it down, once./抵挡一次摧毁城墙的攻击。
200108 Boss Alarm/首领警报 | bell red | 30 8 | When a boss comes, Auto Click is {1}% faster for {2} seconds./首领出现时，自动射击{2}秒内加快{1}%。
200109 Back to the Wall/背墙一战 | fist red | 50 20 | While the wall is below {1}%, the gun strikes {2}% harder./城墙低于{1}%时，火枪伤害提高{2}%。
200110 Thorny Wall/荆棘之墙 | spikes green | 8 30 | For the first {1} seconds whoever hurts the wall suffers {2}% of that himself./最初{1}秒内攻击城墙者承受{2}%反伤。
]], function(named, look, numbers, description)
  local id, name = Lines.Named(named)
  local symbol, colour = look:match("(%S+) (%S+)")
  local args = numbers == "-" and {} or Lines.Words(numbers)
  sets[id] = {
    id = id, name = name, icon = ("icon:%s/%s/shield"):format(symbol, colour), args = args, who = id > 200100 and 2 or 1,
    description = (Lines.Text(description):gsub("{(%d)}", function(i) return args[tonumber(i)] end)),
  }
end)

return { SetConfig = sets }
