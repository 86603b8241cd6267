-- The commander's magic cards, cannons and fairies. Numbers are those of the classes that do the work.

require "Logic/Lines"

local colours = Lines.Known { earth = "green", water = "blue", fire = "red", wind = "teal", light = "gold", dark = "violet" }
local shapes = Lines.Known { line = MarkerType.Direction, circle = MarkerType.Circle, none = MarkerType.None, wall = MarkerType.WallForward,
  sector = MarkerType.Sector, row = MarkerType.Horizontal, column = MarkerType.Vertical }

-- A line: number and name | element, picture, quality | mana, seconds of cooldown, "fixed" when nothing shortens it | shape and size of the area | values |
-- description. Values with x are multiplied by the commander's magic power, and grow with the card; those with + grow by themselves, more slowly, those with -
-- shrink, and those with % come nearer to 100. In the description, {1} to {3} are the values, {x} to {z} the values multiplied by his magic power.
local cards = {}
Lines.Each([[
1 Wall Shield/城墙护盾 | light tower 1 | 25 14 | none 0 | 17x 0 8 | Shields the wall from {x} damage for {3} seconds./{3}秒内为城墙抵挡{x}伤害。
2 Healing Rain/治愈之雨 | water rain 1 | 25 12 | circle 6 | 2.5x 0 0 | Heals allies in the area for {x} over 5 seconds./5秒内为区域内队友恢复{x}生命。
3 Meteor/陨石 | fire meteor 2 | 30 10 | line 4 | 1.9x 50 0 | Strikes for {x}; those around take {2}% of that./造成{x}伤害，周围敌人承受其{2}%。
4 Lightning/闪电 | wind bolt 2 | 30 12 | circle 5 | 1.4x 0 2 | Strikes for {x} and stuns for {3} seconds./造成{x}伤害并眩晕{3}秒。
5 Rescue/救援 | light heal 1 | 20 10 | none 0 | 3.4x 0 5 | Shields the weakest ally from {x} damage for {3} seconds./{3}秒内为最弱的队友抵挡{x}伤害。
6 Poison Cloud/毒云 | earth cloud 2 | 25 12 | circle 5 | .21x 0 6 | A cloud that hurts for {x} a second for {3} seconds./每秒造成{x}伤害，持续{3}秒。
101 Curse/诅咒 | dark eye 2 | 20 14 | circle 7 | .15x 0 6 | Weakens enemies and wears them down by {x} a second./削弱敌人，每秒造成{x}伤害。
102 Twin Rings/双环 | wind ring 2 | 25 12 | circle 5 | 1.22x 0 5 | Two rings hit for {x} and slow their targets for {3} seconds./两道风环造成{x}伤害并减速{3}秒。
103 War Drums/战鼓 | fire drum 2 | 25 16 | circle 8 | .65x 0 8 | Allies in its area hit {x} harder for {3} seconds./范围内队友攻击提高{x}，持续{3}秒。
104 Shockwave/冲击波 | wind wave 2 | 25 12 | wall 15 | .92x 0 0 | Pushes the enemies back and hurts them for {x}./击退敌人并造成{x}伤害。
105 Last Hope/最后希望 | light lantern 3 | 20 11 | none 0 | 5.2x 50 6 | Shields the weakest ally for {x} plus half the health he has lost./为最弱的队友附加{x}加所失生命一半的护盾。
106 Cataclysm/浩劫 | dark meteor 4 | 45 22 | none 0 | .43x 8 0 | Strikes every enemy for {x}, the frail five times as hard./对所有敌人造成{x}伤害，弱者承受5倍。
107 Harvest/丰收 | earth sprout 2 | 8 10 | none 0 | 18+ 0 0 | The card with the longest wait is ready {1} seconds sooner./冷却最久的卡牌提前{1}秒就绪。
108 Cat's Blessing/灵猫祝福 | light paw 2 | 25 16 | circle 7 | .41x 20 8 | Allies in its area hit {x} harder and faster for {3} seconds./范围内队友{3}秒内攻击提高{x}，攻速加快。
109 Wildfire/野火 | fire flame 3 | 35 16 | circle 7 | .67x .17x 6 | Strikes for {x} and leaves a field that burns for {y} a second./造成{x}伤害并留下火场，每秒造成{y}灼烧伤害。
110 Spring/泉水 | water drop 1 | 20 12 | none 0 | 2.2x 0 5 | Allies heal {x} over 5 seconds./队友5秒恢复{x}生命。
111 Talisman/灵符 | light amulet 2 | 20 12 | none 0 | 3.3x 0 6 | The weakest ally is shielded from {x} damage./为最弱的队友抵挡{x}伤害。
112 Swift Feet/疾步 | wind boot 2 | 20 14 | circle 7 | .3x 20 8 | For {3} seconds allies in its area are {2}% quicker and hit {x} harder./范围内队友{3}秒内速度提高{2}%，攻击提高{x}。
113 Stun Bolts/眩晕弹 | wind volley 3 | 30 15 | none 0 | 1.8x 5 1.5 | {2} bolts seek their own targets, strike for {x} and stun for {3} seconds./{2}枚追踪弹各造成{x}伤害并击晕{3}秒。
114 Brittle/脆弱 | earth broken 3 | 30 18 | circle 5 | .6x 0 4 | For {3} seconds enemies are {x} weaker, and attacks hurt them twice as much./{3}秒内敌人攻击降低{x}，受到的攻击伤害翻倍。
115 Blood Pact/血之契约 | dark drop 3 | 30 18 | circle 7 | .3x 45 8 | Allies in its area hit {x} harder and heal for {2}% of their damage./范围内队友攻击提高{x}，并按造成伤害的{2}%恢复生命。
116 Gust/狂风 | wind tornado 2 | 20 9 | wall 15 | .36x 0 0 | Hurts for {x} and blows the enemies back./造成{x}伤害并吹退敌人。
117 Battering/连环冲击 | earth hammer 3 | 35 18 | wall 15 | .37x 4 0 | Hits enemies near the wall for {x}, {2} times./在城墙前连续{2}次造成{x}伤害。
118 Guillotine/断头台 | dark axe 3 | 30 14 | row 2 | 1.58x 15 0 | Strikes for {x}; below {2}% health all but bosses fall./造成{x}伤害，非首领生命低于{2}%即死。
119 Shackles/镣铐 | earth chain 3 | 15 9 | circle 6 | 2.3x 0 6 | Disarms enemies for up to {3} seconds; the strong break free sooner./缴械敌人至多{3}秒，强者更快挣脱。
120 Anthem/战歌 | light horn 3 | 30 18 | circle 8 | .8x .8x 8 | Allies in its area strike and cast {x} harder./范围内队友攻击与魔攻提高{x}。
121 Thorns/荆棘 | earth spikes 2 | 25 15 | circle 8 | .13x .25x 8 | Allies in its area hit {x} harder; whoever attacks them is hurt for {y}./范围内队友攻击提高{x}，来犯者受到{y}伤害。
122 Mist Cloak/雾隐披风 | water cloud 3 | 30 18 | circle 8 | .6x 60 8 | {2}% of all arrows miss allies in its area, who also hit {x} harder./{2}%的箭矢射不中范围内队友，队友攻击提高{x}。
123 Awakening/复苏 | light ankh 4 | 30 20 | none 0 | 8.5x 0 0 | Calls a fallen hero back with {x} health./以{x}生命唤回一名倒下的英雄。
124 Ward of Silence/静默结界 | dark silence 3 | 35 20 | circle 7 | 1x 40 8 | Enemies in its area strike {x} less hard and {2}% slower; near the wall all shots fall./范围内敌人攻击降低{x}，攻速降低{2}%，箭在城墙附近坠落。
201 Maelstrom/漩涡 | water swirl 4 | 40 20 | circle 15 | 4 .27x 0 | Drags the enemies together for {1} seconds and grinds them./{1}秒内将敌人卷向中心并不断造成伤害。
202 Reaper/收割者 | dark scythe 4 | 45 22 | none 0 | 2.6x 15 0 | Finishes off everyone with less than {x} health, except bosses./终结生命低于{x}的非首领。
203 Rally/集结 | fire flag 3 | 30 18 | circle 8 | .63x 15 8 | Allies in its area are {x} stronger and {2}% faster for {3} seconds./范围内队友{3}秒内攻击提高{x}，速度提高{2}%。
204 Gathering Call/召集令 | light shout 3 | 25 18 | circle 3 | .69x 0 6 | Calls all allies to one place, where they hit {x} harder for {3} seconds./将所有队友召集到一处，{3}秒内攻击提高{x}。
205 Battleground/战场 | earth slash 3 | 35 18 | circle 7 | 1.1x .24x 6 | Strikes enemies for {x}; allies who stand there hit {y} harder./对敌人造成{x}伤害，停留其中的队友攻击提高{y}。
206 Chain of Fate/命运锁链 | dark chain 4 | 40 20 | line 2 | .8x 15 6 | {2}% of what hurts one of the chained hurts the others, too; if one falls, they lose {x}./被锁敌人一个受伤，其余承受{2}%；一个倒下，其余受到{x}伤害。
207 Sandstorm/沙暴 | earth tornado 3 | 30 18 | circle 7 | .15x -30 6 | Enemies in its area are slow and weak and lose {x} a second./敌人变慢变弱，每秒损失{x}生命。
208 Sleep of Healing/疗愈之眠 | water sleep 3 | 20 11 | none 0 | 4x 0 6 | The weakest ally rests and heals {x} a second./最弱的队友休息，每秒恢复{x}生命。
209 Star Fall/星落 | light meteor 4 | 40 18 | none 0 | .83x 8 4 | {2} stars strike and burn for {x} each./落下{2}颗星，每颗造成{x}伤害及等量灼烧。
210 Tidal Push/潮涌 | water wave 3 | 30 14 | wall 15 | .96x 0 0 | Pushes enemies back, hurting for {x}; those who stand firm suffer double./击退敌人并造成{x}伤害，无法击退者承受双倍。
211 Commander's Pride/统帅荣耀 | light medal 3 | 30 20 | none 0 | 35+ 35+ 8 | The commander and all allies are {1}% stronger./统帅与全体队友实力提高{1}%。
212 Enchanted Shots/附魔射击 | wind arrow 3 | 30 20 | none 0 | .52x 3 8 | Each shot of the gun strikes for {x} more and slows./火枪每次射击额外造成{x}伤害并减速。
213 Taunting Statue/嘲讽雕像 | earth person 4 | 40 25 | circle 5 | 1.3x 20x 8 | Strikes for {x}; a statue with {y} health draws the enemies' blows./造成{x}伤害，并立起{y}生命的雕像吸引敌人攻击。
214 Inner Fire/心火 | fire torch 3 | 30 18 | circle 8 | .8x .8x 8 | Allies in its area strike and cast {x} harder./范围内队友攻击与魔攻提高{x}。
215 Time Bomb/定时炸弹 | fire bomb 3 | 30 14 | circle 5 | .5x 0 3 | Bursts for {x} after a moment, and burns as much a second for {3} seconds./片刻后爆炸造成{x}伤害，并在{3}秒内每秒造成同等灼烧伤害。
216 Impact/冲击 | earth burst 3 | 35 15 | circle 7 | 1.5x 50 1 | {x} damage in the middle, less farther out; throws enemies into the air./中心造成{x}伤害，越远越少，并击飞。
217 Purge/净化 | light lotus 3 | 25 15 | circle 8 | 3.4x 0 0 | Cleanses allies in its area and heals them for {x}; weaker enemies lose their blessings./解除范围内队友减益并恢复{x}生命，驱散较弱敌人的增益。
218 Sharp Eyes/锐目 | wind eye 3 | 30 18 | circle 8 | .74x 15 8 | Allies in its area hit {x} harder and {2}% faster for {3} seconds./范围内队友{3}秒内攻击提高{x}，攻速提高{2}%。
219 Overdrive/过载 | fire gear 4 | 35 28 | none 0 | .39x 0 2 | {3} seconds of burst and {x} more attack./爆发{3}秒并提高{x}攻击。
220 Ram/撞角 | earth horn 3 | 30 14 | wall 15 | .8x 0 0 | A blow from the wall hurts all near it for {x}, shoves them back and slows them./自城墙造成{x}伤害，撞退附近所有敌人并使其减速。
221 Sorcerer's Thirst/法师之渴 | dark mask 3 | 15 12 | circle 8 | .3x 60+ 8 | Allies in its area hit {x} harder and heal for {2}% of their magic damage./范围内队友攻击提高{x}，并按造成法术伤害的{2}%恢复生命。
222 Second Wind/重振旗鼓 | wind refresh 3 | 22 14 | none 0 | 6+ 0 0 | The heroes' skills are ready {1} seconds sooner./英雄技能冷却减少{1}秒。
223 Halo/圣环 | light ring 4 | 40 22 | circle 7 | .24x .24x 6 | Every second allies heal for {x} and enemies burn for {y}./每秒为队友恢复{x}生命，敌人受到{y}灼烧伤害。
224 Spell Guard/法术守护 | water shield 3 | 8 8 | none 0 | 1.5x 0 8 | Magic hurts allies {x} less./队友受到的法术伤害减少{x}。
225 Crystal Wall/水晶之墙 | water gem 4 | 35 22 | none 0 | 13x 3x 8 | A shield takes {x} damage for the wall. If it holds, your side is healed for {y}./为城墙抵挡{x}伤害。护盾未破则己方恢复{y}生命。
226 Blinding Dust/迷目之尘 | earth bag 2 | 20 14 | circle 6 | 3x 60 10 | Throws a cloud: all enemies it hits strike {2}% less hard for {3} seconds./投出尘云，命中的敌人{3}秒内攻击降低{2}%。
227 Plague/瘟疫 | dark skull 4 | 40 22 | none 0 | 2.3x 0 8 | All enemies lose {x} over {3} seconds./所有敌人在{3}秒内损失{x}生命。
228 Glass Skin/玻璃肌肤 | dark broken 3 | 25 16 | none 0 | -50 10+ 0 | Damage to your side: {1}% for {2} seconds, but any hit on it can be critical./{2}秒内己方受到的伤害{1}%，但每次受击都可能被暴击。
229 Commander's Bolt/统帅之箭 | wind spear 2 | 25 9 | line 4 | 1.15x 0 0 | A bolt that strikes twice for {x}./造成两次{x}伤害的箭。
230 Just Deserts/公平裁决 | light hammer 4 | 40 20 | none 0 | 1.7x 8 2 | {2} strikes of {x}, always on those struck least./{2}次打击各造成{x}伤害，总是落在受击最少者身上。
231 Fireworks/烟花 | fire burst 3 | 30 12 | line 4 | 1.2x 50 3 | Bursts on the first enemy it touches for {x}, on those around for {2}% of that, and disarms them./触敌爆炸造成{x}伤害，周围承受其{2}%，并缴械。
232 Jade Sceptre/玉如意 | earth wand 3 | 20 13 | circle 8 | 0 75+ 8 | Allies in its area strike and cast {2}% better./范围内队友攻击与魔攻+{2}%。
233 Guard of Waves/波涛守护 | water tower 4 | 40 22 | circle 8 | 1.2x 0 6 | Pushes enemies out and strikes at its edge, each time for {x}; stops shots./推开敌人并造成{x}伤害，阻挡射击，越界者受到同等伤害。
234 Fairy Trail/仙踪 | light star 2 | 25 9 | circle 5 | 1.1x 0 0 | Strikes for {x} after a moment./片刻后造成{x}伤害。
301 Moonfall/月陨 | dark moon 4 | 40 18 | circle 6 | 3.9x 40 3 | The strongest enemy is struck for {x}, the others for {2}% of that./最强敌人承受{x}伤害，其余承受{2}%。
302 Haste/急速 | wind glass 3 | 20 25 | none 0 | 14+ 0 0 | Every card is ready {1} seconds sooner./所有卡牌冷却减少{1}秒。
303 World's End/灭世 | fire skull 4 | 45 20 | circle 7 | .69x 0 2 | Strikes for {x}, and after {3} seconds for twice as much./造成{x}伤害，{3}秒后再造成双倍。
304 Judgement/审判 | light mace 5 | 50 22 | circle 8 | 3.5x 40 0 | {x} damage, but never more than {2}% of an enemy's health./造成{x}伤害，至多目标生命的{2}%。
305 Mirror Wall/反射之墙 | water mirror 4 | 35 24 | none 0 | 3.4x 0 9 | For {3} seconds nothing hurts the wall, and it returns every blow, up to {x}./{3}秒内城墙免疫伤害并反射攻击，每次至多{x}。
306 Strength of Many/众人之力 | earth people 3 | 30 18 | circle 8 | 5.4x 0 8 | Shields allies in its area from {x} damage./为范围内队友抵挡{x}伤害。
307 Line of Fire/火界 | fire blaze 4 | 40 20 | row 2 | 1.1x 1.5 6 | A burning line stops shots; whoever crosses it is struck for {x} and stunned./横贯战场的火线阻挡射击，越界者受到{x}伤害并被击晕。
308 Bastion/堡垒 | earth mountain 4 | 50 35 | none 0 | 1.7x 20 8 | The wall is whole again, with a shield of {x}; the commander is {2}% stronger./城墙完全恢复并获得{x}护盾，统帅实力提高{2}%。
309 Wrath/战怒 | fire fist 4 | 40 28 | none 0 | .25x 0 3 | {3} seconds of burst and {x} more attack./爆发{3}秒并提高{x}攻击。
310 Thunderstorm/雷暴 | wind thunder 4 | 40 18 | none 0 | .5x 2 3 | Bolts of {x} that leap on to {2} more enemies each./闪电造成{x}伤害，并连锁跳跃{2}次。
311 Miracle/奇迹 | light wand 5 | 40 25 | none 0 | 1.1x 0 8 | The weakest ally is whole again, and {x} stronger for {3} seconds./最弱的队友完全恢复，{3}秒内攻击提高{x}。
312 Defiance/不屈 | dark fist 4 | 40 25 | none 0 | 4x 0 6 | No ally falls for {3} seconds; then all are healed for {x}./{3}秒内队友不会倒下，随后全体恢复{x}生命。
313 Crushing Blow/碎击 | earth anvil 4 | 35 16 | circle 4 | 1.7x 0 3 | Strikes for {x} and stuns; bosses recover sooner./造成{x}伤害并击晕，首领醒得更快。
314 Return/归来 | water refresh 4 | 20 30 fixed | none 0 | .4+ 0 0 | Mana comes back, and the card with the longest wait is ready./恢复法力，冷却最久的卡牌立即就绪。
315 Dragon Fire/龙炎 | fire ring 5 | 50 24 | circle 7 | .6x 2 6 | A ring of fire burns for {x} a second; whoever leaves it is struck twice as hard and stunned./火环每秒造成{x}灼烧伤害，离开者受到双倍伤害并被击晕。
316 Foresight/先机 | wind compass 3 | 25 20 | none 0 | 44+ 5 0 | The next card is {1}% stronger, and the boss {2}% nearer./下一张卡牌效果提高{1}%，首领登场进度+{2}%。
317 Procession/归魂之列 | light torch 5 | 30 22 | none 0 | 8x 0 0 | All the fallen stand again with {x} health./全体倒下队友以{x}生命重新站起。
318 Six Curses/六道诅咒 | dark spider 4 | 35 16 | none 0 | 3x 35 0 | Six curses, each for {2}% of the victim's health, {x} at most./6道诅咒各造成目标{2}%生命的伤害，至多{x}。
319 Runic Ward/符文结界 | water rune 4 | 16 12 | none 0 | 40 3x 10 | For {3} seconds allies are {1}% stronger, and magic hurts them {y} less./{3}秒内队友实力提高{1}%，受到的法术伤害减少{y}。
320 Flood/洪水 | water trident 5 | 50 24 | none 0 | 2.2x 0 0 | Washes the whole enemy side back and strikes for {x}./冲退整个敌方并造成{x}伤害。
321 Burning Fury/烈焰之怒 | fire shout 5 | 40 35 | none 0 | .035x 0 8 | Begin a burst with it: to the end of the battle the gun has {x} more attack and burns its targets./用它开启爆发：本场火枪攻击提高{x}并点燃目标。
322 Eight Thunders/八雷 | wind burst 4 | 40 18 | none 0 | 1.4x 20 5 | Eight strikes of {x} on random enemies, who become {2}% weaker./8道雷霆随机打击，各造成{x}伤害并削弱{2}%。
323 Medusa's Gaze/石化凝视 | earth eye 4 | 40 20 | circle 7 | 1.2x 25 3 | Strikes enemies for {x} and turns them to stone for {3} seconds; bosses only get {2}% weaker./对敌人造成{x}伤害并石化{3}秒，首领只被削弱{2}%。
324 Seven Lucky Gifts/七福礼 | light gift 4 | 24 13 | none 0 | 120+ 120 8 | Every ally gets one of four blessings for {3} seconds./每位队友随机获得4种祝福之一，持续{3}秒。
325 Lantern Night/灯火之夜 | light flame 4 | 40 20 | circle 8 | 1.3x 0 0 | Heals allies and burns enemies for {x}./为队友恢复{x}生命，敌人受到同等灼烧伤害。
326 Last Stand/背水一战 | fire swords 5 | 50 35 | none 0 | .5x 0 6 | For {3} seconds allies can't fall, and the more they are hurt, the harder they hit, up to {x}. Then they are whole again./{3}秒内队友不会倒下，越伤越强，攻击至多提高{x}，结束时完全恢复。
327 Second Chance/第二次机会 | light refresh 5 | 35 25 | circle 8 | 4x 0 6 | Heroes in its area have all skills ready; whoever falls within {3} seconds fights on as a ghost./圈内英雄技能就绪；{3}秒内倒下者化为幽魂继续战斗。
328 Break the Ranks/破军 | earth mace 4 | 40 18 | circle 6 | .57x 20 6 | Three blows of {x} that leave enemies {2}% weaker./3次打击各造成{x}伤害，并削弱敌人{2}%。
329 Rewind/时光倒流 | water glass 5 | 60 60 | none 0 | .3x 0 0 | Allies are whole again, with all skills ready; enemies lose {x} and their blessings./队友完全恢复，技能就绪；敌人失去{x}生命与增益。
330 Guardian/守护者 | light helm 4 | 40 25 | circle 3 | .34x 30 15 | Calls a guardian for {3} seconds, who strikes for {x} and heals your side for {2}% of that./召来守护者{3}秒，攻击造成{x}伤害，并按其{2}%为己方恢复生命。
331 Sacred Grove/圣林 | earth tree 4 | 40 22 | circle 7 | .81x 20 6 | Allies in its area dodge {2}% more; one enemy after the other is struck for {x}./范围内队友闪避提高{2}%，敌人接连受到{x}伤害。
332 Whirlpool/大漩涡 | water tornado 5 | 50 24 | circle 8 | .13x .78x 5 | Drags enemies in for {x} a second and ends with a blow of {y}./卷入敌人，每秒造成{x}伤害，最后重击{y}。
333 Flow/能量流转 | wind play 4 | 20 25 | none 0 | 54+ 0 0 | The next card is {1}% stronger and, played at once, free./下一张卡牌效果提高{1}%，立即使用则不耗法力。
334 Seal/封印 | dark lock 3 | 15 10 | line 4 | 1x 0 10 | Each magic hit on whomever it marks hurts {x} more for {3} seconds./{3}秒内被标记者每次受到的法术伤害增加{x}。
335 War Banner/战旗 | fire banner 4 | 40 25 | none 0 | .22x 0 10 | Commander and heroes are {x} stronger for {3} seconds; spare mana adds to it./{3}秒内统帅与英雄攻击提高{x}，多余的法力使其更强。
336 Soul Arrows/灵魂之箭 | dark arrow 4 | 40 16 | line 5 | 3.9x 30 5 | Seven arrows, each for {2}% of a victim's health, {x} at most; each hit gives mana back./7支箭各造成目标{2}%生命的伤害，至多{x}，命中返还法力。
337 Severed Worlds/阴阳断绝 | dark gate 4 | 10 15 | none 0 | 0 0 15+ | For {3} seconds ghosts fight on without end, and nobody else becomes one./{3}秒内幽魂一直战斗，其他人无法成为幽魂。
338 Final Verdict/终审 | dark mace 5 | 40 20 | none 0 | 7.9x 3 0 | Finishes off up to {2} enemies with less than {x} health; they stay down./终结至多{2}名生命低于{x}的敌人，且无法重生。
339 Life Link/生命共享 | light chain 5 | 40 25 | none 0 | .8x 0 10 | For {3} seconds wall and heroes share every wound and heal {x} a second./{3}秒内城墙与英雄分担伤害，每秒恢复{x}生命。
340 Chariot/战车 | fire helm 4 | 40 18 | line 3 | 3.8x 0 2 | Runs enemies over for {x} and crashes into the first who won't budge, twice as hard./碾过敌人造成{x}伤害，撞上无法撼动者时伤害翻倍。
342 Night of the Dead/亡者之夜 | dark ghost 5 | 30 20 | none 0 | 5.3x 0 8 | The fallen rise as ghosts for {3} seconds./倒下队友化为幽魂再战{3}秒。
343 Swarm/虫群 | earth spider 4 | 40 20 | circle 6 | .013x 8 8 | A swarm that bites for {x}, each time {2}% harder./每次造成{x}伤害，逐次提高{2}%。
344 Net of Stars/星网 | wind trap 4 | 35 20 | circle 7 | .99x 8 8 | Catches {2} shots or enemies, and then bursts for {x}./捕捉{2}次射击或来敌，随后爆炸造成{x}伤害。
346 Sanctum/圣所 | light gate 4 | 40 22 | circle 7 | 1.4x 0 8 | Nobody sees allies in its area, and they strike and cast {x} harder./范围内队友隐匿无踪，攻击与魔攻提高{x}。
347 Echoing Thunder/回响之雷 | wind drum 4 | 35 16 | circle 5 | 2.4x 0 0 | Strikes for {x}. If it hits, it is ready again at once./造成{x}伤害，命中后立即再次就绪。
348 Renewing Wall/再生之墙 | earth refresh 4 | 26 18 | none 0 | 26x 20 4 | A shield of {x} for the wall grows {3} times by {2}%; this card costs twice as much from then on./城墙获得{x}护盾，{3}次各增长{2}%；此卡费用随后翻倍。
350 Three Tides/三重潮 | water waves 4 | 40 20 | none 0 | .49x 0 0 | Three waves of {x}, each reaching farther./3道浪潮一道比一道远，各造成{x}伤害。
353 Drifting Storm/游走风暴 | wind cloud 4 | 40 20 | circle 10 | .11x 2 8 | A storm drifts to the nearest enemy and strikes {2} times a second for {x}./风暴飘向最近的敌人，每秒{2}次造成{x}伤害。
354 Guardian's Sword/守护之剑 | light dagger 4 | 40 20 | circle 10 | 1.8x 20 8 | Strikes for {x}; near it magic hurts allies {2}% less, and theirs is {2}% stronger./造成{x}伤害；附近队友受到的法术伤害减少{2}%，自身法术提高{2}%。
355 Broadside/齐射轰击 | fire cannon 5 | 50 28 | none 0 | .077x 0 2 | Six volleys, {3} seconds of burst and {x} more attack./6轮齐射，爆发{3}秒并提高{x}攻击。
357 Gathering Power/蓄力 | light up 3 | 20 12 | none 0 | 31+ 0 0 | The next card is {1}% stronger; it adds up./下一张卡牌效果提高{1}%，可叠加。
359 Heaven's Wrath/天罚 | wind fist 5 | 45 20 | circle 5 | 1.3x 10 20 | {x} damage and {2}% of the victim's health, {z} at most./造成{x}伤害与目标{2}%生命（至多{z}）的伤害。
360 All or Nothing/孤注一掷 | dark dice 5 | 30 20 | line 3 | 2.7x 0 0 | A blow of {x}, and as much again each time the rest of your mana can pay for it./造成{x}伤害，剩余法力每够一次费用便再加一倍。
362 Closing Walls/合围 | earth trap 4 | 40 22 | row 3 | 3.1x 0 0 | Herds the enemies together and strikes for {x}./驱赶敌人聚拢后造成{x}伤害。
363 Wolf Pack/狼群 | earth paw 4 | 40 20 | line 3 | 2.3x 4.7x 1.5 | Hits enemies near the wall for {x}, then charges over the field for {y}./在城墙前造成{x}伤害，随后冲锋横贯战场造成{y}。
367 Unbreakable/坚不可摧 | earth shield 5 | 18 14 | none 0 | 0 30 8+ | Nothing hurts the wall for {3} seconds; the card costs {2}% more each time./{3}秒内城墙免疫伤害，费用每次增加{2}%。
368 Soul Incense/返魂香 | dark lotus 4 | 40 22 | none 0 | .11x 0 10 | For {3} seconds each hit hurts enemies {x} more; spare mana adds to it./{3}秒内敌人每次受击伤害增加{x}，多余的法力使其更强。
369 Champion/冠军 | light trophy 5 | 45 28 | none 0 | .61x .3x 8 | For {3} seconds the strongest hero can't fall, is {y} stronger and strikes back for {x}./{3}秒内最强英雄不会倒下，攻击提高{y}，并反击{x}。
370 Reckoning/清算 | dark book 4 | 40 20 | none 0 | 1x 0 0 | Strikes all enemies for {x}, those under Soul Incense for twice as much./对所有敌人造成{x}伤害，受返魂香影响者承受双倍。
371 Holy Ground/圣域 | light sun 5 | 40 30 | none 0 | 8x 0 6 | For {3} seconds allies can't fall, and new enemies burn for {x}. Then it is sealed until tapped 30 times./{3}秒内队友不会倒下，新来的敌人受到{x}灼伤。此卡随后封印，点30次才解开。
372 Chain of Kills/连环收割 | dark dagger 4 | 30 14 | none 0 | 1.8x 10 0 | Strikes the weakest enemy for {x}; each kill gives {2} mana, and it strikes the next./对最弱者造成{x}伤害，击杀恢复{2}法力并继续下一个。
373 Encore/再来一次 | light note 4 | 8 8 | none 0 | 0 30- 0 | The last card is ready again; this one costs {2}% more each time./上一张卡牌就绪，此卡费用每次增加{2}%。
374 Mana Spring/法力之泉 | water potion 4 | 0 30 | none 0 | 40% 0 0 | Gives back {1}% of all mana./恢复{1}%法力。
375 Sacrifice/献祭 | dark torch 5 | 10 40 | none 0 | 0 40% 0 | All other cards wait {2}% less; this one is sealed until tapped 30 times./其他卡牌冷却减少{2}%；此卡封印，点30次才解开。
376 Cutting Wind/斩风 | wind slash 4 | 40 20 | line 5 | .26x .093x 4 | A cut for {x}, and then three a second for {y}./一斩造成{x}伤害，随后每秒3次造成{y}。
377 Nova/新星 | light burst 5 | 50 22 | circle 5 | 2.3x 40 0 | A star gathers and bursts for {x}, farther out for {2}% of that./星辰聚集后爆发造成{x}伤害，外围承受其{2}%。
378 Sweeping Line/横扫之线 | fire slash 5 | 40 24 | none 0 | 1.9x 0 0 | Sweeps the field for {x}; all your mana adds to it./横扫战场造成{x}伤害，全部法力使其更强。
379 Toll of the Bell/钟鸣 | light bell 4 | 30 10 | circle 6 | 1.12x 20 2 | Stuns for {3} seconds and strikes for {x}; its wait grows by {2}% with each use./击晕{3}秒并造成{x}伤害，每次使用冷却增加{2}%。
380 Two Cuts/二连斩 | dark slash 4 | 40 18 | wall 15 | .72x 30 2.9x | A cut for {x}; the second hurts the wounded more, up to {z}./第一斩造成{x}伤害；第二斩对伤者更重，至多{z}。
381 Ice Prison/冰牢 | water frost 4 | 35 18 | circle 6 | 1.5x 0 2 | Strikes enemies for {x} and freezes them./造成{x}伤害并冻结。
382 Dragonslayer/屠龙 | fire spear 5 | 40 24 | none 0 | 8 2.2x 0 | For {1} seconds the boss is weak and loses {y} a second./{1}秒内首领变弱，每秒损失{y}生命。
383 Growing Vortex/扩张涡流 | water target 4 | 45 22 | circle 4 | .33x .2 6 | A growing whirlpool that hurts for {x} a second./不断扩大的漩涡，每秒造成{x}伤害。
384 Devotion/奉献 | light heart 4 | 20 10 | none 0 | 1.2x 20 8 | The most wounded ally fights {x} harder for {3} seconds; costs {2}% more each time./{3}秒内受伤最重的队友攻击提高{x}，费用每次增加{2}%。
385 Falling Rock/落石 | earth ore 2 | 25 9 | circle 5 | 1.15x 0 0 | A rock falls after a moment and strikes for {x}./片刻后落下造成{x}伤害。
386 Hunter's Blade/猎手之刃 | wind dagger 4 | 30 14 | none 0 | 7.4x 0 0 | Strikes the farthest enemy for {x}; if it kills, it was free and is ready again./对最远的敌人造成{x}伤害，击杀则返还法力并立即就绪。
387 Equinox/昼夜平分 | light moon 4 | 45 24 | none 0 | .25x 20 6 | Every second allies heal for {x} and gain {2}% critical power; enemies burn and lose as much./每秒队友恢复{x}生命，暴击威力提高{2}%；敌人受灼烧，暴击威力同降。
388 Straw Man/稻草人 | earth mask 4 | 40 22 | circle 10 | .19x 20 8 | A decoy that withstands {2} blows and burns all around it for {x} a second./承受{2}次攻击的诱饵，每秒对四周造成{x}灼烧伤害。
389 Standstill/时停 | water clock 5 | 32 20 | none 0 | 0 3+ 6 | Enemies freeze for {2} seconds; your heroes' skills are ready {3} seconds sooner./敌人冻结{2}秒，己方技能冷却减少{3}秒。
390 Gloom/阴霾 | dark cloud 4 | 35 20 | none 0 | .42x 20 8 | All enemies are {x} weaker and {2}% slower for {3} seconds./{3}秒内所有敌人攻击降低{x}，减速{2}%。
391 Charm/魅惑 | fire heart 5 | 45 28 | none 0 | .5x 0 4 | For {3} seconds enemies strike each other, {x} harder./{3}秒内敌人自相残杀，攻击提高{x}。
392 Divine Shield/神圣庇护 | light shield 5 | 30 20 | none 0 | 25x 0 8 | Nothing hurts your heroes for {3} seconds; the wall has a shield of {x}./{3}秒内己方英雄免疫伤害，城墙获得{x}护盾。
393 Powder Keg/火药桶 | fire keg 4 | 35 20 | circle 10 | 1.14x 0 10 | Draws blows for {3} seconds, then bursts for as much as it suffered, {x} at most./{3}秒内吸引攻击，随后以所受伤害爆炸，至多{x}。
394 Shared Fate/共担之击 | dark hammer 4 | 35 15 | circle 7 | 10.4x 0 0 | One blow of {x}, shared among all it hits./{x}伤害由被命中者分担。
395 Mirror Army/镜像军团 | water people 5 | 55 35 | none 0 | 500x 110 10 | For {3} seconds phantoms of the six strongest of both sides fight for you./{3}秒内双方最强六者的幻影为你而战。
396 Unmasking/揭破 | light mask 4 | 35 16 | circle 7 | 1.5x 1 0 | Takes the enemies' blessings away, which hurts them, and strikes all but bosses for {x}./驱散敌人的增益，每驱散一个都造成伤害，并对非首领造成{x}伤害。
397 Stray Spark/流火 | fire star 2 | 15 5 | none 0 | 3.9x 0 0 | Hits a random enemy for {x}./随机对一名敌人造成{x}伤害。
401 Great Awakening/大复苏 | light wing 5 | 50 45 | none 0 | 2.5x 50 8 | All the fallen return whole, with a shield of {x}; costs {2}% more each time./全体倒下队友完全恢复归来并获得{x}护盾，费用每次增加{2}%。
402 Army of Echoes/回声之军 | dark people 5 | 45 30 | none 0 | 0 100+ 12 | A copy of each of your heroes for {3} seconds, {2}% as strong./每位英雄的一个分身，持续{3}秒，拥有{2}%的实力。
403 Scorched Earth/焦土 | fire wave 5 | 50 25 | none 0 | 1.8x 5 0 | Fire sweeps from the wall for {x}; all your mana adds to it, each kill gives {2} back./火焰自城墙造成{x}伤害，全部法力使其更强，击杀返{2}法力。
404 Swamp/泥沼 | earth mushroom 4 | 40 22 | circle 10 | .2x 20 8 | Enemies in its area lose {x} a second; up close, {2}% of their blows miss./范围内敌人每秒损失{x}生命，近身攻击有{2}%落空。
405 Aimed Stars/瞄准之星 | light target 4 | 40 18 | none 0 | .3x 8 1 | {2} stars strike for {x} each where enemies stand, and stun./{2}颗星落在敌人所在之处，各造成{x}伤害并击晕。
406 Cross Cut/横断 | wind swords 4 | 40 18 | row 4 | 2.1x 0 0 | A cut of {x} across the field; all your mana adds to it./横贯战场的一斩造成{x}伤害，全部法力使其更强。
407 Oath/誓约 | light list 5 | 15 14 | none 0 | 0 60+ 5 | Allies are {2}% stronger until the wall would fall; then nothing hurts it for {3} seconds./队友实力提高{2}%，直至城墙将倾；届时城墙{3}秒内免疫伤害。
409 Eye of the Storm/风暴之眼 | wind swirl 5 | 50 25 | circle 5 | .14x .49x 6 | For {3} seconds enemies outside the circle burn for {y} a second./{3}秒内圈外敌人每秒受{y}灼烧伤害。
411 Long Cut/纵斩 | wind scythe 4 | 40 18 | column 4 | 2.7x 0 0 | A cut of {x} along the whole field; all your mana adds to it./贯穿战场的一斩造成{x}伤害，全部法力使其更强。
412 Absorbing Wall/汲能之墙 | water wall 5 | 26 18 | none 0 | 29x 5 10 | A shield of {x} for the wall; each magic hit on it gives {2} mana./城墙获得{x}护盾，每次受到法术攻击恢复{2}法力。
413 Fresh Start/重新开始 | light sprout 5 | 20 60 fixed | none 0 | 0 20+ 0 | All cards are ready, all mana is back, and allies hit {2}% harder to the end of the battle./所有卡牌就绪，法力全满，队友攻击提高{2}%，直到战斗结束。
414 Graveyard/墓地 | dark grave 4 | 40 20 | circle 8 | .15x 5 0 | To the end of the battle enemies in its area lose {x} a second; each one it kills gives {2} mana./直到战斗结束，范围内敌人每秒损失{x}生命，因此倒下者提供{2}法力。
415 Bloodlust/嗜血 | fire fangs 5 | 45 24 | circle 6 | 2.6x 10 8 | Strikes for {x}; each kill makes the commander {2}% stronger./造成{x}伤害，每次击杀使统帅实力提高{2}%。
416 King's Bane/弑王 | dark crown 5 | 50 25 | none 0 | 23x 5 0 | Strikes the strongest enemy for {x}./对最强的敌人造成{x}伤害。
417 Black Hole/黑洞 | dark swirl 5 | 55 28 | circle 15 | 5 .041x 0 | Drags the enemies in its area to the middle for {1} seconds and grinds them./{1}秒内将圈内敌人拖入中心并不断造成伤害。
418 Golden Hour/黄金时刻 | light clock 4 | 16 13 | none 0 | 75+ 75+ 12 | All allies are {1}% stronger./全体队友实力提高{1}%。
419 Shove/猛推 | earth fist 2 | 20 8 | wall 15 | .3x 0 0 | Strikes those before the wall for {x}, pushes them back and slows them./对城墙前的敌人造成{x}伤害，推开并使其减速。
420 Quick Hands/眼疾手快 | wind glove 4 | 26 18 | none 0 | 8+ 0 0 | All skills are ready {1} seconds sooner./所有技能冷却减少{1}秒。
421 Master Gunner/炮术大师 | fire target 4 | 40 28 | circle 6 | 2.4x 50 10 | Strikes for {x}; the cannon is {2}% stronger for {3} seconds./造成{x}伤害，{3}秒内大炮威力提高{2}%。
422 Blood Price/血债 | dark bag 5 | 60 70 | none 0 | .13x 8 0 | All enemies but bosses fall; for each, up to {2}, the bosses lose {x}./消灭小怪，每消灭一个（至多{2}个），首领损失{x}生命。
423 Deluge/大洪水 | water boat 4 | 25 15 | none 0 | .9x 0 0 | Strikes friend and foe for {x}, and burns them for as much./对敌我双方造成{x}伤害及等量灼烧。
424 Undying Host/不死军团 | dark ankh 5 | 55 35 | none 0 | .25x 0 8 | For {3} seconds each hero has a phantom; none of them can fall, and all are {x} stronger./{3}秒内每位英雄都有幻影相伴，均不会倒下，且攻击提高{x}。
425 Kinship/同心 | light people 4 | 25 20 | none 0 | 50+ 60 12 | What your side is best at, it does {1}% better for {3} seconds./{3}秒内己方强项提高{1}%。
426 Meditation/冥想 | water lotus 4 | 0 28 | none 0 | 25+ 15 8 | Gives back {1}% of all mana; the commander is {2}% stronger for {3} seconds./恢复{1}%法力，{3}秒内统帅实力提高{2}%。
427 Gift Exchange/礼物交换 | light bag 3 | 15 8 | none 0 | 1.5x 0 0 | Makes a friend {x} stronger or hurts an enemy for {x}. Who knows which?/使队友攻击提高{x}，或对敌人造成{x}伤害，谁知道呢。
428 Silver Bullet/银弹 | light arrow 5 | 40 35 | none 0 | .055x 0 0 | A burst whose bullets strike for {x} more./爆发，弹药额外造成{x}伤害。
1301 Call of the Grave/墓中呼唤 | dark bone 5 | 20 20 | none 0 | 50% 20 0 | For {2} seconds the gun makes its targets {1}% weaker, and those it kills rise to fight for you./{2}秒内火枪削弱目标{1}%，被击杀者为你而战。
1302 Bound to the Wall/与墙同在 | earth wall 5 | 14 12 | none 0 | 15+ 90 10 | The wall takes the first hits on each ally, {2}% weaker, for {3} seconds./{3}秒内城墙代队友承受最初几次攻击，伤害降低{2}%。
1303 Marked for Death/死亡标记 | dark target 4 | 35 16 | none 0 | 1.7x 0 6 | Marks the strongest enemy and strikes all around him for {x}./标记最强的敌人，并对其周围造成{x}伤害。
1304 Double Trouble/雪上加霜 | dark bolt 4 | 35 16 | circle 6 | 3.7x 0 6 | Strikes the marked for {x}, marks the others for {3} seconds./对被标记者造成{x}伤害，标记其他敌人{3}秒。
1305 Contract/契约 | dark quill 4 | 30 18 | none 0 | .15x 0 8 | Every attack hurts the strongest enemy {x} more. If it dies, the card is ready again./最强的敌人每次受到攻击额外承受{x}伤害，它倒下时此卡就绪。
1306 Rose Armour/玫瑰之甲 | earth armour 4 | 30 18 | none 0 | .8x 0 8 | For {3} seconds whoever strikes the weakest ally is struck first, for {x}./{3}秒内攻击最弱队友者先受到{x}伤害。
1307 Pulsing Shield/脉动之盾 | light armour 4 | 35 20 | none 0 | 1.5x 28 8 | Shields the weakest ally for {x}; each second {2}% of what is left strikes all around./为最弱的队友附加{x}护盾，每秒以余量的{2}%打击四周。
1308 King of the Hill/山丘之王 | light crown 4 | 35 20 | none 0 | 2.9x 0 8 | Is the strongest on the field a friend? He hits {x} harder. An enemy? He loses {x} a second./场上最强者若为队友，攻击提高{x}；若为敌人，每秒损失{x}。
1309 Fresh Air/清风 | wind quill 4 | 30 20 | circle 8 | .92x 0 8 | Cleanses allies in its area, and they hit {x} harder./净化范围内队友，并使其攻击提高{x}。
1310 Supply Cart/补给车 | earth chest 4 | 40 22 | line 3 | 2.7x 0 2 | Allies on its way get a shield of {x}, enemies a blow of {x}./沿途队友获得{x}护盾，敌人受到{x}伤害。
]], function(named, look, price, area, values, description)
  local id, name = Lines.Named(named)
  local element, symbol, quality = table.unpack(Lines.Words(look))
  local cost, cd, isFixed = table.unpack(Lines.Words(price))
  local shape, radius = table.unpack(Lines.Words(area))
  local numbers, grows = {}, {}
  for i, value in ipairs(Lines.Words(values)) do
    local number, how = tostring(value):match("^(.-)([x+%%-]?)$")
    numbers[i], grows[i] = tonumber(number), how
  end
  cards[id] = {
    id = id, name = name, icon = ("icon:%s/%s/round/%d"):format(symbol, colours[element], quality), description = Lines.Text(description),
    element = Lines.elements[element], quality = quality, cost = cost, cd = cd, isFixed = isFixed ~= nil, markerType = shapes[shape], markerRadius = radius, values = numbers, grows = grows,
  }
end)

