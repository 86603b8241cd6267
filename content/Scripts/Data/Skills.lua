-- All skills. The class with a skill's number does the work; the row gives it its numbers, and a word its name, picture and description.

require "Logic/Lines"

-- Words that only the skills of heroes have: their names and descriptions are in Data/Kits.
local words = {
  revive = { icon = "ankh" }, bind = { icon = "chain" }, link = { icon = "chain" }, duel = { icon = "swords" }, trap = { icon = "trap" },
  phantom = { icon = "ghost" }, decoy = { icon = "target" },
}

-- A line: word and name | picture | description
Lines.Each([[
stance Stance/战姿 | swords | Fights in two ways, as the moment asks. | 随战况切换两种姿态。
rage Fury/狂怒 | shout | Grows stronger as the battle goes on. | 战斗越久，力量越强。
mark Mark/印记 | target | Marks enemies and strikes the marked harder. | 标记敌人，对其造成更多伤害。
aura Aura/光环 | sun | Strengthens all who fight nearby. | 强化附近的队友。
bless Blessing/祝福 | star | Makes allies stronger for a while. | 一段时间内强化队友。
reflex Reflex/灵动 | boot | Dodges blows and makes use of it. | 闪避攻击并趁机反击。
counter Counter/反击 | fist | Answers blows with blows. | 受击时反击。
immune Unbroken/不屈 | mountain | Withstands what would fell others. | 抵御致命的攻击。
rebirth Rebirth/重生 | ankh | Rises again after falling. | 倒下后重新站起。
shield Shield/护盾 | shield | A shield stops blows until it breaks. | 挡住攻击，直到破碎。
sweep Sweep/横扫 | slash | Cuts through everyone ahead. | 斩过前方所有敌人。
slam Slam/重击 | hammer | A heavy blow that shakes the ground. | 猛击地面，震动四方。
blast Blast/爆裂 | burst | Bursts among the enemies. | 在敌群中炸开。
storm Storm/风暴 | tornado | Strikes all around, again and again. | 持续打击周围的敌人。
whirl Whirl/旋舞 | swirl | Whirls through the enemies. | 旋转着穿过敌群。
wave Wave/怒涛 | wave | A wave rolls over the field. | 浪潮席卷战场。
beam Beam/光束 | bolt | Burns a line across the field. | 灼烧一条直线上的敌人。
volley Volley/齐射 | volley | Many shots at many enemies. | 向多名敌人齐射。
charge Charge/冲锋 | spear | Rushes at the enemy and strikes. | 冲向敌人并攻击。
leap Leap/跃击 | up | Lands among the enemies and strikes all around. | 落入敌群，打击四周所有人。
blink Blink/闪击 | bolt | Appears behind the weakest enemy. | 出现在最弱的敌人身后。
execute Execution/处决 | skull | Ends the weakened at once. | 直接终结濒死的敌人。
drain Drain/汲取 | drop | Takes others' life for its own. | 吸取对手的生命，化为己用。
mend Healing/治愈 | heal | Heals allies. | 治疗队友。
curse Curse/诅咒 | eye | Weakens an enemy and wears it down. | 削弱并折磨敌人。
shadow Shadow/隐匿 | mask | Vanishes from the enemies' sight. | 从敌人视野中消失。
summon Summoning/召唤 | paw | Calls help to the field. | 叫来援军助战。
command Command/号令 | horn | Tells the summoned what to do. | 指挥召唤来的帮手。
roar Roar/咆哮 | shout | Stuns and frightens. | 震慑敌人。
bite Bite/撕咬 | fangs | Takes a good part of its prey's life in one bite. | 一口咬掉猎物一大截生命。
fly Flight/飞行 | wing | Flies over walls and traps. | 飞越障碍。
egg Egg/化卵 | egg | Leaves an egg and hatches again. | 倒下后化卵重生。
open Off Balance/破绽 | swirl | Whoever steps out of its beam finds it wide open. | 躲开它的光束，它就露出破绽。
choke Deep Breath/深吸气 | shout | A card used while it breathes in chokes it, and leaves it wide open. | 趁它吸气时出牌，它就会呛住，露出破绽。
swell Swelling/鼓气 | shout | It swells as it breathes in. Burst it late with a card: more damage! | 它吸气时会鼓起来。出牌越晚，爆得越狠。
walk Walk/行走 | boot | Goes its own way. | 前行。
]], function(named, icon, english, chinese)
  local word, name = Lines.Named(named)
  words[word] = { name = name, icon = icon, description = Texts.Either(english, chinese) }
end)

