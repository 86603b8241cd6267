-- Names and descriptions of the heroes' skills, by number: skill 2 of hero 10001 is 100012. {1} and so on are the skill's numbers in Data/Heroes, so an
-- awakened skill needs a line only for what is new. "Attack" and "magic" are shares of the hero's own. The last cell is a picture, where another skill of the
-- same hero has the usual one.

require "Logic/Lines"

local kits = {}
Lines.Each([[
100011 Spear and Shield/枪与盾 | Cuts near enemies behind a shield, and throws at far ones./近处持盾挥砍，远处投掷长枪。
100012 Gungnir/冈格尼尔 | Near, a blast that throws all back; far, a thrust through a whole line./近处爆裂震开众敌，远处一击贯穿整列。
100013 Storm of Spears/枪雨 | Near, a whirl of blades; far, spears fall from the sky./近处刀刃旋舞，远处长枪从天而降。
100021 Evergreen/常青 | His shield adds to every blow. Once a battle he rises again./护盾让每次攻击更强，弗雷每场可重生一次。
100022 First Harvest/初次收割 | Cuts all ahead; part of the damage becomes his shield./横扫前方敌人，部分伤害化为自身护盾。
100023 Gift of Summer/夏之馈赠 | Shields all allies and fills your burst: your gun rages./为全体队友加护盾，并充满你的爆发：火枪连发。
100031 Falcon Cloak/鹰羽斗篷 | Her blows also hurt those around for {3}%; {4}% of all shots miss her./攻击溅射{3}%伤害，{4}%的射击无法命中她。
100032 Cat Chariot/猫车突击 | On the ground, she runs an enemy down: {1}% attack. All near are drawn in and held for {3} seconds./在地面时冲向敌人，造成{1}%攻击伤害，拉近周围敌人并定住{3}秒。
100033 Nine Cuts/九连斩 | Behind a shield she cuts all around her nine times, {1}% attack each./在护盾后向四周连斩9次，每次造成{1}%攻击伤害。
100041 Mischief/恶作剧 | His hits mark enemies; when one of them dies, he grows stronger./命中会留下印记，被标记者死亡时他会变强。
100042 False Friend/伪友 | Bewitches an enemy: a monster that then touches another dies and bursts./迷惑一名敌人；若是怪物，一碰同伙就爆炸身亡。
100043 Band of Fire/火带 | A burning band across the field marks all in it./一道火带横贯战场，灼烧并标记其中的敌人。
100051 Golden Hair/金发 | Her attacks heal the wounded./她的攻击会治疗伤者。
100052 Harvest Song/丰收之歌 | A song that heals all allies three times./一首歌，治疗全体队友3次。 | note
100053 Come Home/归来吧 | Revives an ally with 1 health and a shield./唤回倒下的队友，带1点生命和护盾。
100061 Half Alive/半生半死 | Hits {1}% harder with a shield, and {1}% harder against shields./有护盾时伤害提高{1}%，攻击有护盾者再提高{1}%。
100062 Cold Hand/冰冷之手 | Strikes all around her for {1}% magic and weakens them for {2} seconds./四周敌人受到{1}%魔攻伤害，虚弱{2}秒。
100063 Gates of Helheim/冥府之门 | Against a crowd: nine strikes at all for {1}% magic, each with another curse./面对大群敌人时打击全场9次，每次{1}%魔攻伤害并附带诅咒。
100071 Slow Wrath/渐怒 | Each second in which he is hurt makes all his blows heavier./受伤的每一秒，都让他的攻击更沉重。
100072 Law of the Sword/剑之律法 | Four sweeps for {1}% attack that root all ahead for {2} seconds./4次横扫各造成{1}%攻击伤害，并定身前方敌人{2}秒。
100073 Kept Oath/守誓 | Spends full wrath: six cuts all around, {1}% attack each, and a shield for {3} seconds./耗尽满格怒气向四周连斩6次，各{1}%攻击伤害，并获得{3}秒护盾。
100081 Broken Fetter/断裂之链 | A shield keeps him tame. When it breaks, he is wild, and beside the weakest enemy./护盾在时平静，盾破则狂野，扑到最弱敌人面前。
100082 Two Bites/双重撕咬 | Tame, he bites for {1}% attack and renews his shield; wild, he bites twice, {3}% each./平静时撕咬造成{1}%攻击伤害并恢复护盾；狂野时咬2次，各{3}%。
100083 Tame or Wild/静与狂 | Tame, he bursts his shield over all near and goes wild; wild, he drags them in and calms down./平静时爆开护盾打击四周并发狂；狂野时拉近敌人并恢复平静。
100091 World Serpent/世界之蛇 | Gains health every {2} seconds and grows. When a boss comes, it begins anew./每{2}秒生命增长，身躯变大；首领出现时从头长起。
100092 Old Skin/蜕皮 | Heals {1}% of its wounds. When it is ancient the whole field shakes./恢复已损失生命的{1}%；成为远古巨蛇时震动全场。
100093 Swallow/吞噬 | Swallows all monsters ahead and grows; bosses and heroes are bitten for {1}% magic./吞下前方所有怪物并成长；首领与敌方英雄承受{1}%魔攻伤害。
100101 Thunder's Friend/雷霆之友 | Every few attacks charge him with thunder for a great hit./每攻击数次便蓄满雷电，打出重击。
100102 Mjolnir/妙尔尼尔 | His hammer flies out and back, and hurts all on its way./战锤飞出又飞回，伤害沿途敌人。
100103 The Storm Within/体内风暴 | Full of thunder at once, and stronger for a while./立刻充满雷电，并在一段时间内变强。
100221 Untouched Flame/不灭之焰 | Nothing hurts him for the first {1} seconds, but each kill costs him some of that./最初{1}秒免疫伤害，但每次击杀都会削弱这份庇护。
100222 Steel and Fire/钢与火 | Two cuts ahead: steel for {2}% attack, then fire for {3}% magic./向前两斩：钢刃{2}%攻击伤害，烈火{3}%魔攻伤害。
100223 World's Last Dance/末日之舞 | Whirls for {6} seconds and sends steel and fire in all directions./旋舞{6}秒，向四面八方挥出钢与火。
101011 Lord of the Reeds/芦苇之主 | When he falls, he fights on as a ghost for {3} seconds. Every rebirth makes him hardier./倒下时化为幽魂再战{3}秒；每有人重生，他更强韧。
101012 Flail of Kings/王者连枷 | Strikes all around him for {2}% magic; {3}% of it heals him./对四周造成{2}%魔攻伤害，并将其中{3}%化为自身生命。
101013 Not Today/今日不死 | Guards the weakest ally for {2} seconds: if he falls, he fights on as a ghost./守护最弱队友{2}秒：若倒下则化为幽魂再战。
101021 Scent of Blood/血的气息 | Hits harder the more his victim has lost. His first death makes him a ghost for {1} seconds./目标伤得越重，他打得越狠。首次倒下后化为幽魂再战{1}秒。
101022 Red Tide/血潮 | Gives {1}% of his health for a wave down the field: {2}% attack and {3}% magic./献出{1}%生命化为血浪，造成{2}%攻击与{3}%魔攻伤害。
101023 Shield of Blood/血盾 | Gives some health for a {4}-second shield. What is left bursts over all around./耗血换{4}秒护盾，余量向四周爆裂。
101031 Rising Wind/风起 | His hits mark an enemy. Once he is fully marked, the next adds up to {3}% magic./命中为敌人叠加印记，叠满后再击至多加{3}%魔攻伤害。
101032 Ring of Cyclones/旋风环 | {1} cyclones circle him. Each bursts on whoever comes near, for {2}% magic./{1}道旋风环绕，触敌爆裂造成{2}%魔攻伤害。
101033 Body of Air/化身为风 | Leaves his body and rages for {1} seconds as a storm where the nearest enemy stood./离开躯体化为风暴，在最近敌人处肆虐{1}秒。
101041 Counted Souls/数魂 | Each death gives him a soul, and his souls heal him./每有死亡便得一魂，魂魄为他疗伤。
101042 Weighed Heart/量心 | A blow up close: {1}% attack, {2}% magic, {3}% more likely to be critical with each soul./近身一击，造成{1}%攻击与{2}%魔攻伤害，每魂暴击率提高{3}%。
101043 Opened Grave/开启之墓 | Calls a fallen ally back, first as a ghost for {3} seconds; stronger with each soul./唤回倒下的队友，先为幽魂{3}秒；魂越多越强。
101051 Cat's Luck/猫之幸运 | Dodges {2}% more. After a dodge she vanishes, and all her skills are ready./闪避提高{2}%；闪避后隐身，所有技能就绪。
101052 Curved Moon/弯月之刃 | A blade flies out and comes back to her; it cuts all on its way twice./飞刃去而复返，途中敌人被斩2次。
101053 Warm Purr/温柔呼噜 | Heals the weakest ally for {1}% magic, and for as much again over {2} seconds./为最弱队友恢复相当于魔攻{1}%的生命，{2}秒内再恢复同量。
101061 The Feather/真理之羽 | Whoever heals her is shielded; whoever returns from the dead is healed for {2}% magic./为她治疗者获得护盾；复生者恢复相当于魔攻{2}%的生命。
101062 Swift Justice/迅捷正义 | On the ground, she runs to the weakest ally, heals him for {1}% magic and roots the enemies there./在地面时奔向最弱队友，恢复相当于魔攻{1}%的生命，并定住周围敌人。
101063 The Scales/天平 | Weighs a circle {1} times: heals if at least as many allies as enemies stand there, else strikes./称量圈内双方{1}次：队友不少于敌人则治疗，否则打击敌人。
101071 Throne's Blessing/王座祝福 | Her allies are stronger until their next skill, which comes back {4}% sooner./队友在下次施放技能前更强，该技能冷却缩短{4}%。
101072 Wide Wings/展翼 | Heals her allies for {1}% magic. Those she has blessed cast {2} seconds sooner./为其他队友恢复相当于魔攻{1}%的生命，受祝福者技能提前{2}秒。
101073 Gathered Again/重聚 | Calls a fallen ally back, first as a ghost for {3} seconds, with all his skills ready./唤回倒下的队友，先为幽魂{3}秒，所有技能就绪。
101081 Falcon's Pride/鹰之傲 | Each hit he takes adds {3}% attack for a while; each of his skills heals him for {4}% magic./每次受击，攻击暂时提高{3}%；每次施放技能恢复相当于魔攻{4}%的生命。
101082 Sky King's Call/天王号令 | The heroes near him gain {2}% of his magic as strength for {3} seconds./{3}秒内，附近队友获得他{2}%魔攻的力量。
101083 Ring of Dawn/黎明之环 | A ring of light spreads: it shields allies and burns enemies for up to {1}% magic./光环扩散，为队友加护盾，并对敌人造成至多{1}%魔攻伤害。
101101 Mourned Sister/众人哀悼 | While she lives, allies suffer less. When she falls, they call her back./她在场时队友受伤减少；她倒下后会被队友唤回。
101102 Stone Double/石像替身 | Sets up a statue of herself, at which the enemies strike./立起自己的雕像，引敌人攻击。
101103 Five Widows/五座雕像 | Five statues around the strongest enemy; everybody there is struck./在最强的敌人周围立起5座雕像，打击那里的敌人。 | people
101211 Starry Night/星夜 | Stars over the field shoot at whomever she attacks, {1}% attack each./空中的星辰随她攻击，每颗造成{1}%攻击伤害。
101212 Bursting Stars/爆星 | One more star, and then each of them bursts for {1}% magic./再添一颗星，随后每颗爆裂造成{1}%魔攻伤害。
101213 Crown of Stars/星冠 | Calls all stars to her; each takes a hit for her and returns {2}% magic./召回群星，每颗替她承受一击并反击{2}%魔攻伤害。
101231 Sun Bird/太阳鸟 | Flies and hits hard, until a few hits bring him down./在空中飞行并重击敌人，受击数次后落地。
101232 First Ray/第一缕光 | Fires a ray while flying./飞行时向前射出光束。
101233 Noon over All/普天烈日 | From the air he burns the field and fills your burst: your gun rages./从空中灼烧整个战场，并充满你的爆发：火枪连发。
102011 Thunder's Hand/雷霆之手 | Every {2} attacks thunder falls for {3}% magic and stuns all there for {4} seconds./每{2}次攻击落雷一次，造成{3}%魔攻伤害并眩晕{4}秒。
102012 Charged Fist/蓄电之拳 | His next {1} attacks are lightning and carry {3}% of his magic./接下来{1}次攻击化为闪电，附带{3}%魔攻伤害。
102013 Angry Sky/天怒 | Rises into the air for {1} seconds and throws {2} bolts a second, {3}% magic each./升空{1}秒，每秒掷出{2}道雷电，各造成{3}%魔攻伤害。
102021 For Her Sake/为了她 | Allies hit harder for her sake, most of all for {4} seconds after her death./队友为她而战攻击更强，她倒下后{4}秒内最甚。
102022 Song of Roses/玫瑰之歌 | Heals all allies for {1}% magic and strengthens them for {3} seconds./为全体队友恢复相当于魔攻{1}%的生命，并强化{3}秒。
102023 Turned Heads/回眸 | For {1} seconds enemies near her turn on the spot and suffer {2}% magic a second./{1}秒内附近敌人原地打转，每秒承受{2}%魔攻伤害。
102031 Proud Scars/荣耀伤疤 | Each wound makes him {2}% stronger and {3}% harder to hurt for {4} seconds./每次受伤，{4}秒内攻击提高{2}%，受伤减少{3}%。
102032 Burning Leap/燃烧跃击 | On the ground, he leaps at an enemy for {1}% attack; it burns there for {4} seconds more./在地面时跃向敌人，造成{1}%攻击伤害，落点燃烧{4}秒。
102033 Come, All of You/都来吧 | On the ground, he taunts all enemies. Nothing controls him, and he heals {3}% a second./在地面时引来所有敌人，期间免疫控制，每秒恢复{3}%生命。
102041 Quick Music/轻快乐章 | Allies gain critical power, and more with every fourth arrow./队友暴击威力提高，他每射4箭再提高。
102042 Three Sun Arrows/三支日箭 | Three arrows fall from the sky: they hurt enemies and bless allies./3支箭从天而降，伤敌并祝福队友。
102043 Clear Light/澄澈之光 | Your gun rages, and for a while his arrows go through everybody./你的火枪连发，一段时间内他的箭贯穿敌人。
102051 Two Seeds/生死之种 | Those she heals carry a seed of life, those she strikes a seed of death./被她治疗者结生命之种，被她击中者结死亡之种。
102052 Spring and Winter/春与冬 | Spring heals all allies for {1}% magic, winter strikes all enemies for {2}%./春为全体队友恢复相当于魔攻{1}%的生命，冬对全体敌人造成{2}%魔攻伤害。
102053 Harvest Home/收获时节 | Each seed of life heals for {1}% magic, each seed of death strikes for {2}%./生命之种恢复相当于魔攻{1}%的生命，死亡之种造成{2}%魔攻伤害。
102061 The End/终结 | Whoever is almost dead after his hit is dead, and nothing calls him back./被他打到濒死者当即死去，无人能唤回。
102062 Wide Scythe/广镰 | Cuts a wide arc ahead for {1}% attack./向前划出大弧，造成{1}%攻击伤害。
102063 Behind You/在你身后 | On the ground, he strikes the weakest from behind: {1}% attack. After a kill, he can do so again at once./在地面时闪到最弱敌人身后，造成{1}%攻击伤害；击杀则立即再来。
102071 Mirror Shield/镜盾 | Blocks often, and each block strikes the attacker./经常格挡，每次格挡都反击攻击者。
102072 Clear Mind/清明 | A burst of light strengthens allies near her and burns enemies./光芒迸发，强化身边队友并灼烧敌人。
102073 Aegis/埃癸斯 | While she holds up her shield, nothing hurts the others./她高举盾牌时，其他队友不受伤害。
102081 Untouched Huntress/无伤猎手 | On the ground, nothing wounds her until her shield breaks; then all her skills are ready./在地面时，护盾未破不会受伤；破碎时技能全部就绪。
102082 Snare Arrow/陷阱箭 | An arrow for {1}% attack, and where it lands a trap that holds for {3} seconds./射出{1}%攻击伤害的箭，落点留下困敌{3}秒的陷阱。
102083 Ring of Traps/陷阱之环 | Six traps around her, and for {1} seconds she hides again and again./在身边布下6个陷阱，{1}秒内不断隐匿。 | ring
102084 Silver Leap/银之跃 | When her shield breaks, she leaps, and nothing hurts her meanwhile./护盾破碎时的一跃，期间不受伤害。
102091 Restless Surf/不息之浪 | Every second waves strike all near him for {1}% magic./每秒波浪打击附近敌人，造成{1}%魔攻伤害。
102092 Ebb and Flood/潮起潮落 | Drags far enemies in, throws near ones back, and breaks over them for {1}% magic./拉近远敌，推开近敌，再以{1}%魔攻的巨浪拍下。
102093 High Sea/怒海 | For {1} seconds his waves reach farther, come {2}% faster and slow those they hit./{1}秒内波浪更远，频率提高{2}%，并减速敌人。
102211 Hidden Hunger/潜藏之饥 | Unseen while another hero fights. Each second she strikes the weakest, past all armour./有英雄队友在场时隐身，每秒无视护甲打击最弱敌人。
102212 Claw or Curse/爪或咒 | Whichever she is better at: {1}% attack on the weakest, or {2}% magic on all./择己所长：对最弱者{1}%攻击伤害，或对全体敌人{2}%魔攻伤害。
102213 Raised Arm/高举之臂 | The arm rises, then falls on all enemies: {1}% attack, {2}% magic; weakens for {3} seconds./缓缓抬臂，随后全体敌人承受{1}%攻击与{2}%魔攻伤害，虚弱{3}秒。
103011 Never Still/闲不住 | On the ground, he leaps at every new enemy at once./在地面时遇到新的敌人便立刻跃上前去。
103012 Heavy Staff/定海神针 | His staff falls ahead, and twice more if anybody still stands./金箍棒砸向前方，若仍有敌人站立则再砸2次。
103013 Seven of Him/七个分身 | On the ground, at least seven copies of himself fight beside him for a while./在地面时召出至少7个分身，参战片刻。
103021 The Hound/猎犬 | A hound fights at her side, from her first step on. There is one at a time./从第一步起便有猎犬相伴，同时只有一只。
103022 Good Dog/好狗狗 | At her word the hound roars and holds all who are near it. If it is gone, she calls it./一声令下，猎犬咆哮定住周围敌人；没有猎犬则召来。
103023 The Hunt/围猎 | Stuns her foe for {1}% magic, sends the hound at him and charges for {3}% attack./以{1}%魔攻眩晕对手，放出猎犬，再以{3}%攻击冲锋。
103024 Deep Roar/低吼 | Stirs the hound up for {3} seconds and holds all who are near it for {4} seconds./使猎犬亢奋{3}秒，并定住周围敌人{4}秒。
103025 Pounce/飞扑 | The hound leaps at her foe, bites and roars./猎犬扑向她的对手，撕咬并咆哮。
103031 New Scales/新鳞 | Every six seconds, and with each skill, he grows a shield of {2}% health and {3}% magic./每6秒及每次施放技能时，长出{2}%生命加{3}%魔攻的护盾。
103032 White Surge/白浪 | Strikes all around him for {1}% magic and slows them for {2} seconds./四周敌人受到{1}%魔攻伤害，减速{2}秒。
103033 River Unbound/江河决堤 | Throws all enemies back for {1}% magic. Those who stand firm suffer double./击退全体敌人并造成{1}%魔攻伤害，岿然不动者承受双倍。
103041 Lotus Body/莲花化身 | The lotus heals him every second and lets him rise again./莲花每秒为他疗伤，并让他重生。
103042 Six Arms/三头六臂 | Three heads and six arms for a while: tougher, quicker, with fire around him./一段时间内更强韧、更迅捷，烈火环身。
103043 Half a Life/半条命 | Gives half his health and strikes all around him with it./牺牲一半生命，打击四周的敌人。
103044 Ring of Heaven/乾坤圈 | Throws his ring at an enemy for {1}% magic and stuns him for {2} seconds./掷出乾坤圈，造成{1}%魔攻伤害并眩晕{2}秒。
103051 Locked Tower/镇妖宝塔 | Below {3}% health after his hit, all but bosses are locked into his pagoda for good./生命被打到{3}%以下者永镇宝塔，首领除外。
103052 Heaven's Gaze/天眼 | A ray far ahead for {2}% magic./向前射出远及天边的光，造成{2}%魔攻伤害。
103053 Falling Pagoda/宝塔坠落 | When full, his pagoda falls on his target for {1}% magic and stuns all there for {2} seconds./蓄满后砸向目标，造成{1}%魔攻伤害并眩晕{2}秒。
103061 Slow Brew/慢火熬汤 | Her skills hit {2}% harder every three seconds. A blow to her or her wall spills the brew./技能伤害每3秒提高{2}%；她或所守城墙受击则汤洒清零。
103062 Pool of Oblivion/忘川 | A pool under the nearest enemy: {1}% magic a second for {2} seconds, and weakness./在最近敌人脚下化出水潭，{2}秒内每秒{1}%魔攻伤害并虚弱。
103063 Not Your Turn/还没轮到你 | Sends a fallen ally back with {1}% magic as health; for {2} seconds he suffers only half./送回一名倒下的队友，生命为她{1}%魔攻，{2}秒内受伤减半。
103071 Ripe Peaches/蟠桃 | Her peaches make her allies hardier and heal them all every {3} seconds for {4}% magic./使队友更强韧，每{3}秒为全体恢复相当于魔攻{4}%的生命。 | apple
103072 Garden's Grace/瑶池恩泽 | For {2} seconds allies around her hit harder and heal better; enemies wither./{2}秒内周围队友攻击更强、受疗更佳，敌人衰弱。
103073 The Leopard/豹影 | For {1} seconds a leopard fights in her place and claws all around its prey: {4}% magic./{1}秒内由豹代她出战，对猎物四周造成{4}%魔攻伤害。
103081 Judge of the Dead/亡者判官 | Those he kills stay dead. His blows end ghosts, and he heals ghosts {2}% better./被他击杀者不再复生；一击终结敌方幽魂，治疗己方幽魂加{2}%。
103082 Ledger of Life/生死簿 | Takes {1}% magic from the weakest enemy and gives as much to the weakest ally./从最弱敌人取走相当于魔攻{1}%的生命，给予最弱队友。 | book
103083 Open Court/升堂问案 | Heals all allies and strikes all enemies, {1}% magic each./为全体队友恢复相当于魔攻{1}%的生命，对全体敌人造成同等伤害。
103091 Moonlit Bond/月之羁绊 | Tied to her strongest ally: both bear what hurts one, and he gets {2}% of her shields./与最强队友共担伤害，并分他{2}%护盾。
103092 Leaping Moonbeams/跃动月光 | Three beams leap from enemy to enemy, {1}% attack and {2}% magic each time./3道月光在敌间跳跃，每次{1}%攻击与{2}%魔攻伤害。
103093 Rolling Moon/滚月 | The moon rolls over the field and bursts with {3}% of her shields./明月滚过战场，以她护盾的{3}%爆裂。
103101 No Sun Too Far/射日神箭 | No enemy is out of reach. Bigger ones suffer up to {2}% attack and {3}% magic more./射程无限；对血更厚者每箭至多加{2}%攻击与{3}%魔攻。
103102 Full Quiver/九箭在弦 | Nine arrows hover over him. Each adds {1}% magic and hurts the wounded more./9箭悬于身侧，每箭附加{1}%魔攻伤害，敌人越伤越痛。
103103 Nine Suns/九日 | Nine arrows at the strongest enemy, each with {1}% attack and {2}% magic more; then a refill./9箭齐射最强敌人，每箭附加{1}%攻击与{2}%魔攻，随即补满。
103111 Calm Sea/海晏 | Only a deadly blow takes more than {1}% of her health; {2}% of blows on her heal allies./除致死攻击外，每击至多损失{1}%生命；受击有{2}%几率治疗己方。
103112 Help at Sea/海上救援 | Shields the weakest hero, comes to him on a wave and throws the enemies there back./为最弱英雄加护盾，乘浪而至并推开敌人。
103113 Harbour Song/港湾之歌 | Behind a shield she sings for up to {5} seconds: no curse reaches her, and the others heal./在护盾后歌唱至多{5}秒：诅咒不侵，队友持续恢复。
103121 Hard to Kill/命硬 | Neither steel nor magic hurts him for {1} seconds: on arrival, and once when he would die./登场时及首次本该倒下时，{1}秒内免疫物理与魔法。
103122 Broad Swing/大开大合 | A broad sweep ahead for {1}% attack./向前大幅横扫，造成{1}%攻击伤害。
103123 Pick on the Big/专挑大个 | On the ground, he charges the fiercest enemy: {3}% attack, and up to {2}% more if he is big./在地面时冲向最凶的敌人，造成{3}%攻击伤害，大块头至多再加{2}%。
103131 Nine Tails/九尾 | Each kill and each wound gives her a tail. Whoever hurts her first stands in awe for {1} seconds./每次击杀与受伤都长一尾；初次伤她者呆立{1}秒。
103132 Foxfire/狐火 | A narrow fire far ahead for {1}% magic./向前喷出狭长狐火，造成{1}%魔攻伤害。
103133 All Tails at Once/九尾齐舞 | Spends all her tails: each strikes all enemies for {1}% magic./耗尽尾巴，各对全体敌人{1}%魔攻伤害。
103141 Skin of Rock/岩肤 | For his first {1} seconds he suffers {2}% less, and nothing shakes him./登场{1}秒内受伤减少{2}%，不可动摇。
103142 Boulder Fist/巨石之拳 | A blow ahead for {1}% magic that weakens for {2} seconds./向前一拳造成{1}%魔攻伤害，敌人虚弱{2}秒。
103143 Here Comes the Hill/山来了 | On the ground, he leaps to the middle of the field: {2}% magic, all there are weak for {3} seconds./在地面时砸落战场中央，造成{2}%魔攻伤害，敌人虚弱{3}秒。
103151 Homing Fish/归家小鱼 | Critical hits and those past armour add {1}% magic and free a fish that strengthens allies it passes./暴击或直击附加{1}%魔攻并放出小鱼，游回时强化队友。
103152 Swimming School/鱼群 | {1} fish swim out over her enemies for {3}% magic, and back over her friends./{1}条鱼游过敌人造成{3}%魔攻伤害，再游回队友身边。
103153 Long Wakes/破浪 | For {3} seconds waves cut through the enemies, {2}% magic each./{3}秒内水浪不断划过敌阵，各{2}%魔攻伤害。
103161 Sword by Sword/双剑轮舞 | Each attack calls a sword: one sweeps all near ({4}% magic), one seeks the wounded ({3}%)./每次攻击召一剑：一剑扫四周{4}%魔攻，一剑追伤者{3}%。
103162 Dragon Step/龙步 | On the ground, she appears behind the weakest enemy and cuts twice, once with each sword./在地面时闪到最弱敌人身后，双剑各斩一次。
103163 Both Swords/双剑合璧 | For four seconds both swords strike with every blow./4秒内每次攻击双剑齐出。
103171 Heart of Stone/石心 | Once, below {1}% health, she turns to stone: unseen, she heals {2}% a second./生命首次低于{1}%时化为顽石：隐身并每秒恢复{2}%生命。
103172 Come Here/过来 | On the ground, she drags in the weakest enemy for {1}% magic; he is weak for {2} seconds./在地面时拖来最弱敌人，造成{1}%魔攻伤害，虚弱{2}秒。
103173 Stone Rain/石雨 | Stones fall ahead for {1}% magic, {3}% more by their weight, and weaken for {2} seconds./落石造成{1}%魔攻伤害，重压使伤害再增{3}%，敌人虚弱{2}秒。
103181 Old Lamp/古灯 | Blows from afar hurt him {1}% less, and the striker burns for {2}% magic./远处打他的敌人伤害降低{1}%，并受到{2}%魔攻的灼烧伤害。
103182 Stray Flames/流火 | {1} flames at enemies, {2}% magic each. Those they hit wait {3} seconds longer for their skills./{1}团火袭敌，各{2}%魔攻伤害，使其技能推迟{3}秒。
103183 Lamplight/灯明 | Cleanses all allies and shields them for {1}% magic. All skills of the others are ready./净化全体队友并附加{1}%魔攻的护盾，其他队友技能就绪。
103211 Figures of Clay/抟土造人 | Every {2} seconds she forms a figure of clay that fights for her./每{2}秒捏出一个泥人为她而战。
103212 All into One/众泥归一 | Her figures run together, through whoever is in their way, and become a great one./泥人齐奔一处，撞开沿途敌人，合为巨人。
103213 Song of Making/创世之歌 | Burns all enemies for {1} seconds, {2}% magic each; then her figures are healed./灼烧全体敌人{1}秒，每秒造成{2}%魔攻伤害，随后治疗泥人。
103214 Baked Clay/陶土 | Every 3 seconds the figure gets a shield of {1}% health./泥人每3秒获{1}%生命护盾。
103215 Heavy Hands/重手 | The figure's blows hit all near the victim./泥人攻击波及四周。
103216 Three Again/一分为三 | A falling figure breaks into three new ones./泥人倒下裂为3个新的。
103241 Alchemist's Eye/炼金之眼 | Those who begin beside him strike or cast {1}% harder, whichever his side does better./与他同战者攻击或魔攻提高{1}%，取较高一项。
103242 Living Elixir/活体灵药 | Binds an enemy and drains {1}% magic a second. If he dies, a fallen ally comes back./束缚一名敌人，每秒吸取相当于魔攻{1}%的生命；其死则唤回倒下的队友。
103243 Circle of Embers/余烬之圈 | On the ground, he leaps at enemies: {2}% magic a second for {3} seconds. Shields allies./在地面时跃入敌群，火圈{3}秒内每秒造成{2}%魔攻伤害，队友获得护盾。
103251 Weak Spots/破绽 | His critical hits burst over all near the victim for {1}% attack./暴击在目标四周爆裂，造成{1}%攻击伤害。
103252 Coiling Wind/盘龙卷 | A whirl among the enemies for {1}% magic. Those it can't turn suffer double./敌群中卷起旋风，造成{1}%魔攻伤害，无法击退者承受双倍。
103253 Azure Breath/苍龙吐息 | Breathes down the whole field: {1}% attack and {2}% magic./向前吐息贯穿战场，造成{1}%攻击与{2}%魔攻伤害。
103261 Cornered Tiger/困虎 | The more he is hurt the more blows miss him: {1} to {2}%./伤得越重闪避越高：{1}%至{2}%。
103262 Missed Me/没打着 | When ready, he throws back whoever misses him, for {2}% attack and {3}% magic./就绪时若闪避，便以{2}%攻击与{3}%魔攻反击并击退。
103263 White Death/白色死神 | When ready, he bites whoever he has thrown back: {2}% attack and {3}% magic, past armour./就绪时，反击后敌人未死便扑咬，造成{2}%攻击与{3}%魔攻伤害，无视护甲。
103271 Flaming Feathers/炎羽 | Her attacks are bursts of flame: {1}% magic to the target and all near./攻击化为火焰，对目标及四周造成{1}%魔攻伤害。
103272 Southern Star/南方陨星 | A meteor for {1}% magic. The ground burns on for {4} seconds; all on it are frail./陨星造成{1}%魔攻伤害，落点燃烧{4}秒，敌人更易受伤。
103273 Breath of Noon/正午之息 | Breathes fire toward the strongest enemy for {3} seconds, through all in its way./向最强敌人喷火{3}秒，贯穿沿途所有敌人。
103274 Flaming Feathers/炎羽 | Her attacks are bursts of flame: {1}% magic. Once a battle she rises from her ashes./攻击化为火焰，造成{1}%魔攻伤害；每场可浴火重生一次。
103281 Old Shell/老甲 | Whoever lands a critical hit on him suffers more for {1} seconds; Xuanwu hits {2}% harder./对他暴击者{1}秒内更易受伤，玄武攻击提高{2}%。
103282 Shared Wounds/同伤 | For {3} seconds each hit on the weakest enemy counts twice; Xuanwu, shielded, suffers as much./{3}秒内最弱敌人受伤加倍，玄武在护盾后同受其伤。
103283 Go On, Strike/来，打我 | For {4} seconds he stands firm and curses whoever strikes, but for {3} he suffers {1}% more./{4}秒内岿然不动，攻击他的皆受诅咒；但{3}秒内受伤增加{1}%。
104011 Third Ray/第三道光 | Every third attack sends a ray across the field./每第3次攻击射出一道横贯战场的光。
104012 Burning Arrows/燃箭 | One arrow, then three, then the ground there goes up in flames./先一箭，再3箭，随后那里燃起火焰。
104013 The Cave Opens/天岩户开 | The sun itself: all enemies are blinded and burnt./烈日当空：所有敌人目盲并被灼烧。
104021 Night Calm/夜之静 | On the ground, he dodges {2}% more, on the wall {3}% more of his hits are critical./在地面闪避提高{2}%，在城墙上暴击率提高{3}%。
104022 Moon Arrows/月之箭 | An arrow to each of the three foremost allies: heals {1}% magic, burns enemies for {2}%./射向最前3名队友：恢复相当于魔攻{1}%的生命，那里的敌人受到{2}%魔攻的灼烧伤害。
104023 Moonlit Ground/月照之地 | For {3} seconds allies there gain critical power and heal {1}% magic a second; enemies burn for {2}%./{3}秒内队友暴击威力提高，每秒恢复相当于魔攻{1}%的生命，敌人受到{2}%魔攻的灼烧。
104031 One against All/以一敌众 | The more enemies, the fiercer he fights. A lone enemy counts as {3}./敌人越多越勇猛；独对一人则算作{3}人。
104032 Face to Face/面对面 | On the ground, a duel for {1} seconds that neither can leave. Victory heals him for {2}% magic./在地面时决斗{1}秒，谁也不能转身；获胜则恢复相当于魔攻{2}%的生命。
104033 Storm Phantoms/风暴幻影 | On the ground, he sends {1} phantoms, each into a duel of its own./在地面时派出{1}个幻影，各斗一敌。
104041 Burning Birth/浴火而生 | No critical hits on him. His death bursts over all near, threefold over his killer./不会被暴击；死时爆裂四周，凶手承受3倍。
104042 Wounded Flame/伤焰 | A blast all around him, the fiercer the more he is hurt. Each wound brings it nearer./炸向四周，伤得越重威力越大；受伤使其更快就绪。
104043 Scattered Embers/散落余烬 | On the ground, he falls apart into {2} phantoms for {3} seconds. If all of them fall, so does he./在地面时化为{2}个幻影{3}秒；若尽数倒下，他也倒下。
104051 Quick Rapids/激流 | With each critical hit, dealt or suffered, all her skills are ready {2} seconds sooner./每次暴击或被暴击，所有技能提前{2}秒。
104052 Washed Away/涤荡 | A wave around her for {1}% magic. The worse she fares, the more it purges, curses, stuns./四周激起{1}%魔攻的水浪；她越危急越凶：驱散、诅咒或眩晕。
104053 Great Purification/大祓 | A flood over the whole field for {1}% magic, and more when she is hurt./洪水席卷全场，造成{1}%魔攻伤害，受伤时更强。
104061 Mountain's Gift/山之赠礼 | Allies on the ground gain {2}% of his magic as attack. Without any, he gains {3}%./地面队友获得他{2}%魔攻的攻击；没有则自得{3}%。
104062 Landslide/山崩 | Rocks roll over all ahead: {1}% attack and {2}% magic./山石滚过前方，造成{1}%攻击与{2}%魔攻伤害。
104063 Heaving Ground/地动 | Shields allies near, strikes and slows enemies for {3} seconds. Ready when an ally falls./为近旁队友加护盾，打击敌人并减速{3}秒；队友倒下时立即就绪。
104071 Cold Mercy/冷酷慈悲 | Each tenth of health a victim has lost: {2}% more critical hits. Allies she kills come back./目标每损失10%生命，暴击率提高{2}%；被她杀死的队友会复活。
104072 Spreading Death/蔓延之死 | Curses the weakest enemy for {1}% magic. If he dies, it spreads and hurts even friends for {3}%./以{1}%魔攻诅咒最弱敌人；死后爆裂蔓延，{3}%伤害也殃及队友。
104073 Land of Yomi/黄泉之国 | For {2} seconds all others suffer {1}% magic a second; badly hurt friends heal./{2}秒内除她外所有人每秒承受{1}%魔攻伤害，重伤队友则恢复。
104081 Last Parry/最后格挡 | Hits {1}% harder until a deadly blow. He survives it, on guard, and suffers {5}% less./攻击提高{1}%，直到挡下致死一击；转守势后受伤减少{5}%。
104082 Stirred Sea/搅海 | Drags all near in for {1}% magic, then strikes for {2}% attack. On his guard he also stuns./拉近敌人造成{1}%魔攻伤害，再以{2}%攻击打击；守势时附带眩晕。
104083 First Island/初岛 | Strikes all near for {1}% magic. On his guard it shields him, too./对近处敌人造成{1}%魔攻伤害；守势时附带护盾。
104091 Thunder's Egg/雷卵 | Every third attack is healing lightning. Fallen, he hatches if his egg lasts {4} seconds./每第3次攻击化为闪电并治疗自己；倒下后蛋若撑过{4}秒便重生。
104092 Lightning Dash/疾电突 | On the ground, he dashes at the weakest. For {5} seconds he is {3}% quicker, and {4}% of blades miss./在地面时冲向最弱敌人；{5}秒内攻速提高{3}%，敌方近战{4}%落空。
104093 Charged Blade/蓄电之刃 | For {1} seconds each attack strikes twice and carries {2}% of his magic./{1}秒内每次攻击打击2次，附带{2}%魔攻。
104101 Honoured Company/敬重同袍 | With heroes of the Middle Kingdom, he and they are tougher; of the Rising Sun, keener; of the Ganges, they heal./与中原英雄同战更坚韧，与日出之国更敏锐，与恒河则恢复生命；他们亦然。
104102 Bearing It/一肩担当 | Behind a shield of {1}% health he bears {2}% of what allies near him suffer./以{1}%生命为护盾，替近旁队友承受{2}%伤害。
104103 Put That Down/放下武器 | A wide sweep for {1}% attack and {2}% magic. Those it hits can't attack for a moment./大幅横扫造成{1}%攻击与{2}%魔攻伤害，中者片刻不能攻击。
104111 Cold Touch/寒触 | {2}% of her hits chill. Each further hit hurts the chilled more./{2}%的命中使敌人受寒，受寒者此后伤得更深。
104112 First Frost/初霜 | Weakens the fiercest enemy for {2} seconds; all around him suffer {1}% magic./削弱最凶的敌人{2}秒，并对其四周造成{1}%魔攻伤害。 | frost
104113 Bursting Ice/迸冰 | Bursts around the fiercest enemy for {1}% magic, and again around each critical hit./对最凶敌人四周造成{1}%魔攻伤害，每次暴击处再爆一次。
104121 Faithful/忠犬 | Guards the frailest ally: both dodge {3}% more, and each dodge shields them./守护最脆弱的队友：两人闪避提高{3}%，每次闪避获得护盾。
104122 Watchdog/看门犬 | On the ground, he charges those near the ally he guards: {1}% attack. Without one, stuns the weakest./在地面时冲向最靠近被守护者的敌人，{1}%攻击波及四周；无人可守则击晕最弱者。
104123 Bristling Fur/炸毛 | Taunts all near enemies and grows thick fur. With nobody to guard, he refuses to die instead./引来近敌并长出厚毛；无人可守时则不会倒下。
104131 Burning Love/焚情 | Every three seconds her fire takes {1}% of her health and burns all near for {3}% magic./每3秒燃去自身{1}%生命，近敌受到{3}%魔攻的灼烧伤害。
104132 Never Forgotten/从未忘却 | Heals {1}% of her health and {2}% magic, and burns all near five times./恢复{1}%生命，外加相当于魔攻{2}%的生命，并再灼烧近敌5次。
104133 Embrace/拥抱 | Coils around the weakest near her for {1} seconds, {2}% magic each. He suffers with her./缠住近处最弱敌人{1}秒，每秒{2}%魔攻伤害，她痛敌也痛。
104211 Wolf's Mark/狼之印 | Marks those he attacks. Whoever strikes the marked is healed for {3}% of the damage per mark./标记所攻之敌；每层标记使攻击者按伤害的{3}%恢复生命。
104212 Long Howl/长嗥 | Weakens all enemies for {2} seconds. Whoever hurts him meanwhile is marked./使全体敌人虚弱{2}秒，期间伤他的人被标记。
104213 Reckoning/清算 | Takes all marks back: each hurts all foes for {1}% magic. {4} marks wake a fallen ally./收回标记，每层对全体敌人造成{1}%魔攻伤害；满{4}层唤回倒下的队友。
104241 Eight Souls/八魂 | He has eight, and more with each critical hit. They buy him back from death./身具八魂，每次暴击再添；耗魂可复活。
104242 Eight Mouths/八口 | All heads bite ahead for {1}% attack and {2}% magic; {3}% of it heals him./八首齐咬前方，造成{1}%攻击与{2}%魔攻伤害，{3}%化为治疗。
104243 Black River/黑河 | Poison rolls down the field, {1}% attack and {2}% magic, but at most {3}% of anyone's health./毒浪席卷战场，造成{1}%攻击与{2}%魔攻伤害，至多目标{3}%生命。
104251 Fox's Trick/狐戏 | Every six seconds a hit finds only a phantom, and she is behind the farthest enemy./每6秒一次攻击只中幻影，幻影随后爆裂；她已在最远敌人身后。
104252 Decoy Fox/诱狐 | A phantom behind the farthest enemy: all near fight it and burn twice a second, {1}% magic./在最远敌人身后现出幻影，近敌必须攻它，每秒2次受到{1}%魔攻的灼烧伤害。 | paw
104253 All Are Foxes/人人皆狐 | For {1} seconds each hero dodges one hit and lands behind the enemies./{1}秒内每名英雄躲过一击，并闪到敌后。
105011 Trick/捣蛋 | Throws spells for {2}% magic. {3}% of them play one of five tricks on the victim./投掷{2}%魔攻的法术，{3}%附带5种恶作剧之一。
105012 Flying Pumpkins/飞南瓜 | {1} pumpkins burst for {2}% magic, and {3}% more for each curse on the victim./{1}个南瓜爆裂各造成{2}%魔攻伤害，目标每有一个诅咒再加{3}%。
105013 Great Pumpkin/大南瓜 | In a pumpkin she is shielded for {3} seconds, and all near suffer {4}% magic a second./藏身其中{3}秒受护盾保护，近敌每秒受{4}%魔攻伤害。
105021 Treat/发糖 | Her sweets heal for {2}% magic. In {3}% of them there is a treat that strengthens./糖果恢复相当于魔攻{2}%的生命，{3}%含有强化惊喜。
105022 Sugar Song/糖之歌 | For {3} seconds, heals all allies for {2}% magic every second./{3}秒内每秒为全体队友恢复魔攻{2}%的生命。 | note
105023 Second Helping/再来一份 | Calls a fallen ally back behind a shield of sugar that melts, and begins to sing./唤回倒下的队友并裹上会融化的糖盾，随即开唱。
105031 Miasma/瘴气 | Every three seconds it heals allies near him for {1}% magic and makes enemies frailer./每3秒为近旁队友恢复相当于魔攻{1}%的生命，并使敌人更易受伤。
105032 Bitter Medicine/苦药 | Heals the weakest ally and those around for {1}% magic; enemies there are frail for {3} seconds./为最弱队友及其周围恢复相当于魔攻{1}%的生命；那里的敌人{3}秒内更易受伤。
105033 Thick Air/浓瘴 | For {3} seconds all over the field: allies heal {1}% magic a second, enemies are frail./瘴气弥漫全场{3}秒：每秒为队友恢复相当于魔攻{1}%的生命，敌人更易受伤。
105041 Boiling Rage/沸怒 | Every blow feeds it: he deals and suffers more, then heals {2}%, at last cheats death./每次攻击与受击都积怒：更强但更脆，继而吸血{2}%，最终连死亡也骗过。
105042 Many Arms/多臂 | His next attack strikes {1} times./下一次攻击连打{1}次。
105043 Just Us Two/你我单挑 | A duel with the weakest enemy for {1} seconds. Others hurt him {2}% less./与最弱敌人决斗{1}秒，自身受他人伤害降低{2}%。
105051 Breaker of Forts/破城者 | Tears shields and blessings off those he hits, and grows {2}% stronger each time./击碎目标的护盾与增益，每次使攻击提高{2}%。
105052 Lightning Triangle/雷霆三角 | Runs its three sides for {1}% attack each; then lightning fills it, three times as strong./沿三边疾驰各造成{1}%攻击伤害，随后雷电充满其中，威力3倍。
105053 Thousand Eyes/千眼 | On the ground, he leaps at the weakest enemy: {1}% attack. {2} bolts fall around him, {3}% each./在地面时跃向最弱敌人，造成{1}%攻击伤害，四周落下{2}道雷，各{3}%。
105061 Preserver/守护之神 | Bears {1}% of what the others suffer. His first death calls all the fallen back./替队友承受{1}%伤害；首次倒下时唤回所有倒下者。
105062 Deep Breath/深息 | Heals {1}% of his health and {2}% magic. Each time he suffers {3}% less from then on./恢复{1}%生命，外加相当于魔攻{2}%的生命，每次施放使受伤再减{3}%。
105063 Under the Parasol/华盖之下 | For {1} seconds he bears {2}% more for the others, and no curse reaches his side./{1}秒内多替队友承受{2}%伤害，诅咒不侵己方。
105071 Two Lives/两世 | Comes as a fighter. The first deadly blow makes him an archer, whole again./以战士之身登场；首次致死攻击使其化为弓手，生命全满。
105072 Third Eye/第三只眼 | Fighter: {3}% attack in a wide arc. Archer: {3}% magic in a long line./战士：横扫，{3}%攻击伤害；弓手：直射，{3}%魔攻伤害。
105073 Dance of Ruin/毁灭之舞 | Dances for {3} seconds, three strikes a second: near him, or as an archer anywhere./起舞{3}秒，每秒3击：战士打近敌，弓手远近皆可。
105081 Four Faces/四面 | Avatars with {1}% of his health and {2}% of his attack fight beside him. One dies for him./化身并肩作战，具梵天{1}%生命与{2}%攻击，并可代死。
105082 Chorus/齐诵 | One more avatar, and then a blast around each of them for {1}% magic./再添一个化身，随后各自四周爆裂，造成{1}%魔攻伤害。
105083 From Above/自天而降 | All avatars vanish and come down around one enemy, each with a blast for {1}% magic./化身消失，降于一敌四周，各炸出{1}%魔攻伤害。 | meteor
105091 Gathering Storm/聚风 | Each skill makes him hit {1}% harder; at its height all enemies are weak for {3} seconds./每次施放技能攻击提高{1}%；积满时风暴使全体敌人虚弱{3}秒。
105092 Ninth Wave/第九阵风 | A gust ahead for {1}% magic. Every third strikes twice, every ninth three times./向前吹出{1}%魔攻的狂风；每第3次双倍，每第9次3倍。
105093 Thrown Sky-high/抛上云霄 | Throws all near back for {1}% magic, then lifts those still there three times, {2}% each./以{1}%魔攻吹退近敌，再3次抛起余者，各{2}%。
105101 Iron Blessing/铁之祝福 | At the beginning all allies get a shield of {1}% health and hit {2}% harder./开战时全体队友获得{1}%生命的护盾，攻击提高{2}%。
105102 Hot Iron/趁热打铁 | Hammers the ground ahead for {1} seconds, {2} blows a second, {3}% magic each./锤击前方地面{1}秒，每秒{2}锤，各{3}%魔攻伤害。
105103 Black Tiger/黑虎 | Kills all in its way until it bites a boss or a hero, for {1}% of his health at most./扑杀沿途敌人，直到遇上首领或英雄：那一咬至多取其{1}%生命。
105111 Honey and Moon/蜜与月 | Regains {1}% health every few seconds. After {2} heals he hits {3}% harder for good./每隔数秒恢复{1}%生命；满{2}次后攻击永久提高{3}%。
105112 Thick Fur/厚毛 | Gives {1}% of his health for a shield and shakes off all curses; all near are weak for {3} seconds./献出{1}%生命换护盾并抖落诅咒，近敌虚弱{3}秒。
105113 Bear Hug/熊抱 | Gives {1}% of his health for a blow at all near: {3}% attack, and {2}% of what he gave./献出{1}%生命重击近敌：{3}%攻击，外加所献生命的{2}%。
105121 Red Marks/红印 | Each of his hits leaves a mark. Everybody hurts the marked {1}% more./每次命中留下标记，使其承受的伤害提高{1}%。
105122 Arrow Rain/箭雨 | {1} arrows on the strongest enemy and on all around him, {2}% attack each./{1}支箭射向最强敌人及其周围，各{2}%攻击伤害。
105123 Every Mark/万印齐爆 | When somebody has five marks, all go off: each takes up to {1}% health, {2}% from a boss or hero./敌人满五印时全部引爆：每印至多夺{1}%生命，首领与英雄{2}%。
105131 Under His Wings/羽翼之下 | Every {1} seconds he shields those near him for {2}% magic./每{1}秒为近旁队友附加{2}%魔攻的护盾。
105132 Rescue Flight/驰援 | From the ground, he flies to the farthest ally, shields both and cuts all he passes: {1}% attack./在地面时飞向最远队友并护住两人，对沿途敌人造成{1}%攻击伤害。
105133 Across the Sky/横掠长空 | From the ground, he flies to and fro over the whole field: {1}% attack to all he passes./在地面时往返掠过全场，对沿途敌人造成{1}%攻击伤害。 | wing
105141 One for Each/人人有份 | Each enemy gets a present for {1}% attack. Whoever kills that enemy gets one that heals {2}%./每名敌人挨一份{1}%攻击的礼物；击倒敌人者得到恢复{2}%生命的礼物。
105142 Empty Sack/倒空口袋 | {1} presents for anybody: {2}% attack for the naughty, {3}% health for the nice./派发{1}份礼物：坏敌人挨{2}%攻击，乖队友恢复{3}%生命。
105143 Sledge Ride/雪橇冲撞 | On the ground, he drives at the greatest sorcerer: {1}% attack, {2}% magic, more for a happy team./在地面时驾雪橇撞向最强法师：{1}%攻击与{2}%魔攻，队友得礼越多撞得越重。
]], function(named, description, icon)
  local id, name = Lines.Named(named)
  kits[id] = { name = name, description = Lines.Text(description), icon = icon }
end)

return kits