-- Cards that need no aim can be passive, behind a card of the hand. Two can't: Flow gives back what the next card costs, and Deluge also strikes the player's
-- own heroes.
for id, card in pairs(cards) do
  card.comesAlone = card.markerType == MarkerType.None and id ~= 333 and id ~= 423
end

-- In modes where cards count more than usual, these values still use the commander's normal magic power. By card: the number of the value.
for id, value in pairs { [109] = 2, [338] = 1, [353] = 1, [354] = 1, [359] = 3, [388] = 1, [393] = 1 } do
  cards[id].own = value
end

-- Whom a card helps: the heroes, the wall, or the commander with his gun and his other cards. All other cards strike.
Lines.Each([[
heroes | 2 5 103 105 108 110 111 112 115 120 121 122 123 203 204 208 211 214 217 218 221 222 224 228 232 306 311 312 317 319 324 326 327 330 331 335 337 342 346 369 371 384 387 395 401 402 418 420 424 425 1302 1306 1307 1308 1309
wall | 1 225 305 308 339 348 367 392 407 412
commander | 107 212 219 302 309 314 316 321 333 355 357 373 374 375 413 426 428 1301
]], function(helps, ids)
  for _, id in ipairs(Lines.Words(ids)) do
    cards[id].helps = helps
  end
end)