local colours = { "green", "blue", "red", "teal", "gold", "violet" }

local skills = {}

-- Adds a skill. In its description, {1} and so on are its numbers.
local function add(id, does, args, element, firstCD, cd, showName, kit)
  local word = words[does] or error("Skill " .. id .. " has no word \"" .. tostring(does) .. "\"")
  local description = (kit or word).description:gsub("{(%d)}", function(i) return Texts.Number("%g", args[tonumber(i)]) end)
    :gsub("%f[%d.]1 seconds", "1 second")
  skills[id] = {
    id = id, name = (kit or word).name, icon = ("icon:%s/%s/round"):format(kit and kit.icon or word.icon, colours[element] or "violet"), description = description,
    firstCD = firstCD, cd = cd, effectID = id, args = args, showName = showName,
  }
end

-- The seconds until the first use of a hero's skills, and their cooldowns. The first skill works by itself; the second and third are cast in turn. The third is
-- the hero's greatest, whose name is shown. Its first use differs from hero to hero, so that nine of them don't begin with it in the same second.
local firstCDs, cds = { 0, 4, 9 }, { 6, 10, 18 }
-- Gorrund begins by casting his first skill, so its name is shown, too.
local Opening = 103141
local kits = require "Data/Kits"
for number, hero in pairs(require("Data/Heroes").HeroConfig) do
  for _, list in ipairs { hero.skills, hero.awakened } do
    for slot, skill in ipairs(list) do
      local pace = (slot - 1) % 3 + 1
      local first = skill.firstCD or firstCDs[pace] + (pace == 3 and number % 7 - 3 or 0)
      add(skill.id, skill.does, skill.args, hero.element, first, math.max(cds[pace], first), (pace == 3 or skill.id == Opening) and 1 or 0,
        kits[skill.id] or kits[hero.skills[slot].id] or error("Data/Kits lacks " .. hero.skills[slot].id))
    end
  end
end

-- Adds skills of monsters and bosses: number, word, numbers. Ids of monsters are those of Data/Monsters. "12@9" is first used after nine seconds, "12@9/30"
-- again after thirty; without the second number, the cooldown is never shorter than the first wait.
local function family(text, firstCD, cd, showName)
  for line in text:gmatch("[^\n;]+") do
    local number, does, numbers = line:match("(%S+) (%S+)(.*)")
    local id, first, pause = number:match("^(%d+)@?(%d*)/?(%d*)$")
    add(tonumber(id), does, Lines.Words(numbers), nil, tonumber(first) or firstCD, tonumber(pause) or math.max(cd, tonumber(first) or 0), showName)
  end
end

-- Skills that work by themselves.
family([[
1 fly; 2 charge; 4 blast 50 100; 5 shield; 6 bless; 7 bless; 9 shield 50; 10 immune; 11 walk; 13 stance 2 30; 14 rage 5 5; 16 shield 30 40 5 3 10
18 shadow 1.5; 19 charge; 20 rage 3 20 20; 21 charge 50; 22 curse 2101; 27 shield 40 15; 28 mark 10 5; 29 blast 20 100 3; 31 egg 30 5
32 summon 2 1104; 33 charge 43 200; 38 rage; 42 drain; 43 reflex 20; 44 summon 516; 45 summon 1013; 46 rage 12 1084; 47 rage 10 1142
48 blast 3 2101; 49 shield 30; 51 summon 3 1141 8; 53 egg 311 6; 55 summon 1 501; 56 execute; 57 curse 1 57 5; 58 execute; 59 shadow 30
61 counter 15; 63 whirl 20 100 3; 65 curse -10 -10 2101; 67 summon 518; 68 summon 512; 69 rage 12 1152; 70 rage 12 1072; 71 summon 1052
72 rage 14 1182; 74 curse 2002 10 3; 75 volley 2 60; 76 reflex 30; 77 charge 30; 78 shield 10 12; 79 stance 30; 81 sweep 4; 82 aura 3 40 1 2101
86 rage 15 1191 2 1193 2; 88 blast 50 100; 89 curse 1 57; 90 curse 1 57; 91 curse 1 57; 92 curse 1 57; 94 charge; 95 execute 10; 96 whirl 20 100 3
98 rage; 99 shield 30; 100 shield 3; 103 curse 2101 3; 104 drain 10; 106 blast 50 100; 107 immune 30; 108 shield; 109 shield 20 3306; 110 rage 10 10
111 rage 3 20 40 2 2 2; 112 execute 9; 113 rage 12 1102; 126 shield 20 20; 136 immune 7500 .6 1.5 1; 1003 charge 100; 1004 charge; 1006 charge
2008 shield 30 40 5 3 10; 2017 aura; 2028 aura 3 40; 2037 aura 3 40 2101 2; 2045 aura 2 3; 2067 immune 2067 2067 6 8
3005 summon 511; 3010 summon 20 1181 1022; 3011 summon 20 513 513; 3012 summon 513 3; 3021 summon 517; 3024 summon 1094 2 12
3030 summon 514; 3032 summon 12 1193 2; 3048 rebirth 1102 3 8 12; 3050 shield 30 10 5; 3051 shield 30 10 5; 3052 shield 30 10 5
3053 shield 30 10 5; 3054 shield 30 10 5; 3055 shield 30 10 5; 3058 fly 50; 9401 mend; 9402 walk 2; 9403 stance 901 902; 9404 fly; 9513 shield 40
9515 summon 1063 1103 1121 1152 1172 1193 9; 9516 immune; 210031 walk 2 3
]], 0, 0, 0)

-- Skills that monsters cast.
family([[
3 summon 1052 2 1153 1; 8 rage 30 30 30; 12@10 rage 1023; 15 roar 1; 17 beam 1 1.5; 23 beam 1 1.5 2101; 24 sweep 120; 25 sweep 120; 26@2 charge 3
30 beam 1 1.5 50; 34@5 rage 1093; 35@7 rage 1053; 36 bless 10 10; 37 shield 15; 39 volley 301; 40@5/18 summon 1 1181 1012; 41 bless
50@5/18 slam 80 1 501 1081; 52 volley 1 302; 60 volley 303; 73 volley 301; 80 volley 304; 83 beam 1 150 2; 84 beam 1 150 2; 85 beam 1 120 2; 87 roar
93 blast 1 120 1 2101 1 57; 97@4/14 blast 1 100 1 2101 1 57; 101 beam 1 1.5 2101; 102 mend 50; 124 sweep 120; 125 sweep 120; 131 stance; 224 sweep 120
225 sweep 120; 3001 summon 1012 2; 3006 summon 1094 2; 3007 summon 1041 2; 3013 summon 1203 1; 3014 summon 2 1181 1022; 3015 summon 1161 2
3016 summon 1153 2; 3033 summon 1021 2; 3035 summon 1022 3; 3037 summon 1153 2; 9002 charge; 9003 blast 120 2101; 9004 charge; 9201 volley 301
210027 blink; 211024 charge 1 4 1.5; 9405@3/6 open 1.7 500 2; 9406@6/10 choke 2.4 300 2 20; 9407@2/6 swell 2.4 300 2 20 30
]], 3, 12, 0)