-- Cards for heroes that also do something in battles without heroes: they protect the wall, strengthen the commander, or strike.
for _, id in ipairs { 211, 217, 224, 228, 312, 330, 331, 335, 371, 387, 395, 401, 425, 1308 } do
  cards[id].worksAlone = true
end

-- A line: number and name | picture | radius | values | description. The values: percent of the target's hit points, percent of the magic power, and one that
-- each cannon uses in its own way (percent of a blessing, seconds of a beam or a stun).
local cannons = {}
Lines.Each([[
11 Thunderer/雷鸣炮 | bolt/gold | 11 | 5 300 0 | Sweeps the road to the wall clear; only bosses withstand it./扫清城墙前方，只有首领能承受。
12 Herald/传令炮 | horn/teal | 8 | 4 200 10 | Hurts all on the road to the wall and makes your side stronger./伤害城墙前方的敌人，并强化己方。
13 Earthshaker/震地炮 | mountain/green | 20 | 4 250 0 | Sweeps away all but bosses; can't reach newcomers or a rival in the sky./扫清全场，只有首领能承受。打不到刚登场的敌人和空中的对手。
14 Sun Lance/烈日炮 | sun/red | 4 | 1 60 4 | For {3} seconds a beam fells all but bosses./{3}秒光束，唯首领幸存。
15 Winter's Breath/寒息炮 | frost/blue | 20 | 3 200 3 | Strikes all enemies and stuns whoever is left for {3} seconds./打击全场，幸存者眩晕{3}秒。
]], function(named, look, radius, args, description)
  local id, name = Lines.Named(named)
  cannons[id] = { id = id, name = name, icon = "icon:" .. look .. "/round", radius = tonumber(radius), args = Lines.Words(args), description = Lines.Text(description) }
end)

-- A line: number and name | the normal bullet, the special one, when that is fired (1 after a number of shots, 2 as the burst begins, 3 during the whole
-- burst), and the number of shots.
local fairies = {}
Lines.Each([[
1 Glim/微光 | 31 33 1 5
2 Rime/霜晶 | 32 33 2 0
3 Ember/余烬 | 31 12 3 0
4 Breeze/微风 | 31 34 1 6
5 Dusk/暮色 | 32 34 3 0
6 Dawn/晨曦 | 31 33 3 0
]], function(named, bullets)
  local id, name, figure = Lines.Named(named)
  local plain, special, rule, param = table.unpack(Lines.Words(bullets))
  figure = "fairy_" .. figure
  fairies[id] = { id = id, name = name, figure = figure, icon = "portrait:" .. figure, bullet = plain, special = special, rule = rule, param = param }
end)

return { CardConfig = cards, CannonConfig = cannons, FairyConfig = fairies }