-- Skills that bosses cast, whose names are shown.
family([[
1001 charge 100 1.5 150; 1002 roar 10; 1005 roar 15; 1007 rage; 1008 shadow; 1009 blast 120; 1010 storm 3; 1011 sweep 60; 1014 shield 10; 1015 slam
1016 summon 5 501 1081; 1017 blast 120; 1018 blast 120; 1019 blast 120; 1020 blast 120; 1021 blast 120; 1022 blast 120 3; 1023 leap 150 2101 3
1024 storm .3; 1025 roar; 2001 slam 8 120; 2002 bite 2; 2003 sweep 150; 2004 roar 10; 2005 summon 1021 1022; 2006 summon 1022; 2009 roar 4
2010 blink 2 2; 2011 slam 2; 2012 summon 1201 2; 2013 slam 1; 2014@6/60 mend 50 1153 2 1091 0 2; 2015 mend 2; 2016 summon 903; 2018 command
2019 bite 513; 2020 curse 120 2101; 2021 beam 150; 2022@10/20 wave 100; 2023 charge 150; 2024 curse 40 6; 2025 bite 150; 2026 sweep 130
2027@9 volley 302; 2029 sweep 120; 2030 volley 0.3 301; 2031 beam 150; 2032@9/20 shield 12 2 3 301; 2033 command 33 102 2016; 2034 shadow 6; 2035 volley 302
2036 command 5; 2038 bite 15 4 2101; 2039 slam 10 4 2101; 2040 shield 6 6; 2041@55/90 execute; 2042@9 sweep 130 2006 4; 2043 sweep 150 2101 4
2044 sweep 150 57 20; 2046 beam 25 3; 2047@9 blast 120; 2048 bite 15 4 2101; 2051 slam 10 120; 2053 summon 1111 2; 2055 summon 1 1032 3
2056 volley 302; 2057@12 drain 40 8; 2058 charge 150 2101 1 57 1; 2059 volley 303; 2060 storm 80 2101; 2061 shield 6 1 20 3; 2062 sweep 150 2101 4
2063 sweep 150 2101 4; 2064 sweep 150 2003 2; 2066 slam 80 2101 3; 2068 storm 80 2101 3; 2069@12 drain 50 57 9; 2070 beam 1 302
2071@12/60 volley 3 60 2101; 2072 shadow 4; 2073 leap 120 2 1072; 2074 blast 100 1 2101 20; 2075 curse 40 6 20; 2076 shield 6 8
3002 summon 1191 2; 3003 summon 1141 3; 3008 summon 1031 2; 3009 summon 1131 2; 3017 summon 1201 1 3018; 3018 summon 1203 1 3019
3019 summon 1193 2 3027; 3020 summon 1142 2; 3022 summon 3 513 1121; 3023 summon 3 501 1081; 3025 summon 501 5; 3026 summon 515 1; 3027 summon 1012 2
3028 summon 1152 3; 3029 summon 1111 2; 3034 summon 1181 1 1022 1 1184 1 1022 1; 3040 summon 1111 1; 3049@10/25 summon 1201 1 1193 1 1191 1; 3056 roar 100
3057 roar 2; 3059@14 fly 25 3; 9507 summon 1201 1 1191 1 1193 1 1191 1; 9512@12 storm 3 1.5 30 1; 9514@8/25 curse
]], 6, 15, 1)

-- What a boss says as he casts a skill. At his entrance he says his own line.
Lines.Each([[
2001 Feel that?/感觉到了吗？
2002 You. The tired one./你，就是那个累了的。
2003 Down!/趴下！
2005 Children of the woods, come!/林中的孩子们，来吧！
2006 Stand before me./站到我前面。
2009 Nobody moves!/谁也不许动！
2010 Behind you./在你身后。
2011 Drop your weapons!/放下武器！
2012 Ladders, now!/上云梯！
2013 Shake!/颤抖吧！
2014 Sing for me, little lights./小小的光，为我歌唱。
2016 Places, everybody!/各就各位！
2018 That one. All of you./那一个，一起上。
2019 One of you must grow./你们当中，得有一个长大。
2020 Share my poison./尝尝我的毒。
2021 Mind the spray!/小心水花！
2022 The sea is coming with me./大海与我同来。
2023 Farther than you think./比你想的更远。
2024 Where did I go?/我去哪儿了？
2025 Fly, little one./飞吧，小家伙。
2026 All of you at once!/一次收拾你们！
2027 Catch./接住。
2029 Away with you!/都给我飞走！
2030 One, two, three, four./一、二、三、四。
2031 Keep in line, please./请排成一行。
2032 Go on. Break it./来啊，打碎它。
2033 Again, from the top!/从头再来！
2034 A curtain of snow./拉上雪帘。
2036 Grow faster!/快点长大！
2038 A share for me./分我一份。
2039 Everybody pays./人人都得还债。
2040 Rise, storm!/风暴，起！
2041 Time is up./时间到了。
2042 Too close!/太近了！
2043 Slow down./慢一点。
2044 Guilty./有罪。
2046 Do not cross this line./别越过这条线。
2047 Now the spark./现在，点火。
2048 One bite./就一口。
2051 Cold feet?/脚冷了吗？
2053 My ground!/我的地盘！
2055 Wake, old friends./醒来吧，老朋友们。
2057 I am hungry. Sorry./我饿了，抱歉。
2058 This one will hurt./这一下会很疼。
2059 Have a taste./尝一口。
2060 Breathe deeply./深呼吸。
2061 Freeze, dance, forget./冻结，起舞，遗忘。
2062 And bow!/鞠躬！
2063 Brr./好冷。
2064 Thunder first!/雷声先到！
2066 Three, two, one, anvil!/三、二、一，砸！
2068 Sink./沉下去。
2069 The court will count your sins./本庭要清算你们的罪行。
2070 Mind your ears!/捂好耳朵！
2071 Count the stars with me./和我一起数星星。
2072 You never saw me./你从没见过我。
2073 Look down./看看脚下。
2074 I am all fire!/我就是火！
2075 Stay in my circle./留在我的圈里。
2076 Look up./抬头看。
3002 Out, out, wild ones!/出来，野孩子们！
3003 Through the reeds!/穿过芦苇！
3008 Now you see them./现在你看见他们了。
3009 Which one is real?/哪个是真的？
3017 Front rank!/前排！
3018 Colours high!/举起旗帜！
3019 Dancers!/舞者上！
3020 My guard!/我的卫队！
3022 Come to mother./到妈妈这儿来。
3023 Up. You are not done./起来，还没完呢。
3026 Six graves, six guests./六座坟，六位客人。
3027 Loose the hounds!/放狗！
3028 Toward the light!/向着光！
3034 Bloom!/绽放！
3049 Everything we have!/全军出击！
3057 Closer./近一点。
3059 No wall is that high./哪有那么高的墙。
9003 Both of us!/我们一起！
9507 Surround them!/包围他们！
9512 A star for you./送你一颗星。
9514 Mind the floor./小心脚下。
]], function(line)
  local id, word = line:match("(%d+) (.+)")
  skills[tonumber(id)].word = Lines.Text(word)
end)

-- The skill by which a boss walks onto the field of a hunt.
add(9001, "walk", { 0, 0, 0, 0, 0, 0 }, nil, 0, 0, 0)

-- The skills of equipment sets. They work by themselves.
for id, set in pairs(require("Data/Sets").SetConfig) do
  skills[id] = { id = id, name = set.name, icon = set.icon, description = set.description, firstCD = 0, cd = 0, effectID = id, args = set.args, showName = 0 }
end

-- The skills of rules. They are cast once, as soon as all units are in their places.
for id, rule in pairs(require("Data/Rules").RuleConfig) do
  skills[id] = {
    id = id, name = rule.name, icon = rule.icon, description = rule.text.EN, firstCD = 0, cd = 9999, effectID = rule.class, args = rule.args, showName = 0,
  }
end

return { SkillConfig = skills }
