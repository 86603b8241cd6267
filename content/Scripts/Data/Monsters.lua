-- Monsters: three or four for each land, each with a way of fighting that the player learns to answer; the land's lord and his two captains; a few bosses of
-- special modes; and those that only skills call. The ids of a land's monsters are 1000 + land * 10 + 1 and up, its lord's is 3000 + land, its captains' are
-- 3100 + land and 3200 + land. The figure has the English name, too.

require "Logic/Lines"

local monsters = {}

-- Figures whose only task is to be struck instead of others.
local lures = { statue = true, stone_widow = true, decoy = true, powder_keg = true }

local function add(named, row)
  local figure
  row.id, row.name, figure = Lines.Named(named)
  row.figure = row.figure or figure
  monsters[row.id] = row
  return row
end

-- A line: role | factors for hit points and attack | speed | reach | radius | size | progress toward the boss
local roles = Lines.Known {}
Lines.Each([[
swarm | .55 .8 | 5.5 | 0 | .5 | .85 | 1.6
common | 1 1 | 4.5 | 0 | .6 | 1 | 2.5
quick | .8 1.1 | 6.5 | 0 | .6 | 1 | 2.5
lancer | 1 .45 | 4.5 | 0 | .6 | 1 | 2.5
stout | 1.5 1 | 4 | 0 | .95 | 1.35 | 2.5
heavy | 1.8 1.2 | 3.4 | 0 | .9 | 1.1 | 4
giant | 2.8 1.5 | 2.6 | 0 | 1.3 | 1.3 | 7
archer | .85 .9 | 4 | 14 | .6 | 1 | 3
bearer | 1 .7 | 4.5 | 5 | .6 | 1.05 | 4
caster | 1.1 .8 | 3.8 | 12 | .6 | 1.05 | 4
bubble | .001 .7 | 4 | 0 | .6 | 1 | 2
still | 1.4 0 | .6 | 0 | .7 | 1 | 2.5
]], function(role, worth, speed, reach, radius, size, progress)
  local hp, atk = table.unpack(Lines.Words(worth))
  roles[role] = { hp = hp, atk = atk, speed = tonumber(speed), reach = tonumber(reach), radius = tonumber(radius), size = tonumber(size), progress = tonumber(progress) }
end)

-- By land: the factor for its monsters' strength, measured with the soak. Monsters that are faster or harder to answer have less of it. What exceeds Usual
-- counts only in their own land, where its rule helps against them.
local Usual = 1.25
local might = {
  1.33, -- Meadow
  1.5, -- Autumn Woods
  1.26, -- Amber Desert
  .8, -- Lighthouse Shore
  .9, -- Snowfield
  1.27, -- Silent Ruins
  .98, -- Volcano
  .8, -- Crypt
  1.6, -- Glowcap Hollow
  .92, -- Slime Springs
  .82, -- Old Quarry
  .92, -- Moonlit Gorge
  .75, -- Masquerade Garden
  1.2, -- Black Fen
  .9, -- Lantern Glade
  1.05, -- Rusted Forge
  1.5, -- Storm Heights
  .95, -- Thornwild
  1.05, -- Cinder Plain
  1.16, -- Last Gate
}

-- A line: number and name | role, element, race, progress toward the boss if not the role's | skills | how to answer it, told to players who have lost to it
Lines.Each([[
1011 Slime/史莱姆 | common 2 elemental | 3005 | Leaves a droplet behind. Don't turn away too soon./倒下后会留下小水滴，别急着转身。
1012 Wolf/野狼 | quick 4 beast | 20 | Faster while three monsters live. Thin them out./有3个敌人就变快，先减少数量。
1013 Imp/小恶魔 | common 3 demon | 2 21 | Runs straight for the wall. Stop it on the way./直奔城墙，要在半路拦下它。

1021 Bristleback/刚毛猪 | common 1 beast | 61 | Its bristles hurt whoever strikes up close. Shoot it./近身打它会被刺伤，用射击对付。
1022 Sapling/树苗 | swarm 5 plant | 12 | Grows into a treant if you let it./放着不管，它会长成老树人。
1023 Old Treant/老树人 | heavy 1 plant | 49 | Bark blunts blades and shots. Use magic./树皮削弱刀箭子弹，用魔法。

1031 Sand Scorpion/沙蝎 | common 1 beast | 18 59 | Hides until it strikes. A shot of your gun finds it./出手前一直隐身，火枪能让它现形。
1032 Mummy/木乃伊 | common 6 undead | 103 | Its touch makes you slow. Keep your distance./被它碰到会变慢，保持距离。
1033 Dune Archer/沙丘射手 | archer 5 beast | 17 | Is slow to aim. Get to it first./瞄准很慢，抢先解决它。
1035 Shade Seller/卖阴凉的 | bearer 6 undead | 103 | Nobody burns in a parasol's shade, until it catches fire./阳伞下谁也烧不着，除非伞自己烧起来。

1041 Rock Crab/岩蟹 | common 2 fish | 27 | Its shell is thickest behind. Meet it from the front./壳的背面最厚，从正面打。
1042 Reef Guard/礁石卫兵 | heavy 2 fish | 9 | A wall against arrows. Send those with blades./能挡箭，派近战去。
1043 Ink Squid/墨鱿 | archer 2 fish | 60 42 | Its ink washes all blessings off./墨汁会洗掉所有增益。

1051 Snowman/雪人 | common 2 elemental | 71 | A sprite lives inside, and it is faster./里面住着雪精灵，跑得更快。
1052 Snow Sprite/雪精灵 | swarm 2 fairy | 100 3051 | The first three skills do nothing to it./前3个技能对它无效。
1053 Yeti/雪怪 | giant 2 beast | 97 | One heavy blow hits a whole group. Shoot it early./一记重击打中一片，趁早射它。
1054 Yeti Cub/小雪怪 | swarm 2 beast | 35 | A small problem that grows. Now is the time./小麻烦会长大，趁早打。
1055 Ice Porter/扛冰人 | heavy 2 elemental | 9 99 | His ice weakens shots and magic. Send those with blades./他的冰板会减弱子弹和魔法，派近战去。

1061 Empty Armour/空盔甲 | heavy 5 undead | 16 38 | Shots cost it its shield, and then it reels./射击能打掉它的盾，随后它会眩晕。
1062 Gargoyle/石像鬼 | common 6 puppet | 1 7 | Flies over everybody, and nothing moves it./飞过所有人，也推不动。
1063 Lamp Ghost/提灯幽灵 | caster 6 undead | 107 210031 3055 | Hard to hit from afar. Send blades./远处很难打中，走近它。

1071 Powder Imp/火药小鬼 | quick 3 demon | 4 | It bursts at the first touch. Shoot it from afar./一碰就炸，远远地射它。
1072 Salamander/火蜥蜴 | common 3 lizard | 29 3052 | Struck, it may burst into flames./挨打时可能喷出火焰。
1073 Lava Thrower/熔岩投手 | archer 3 giant | 30 | Lava splashes. Shoot first./熔岩会溅开，抢先射它。
1074 Ember Egg/余烬之卵 | still 3 lizard | 70 | Something hatches soon. Break it first./快要孵化了，抢先打碎它。

1081 Skeleton/骷髅兵 | common 6 undead | 68 | The skull rolls on alone./倒下后头骨还会滚。
1082 Ghoul/食尸鬼 | common 6 undead | 48 46 | Turns into a wight, or slows all around as it falls./会变成尸妖，或倒下时拖慢周围的人。
1083 Gravedigger/掘墓人 | caster 6 undead | 50 56 | Calls the dead out of the ground. Go for him first./从地里召唤亡灵，先打他。
1084 Wight/尸妖 | common 6 undead | 55 | Whoever falls to it rises on its side./死在它手里的会为它而战。

1091 Toadstool/毒菇 | archer 5 plant | 57 | Its spores add up, and make every blow hurt more./孢子越积越多，受伤越来越重。
1092 Puffball/马勃菇 | quick 5 plant | 88 | A walking bomb. Shoot it from afar./会走的炸弹，远远地射它。
1093 Morel Brute/羊肚菌壮汉 | heavy 5 plant | 58 | Lands critical hits on whoever has spores on him./对沾了孢子的人打出暴击。
1094 Button Cap/小蘑菇 | swarm 5 plant | 34 | Grows into a brute if it stays./放久了会长成壮汉。

1101 Bubble/泡泡 | bubble 2 elemental | 5 | Every hit counts the same. Many small ones are best./轻打重打都一样，多打几下最好。
1102 Twin Slime/双子史莱姆 | stout 5 elemental 5.7 | 32 | Two halves come out of it, nearer to you./会分裂成两半，落在离你更近的地方。
1103 Acid Slime/酸液史莱姆 | archer 5 elemental | 22 91 | Acid slows and softens you. Kill it first./酸液使你变慢、更易受伤，先打它。
1104 Half Twin/半个双子 | swarm 5 elemental | 113 | Each half wants to be a whole. Be quick./每一半都想变完整，动作要快。

1111 Clay Soldier/陶土兵 | common 1 puppet | 76 3030 | Blades and arrows often do nothing. Shards remain./刀箭常常无效，还会留下陶片。
1112 Boulder Roller/滚石者 | heavy 1 giant | 26 | Rolls at the wall and shoves all aside./滚向城墙，撞开所有人。
1113 Stone Golem/石魔像 | giant 1 puppet | 10 3050 | Nothing pushes it, and earth makes it stronger./推不动它，大地属性会让它更强。

1121 Gorge Bat/峡谷蝠 | swarm 6 beast | 1 104 | Heals with each kill. Don't let it bite the weak./每次击杀都会恢复生命。
1122 Brood Spider/育雏蛛 | common 6 beast | 3012 92 | Its young come out as it falls. Keep a blast for them./倒下时小蜘蛛涌出，留个范围技能。
1123 Owl Hunter/猫头鹰猎手 | archer 4 beast | 28 75 | Marks its prey: each arrow hurts more than the last./标记猎物，一箭比一箭疼。

1131 Jester/弄臣 | common 3 demon | 43 33 | Dodges blades, until he strikes with all his might./闪避近战，直到使出全力一击。
1132 Stilt Imp/高跷小鬼 | common 3 demon | 45 | There is somebody under the coat./外套下面还有一个。
1133 Bandmaster/乐队指挥 | caster 4 satyr | 102 | His music makes his neighbour strong. Stop the band./他的音乐强化同伴，先让乐队停下。

1141 Tadpole/蝌蚪 | swarm 2 lizard | 47 | A guard in ten seconds, a snack now./10秒后是卫兵，现在只是小蝌蚪。
1142 Bog Guard/沼泽卫兵 | heavy 2 lizard | 16 77 | Slow behind his shield, quick without it./持盾时慢，没盾时快。
1143 Marsh Witch/沼泽女巫 | caster 6 human | 23 95 | Hurts those most who are already cursed./身上诅咒越多，被她打得越疼。

1151 Cocoon/虫茧 | still 5 fairy | 69 | Something with wings is about to come out./有翅膀的东西快出来了。
1152 Dust Moth/粉蛾 | common 5 fairy | 1 90 | Its dust makes every later blow hurt more./粉尘让之后的每一击更疼。
1153 Firefly/萤火虫 | caster 5 fairy | 41 210031 3054 | Takes all curses off its friends./为同伴清除所有诅咒。

1161 Spider Mine/蜘蛛雷 | quick 3 machine | 106 | Small, fast and full of powder./又小又快，装满火药。
1162 Clockwork Knight/发条骑士 | heavy 4 machine | 2008 44 | Shoot it: the fifth shot breaks its shield./射击它，第5发盾就碎。
1163 Cannon Cart/炮车 | archer 3 machine | 85 81 | Burns a whole line. Wreck it soon./灼烧一条直线，尽快打掉。

1171 Wolf Rider/狼骑兵 | lancer 4 beast | 19 67 | Faster each second. Stop him early; the wolf stays./越跑越快，尽早拦住，狼还会留下。
1172 Harpy/鹰身女妖 | archer 4 beast | 101 3053 | Her bolts slow you. Wind makes her stronger./她的箭会减速，风属性会让她更强。
1173 Storm Ram/风暴公羊 | common 4 beast | 98 6 | Its first three blows are always critical hits./头3击必定暴击。

1181 Briar/荆棘怪 | common 1 plant | 89 | Whoever hits it takes more damage./打它的人，之后受伤更重。
1182 Snapper/食人花 | heavy 1 plant | 74 3021 | Its bite bleeds, and the stump stays in the way./被咬会流血，树桩还会挡路。
1183 Satyr Piper/羊人笛手 | caster 1 satyr | 40 | Pipes others out of the woods. First him, then them./会把同伴从林中唤来，先打他。
1184 Thorn Bud/荆棘花苞 | still 1 plant | 72 | A snapper in a few moments./再过一会儿就是食人花。

1191 Ash Hound/灰烬犬 | quick 3 beast | 14 | Each hit makes it wilder. End it quickly./越打越狂，速战速决。
1192 War Drummer/战鼓手 | caster 3 ogre | 15 | Drives the hounds mad. Silence the drum./让猎犬发狂，先让鼓停下。
1193 Axe Dancer/双斧舞者 | common 3 demon | 24 63 | Two axes in turn, and a whirl when struck./双斧轮番砍，挨打还会旋斩。

1201 Siege Guard/攻城卫兵 | heavy 5 giant | 99 | Skills hurt it less. Use plain blows./技能伤害打折，用普通攻击。
1202 Wall Ram/破墙槌 | giant 1 machine | 94 | One knock, and the wall is gone. Never let it arrive!/撞一下墙就没了，绝不能让它靠近！
1203 Standard Bearer/掌旗官 | caster 6 ogre | 36 37 | Gives lasting strength to all around him./给周围同伴持久的力量。
]], function(named, kind, skills, style)
  local role, element, race, progress = table.unpack(Lines.Words(kind))
  local built, strength = roles[role], might[tonumber(named:match("^1(%d%d)"))]
  add(named, {
    element = element, races = { race }, size = built.size, hp = 1060 * strength * built.hp, atk = 165 * strength * built.atk, speed = built.speed, reach = built.reach,
    radius = built.radius, skills = Lines.Words(skills), progress = progress or built.progress, exp = built.progress * 2, style = Lines.Text(style), away = math.min(1, Usual / strength),
  })
end)

-- The skill that protects all bosses from stuns, pushes and instant death.
local Steady = 7

-- A boss's line: number and name | element, factors for hit points and attack, race | reach | skill of the entrance | skills | what the boss says
Lines.Each([[
3001 Gatebreaker/破门者 | 1 1 .75 giant | 0 | 1001 | 2026 2042 | Your wall is mine!/这座城墙归我了！
3101 Tusk Captain/獠牙队长 | 1 .8 .65 beast | 0 | | 2001 | Out of the way, twig!/滚开，小不点！
3201 Pack Leader/狼群首领 | 4 .75 .65 beast | 0 | 1002 | 3001 | We were here before your road./在你们修路之前，我们就在这里。
3002 Old Fang/老獠牙 | 4 .8 .8 beast | 0 | 1018 | 2048 2018 14 | The pack is hungry./狼群饿了。
3102 Old Oak/老橡树 | 1 1.1 .9 plant | 0 | 1005 | 2006 | I was an acorn when your king was a boy./你们的国王还是孩子时，我只是颗橡子。
3202 Harvest Fairy/丰收仙子 | 5 .7 .8 fairy | 12 | | 2005 3035 | Ripe at last. All of you./终于熟了，一个不落。
3003 Sun Eater/食日者 | 5 .85 1.1 demon | 0 | 1010 | 2076 | One light left./只剩一盏灯了。
3103 Scorpion King/蝎王 | 1 .75 .85 beast | 0 | 1019 | 3008 2038 | You are standing on me./你正站在我身上。
3203 Dune Pharaoh/沙丘法老 | 6 .85 .9 undead | 12 | | 2055 2075 | Four thousand years, and still no peace./四千年了，还是不得安宁。
3004 Tide Warden/潮汐守卫 | 2 .75 1.1 fish | 0 | | 2021 2040 27 | The sea remembers this shore./大海记得这片海岸。
3104 Great Octopus/巨章鱼 | 2 .95 1 fish | 14 | | 2022 2024 | Eight arms. Pick one./八条手臂，你选一条。
3204 Pearl Crab/珍珠蟹 | 2 1 .9 fish | 0 | | 2020 3007 | Mine. Mine. All of it mine./我的。我的。全是我的。
3005 Frost Maw/霜吼 | 2 .85 .9 beast | 0 | | 2057 2058 2063 3 | Your breath already freezes./你们的呼吸已经结冰。
3105 Frost Giant/霜巨人 | 2 1.05 .8 giant | 0 | | 93 2051 | Small. Warm. Soon cold./小小的，暖暖的，很快就冷了。
3205 Snow Queen/雪女王 | 2 .8 1.2 fairy | 12 | | 2034 2061 | Hold still. It will be beautiful./别动，会很美的。
3006 Hollow Judge/空心判官 | 6 .85 .65 undead | 0 | | 2044 2069 126 57 | The verdict stands./判决已定。
3106 Stone Shell/石壳 | 1 .6 .8 puppet | 0 | 1015 | 2013 109 | …/……
3206 Headless Knight/无头骑士 | 6 1 .8 undead | 0 | | 2023 2010 | Has anyone seen my…/有人看见我的……
3007 Ember Lord/余烬领主 | 3 .9 1.05 demon | 0 | 1022 | 2074 2046 | Everything burns in the end./万物终将燃尽。
3107 Phoenix/凤凰 | 3 .7 1.1 beast | 0 | 1011 | 2029 31 1 | Again? Gladly./再来一次？乐意之至。
3207 Lava Serpent/熔岩巨蛇 | 3 .75 1.1 lizard | 0 | | 2073 2028 | I felt your footsteps. Every one./你的每一步，我都感觉到了。
3008 Grave King/墓穴之王 | 6 .85 .95 undead | 0 | | 3026 2043 110 | Rest now. All of you./都安息吧，各位。
3108 Lich/巫妖 | 6 .9 .65 undead | 14 | 1016 | 3023 2027 | Death is a door. I have the key./死亡是一扇门，钥匙在我手里。
3208 Reaper/死神 | 6 1 1.1 undead | 0 | 3025 | 2039 | You are on my list./你在我的名单上。
3009 Mother Spore/孢子之母 | 5 1 .9 plant | 14 | | 3006 2060 3024 | Breathe in, little ones./深吸一口气吧，小家伙们。
3109 Truffle Baron/松露男爵 | 1 1.2 1 beast | 0 | | 3033 2025 | I smell dinner./我闻到晚餐了。
3209 Glow Shaman/荧光萨满 | 5 .6 .9 plant | 12 | | 2014 9201 | The lights are singing. Listen./光在歌唱，听。
3010 Slime King/史莱姆王 | 2 .7 .9 elemental | 0 | | 3048 2011 | Blub. Blub. BLUB!/咕噜。咕噜。咕噜噜！
3110 Bubble Baron/泡泡男爵 | 2 .8 .8 elemental | 12 | | 9513 2056 | Do mind the suit./小心我的礼服。
3210 Acid Queen/酸液女王 | 5 .7 1.1 elemental | 12 | | 53 2059 2047 74 | Stay. Dissolve with us./留下，与我们一同融化。
3011 Quarry Giant/采石巨人 | 1 1.2 .45 giant | 0 | 1007 | 2053 3029 | STONE. BREAKS. WALL./石头。碎。墙。
3111 Dwarf King/矮人王 | 1 .8 .6 giant | 0 | 1023 | 224 108 78 79 | This rock has my name on it./这块石头上刻着我的名字。
3211 Rune Smith/符文匠 | 1 .9 1 giant | 12 | | 2066 3040 | One more blow, and it is finished./再敲一下，就完成了。
3012 Night Wing/夜翼 | 6 .8 1.3 beast | 0 | 1021 | 2025 28 112 1 | I could hear you for miles./我老远就听见你们了。
3112 Spider Queen/蜘蛛女王 | 6 1 1 beast | 0 | | 3022 2019 3011 | So many legs, and all for you./这么多腿，都是为了你。
3212 Nightmare/梦魇 | 6 .85 1 demon | 0 | | 65 2045 2071 | You are asleep. You only think you fight./你在做梦，你只是以为自己在战斗。
3013 Imp Duke/小恶魔公爵 | 3 .65 1.3 demon | 0 | 1008 | 2072 2062 | Do you have an invitation?/阁下有请柬吗？
3113 Shadow Dancer/影舞者 | 6 .7 1.3 demon | 0 | | 3009 210027 | Catch the right one./猜猜哪个是我。
3213 Ringmaster/马戏团长 | 3 1 1 demon | 0 | | 2016 2017 2033 | Ladies, gentlemen, and lunch!/女士们，先生们，还有午餐！
3014 Bog Emperor/沼泽皇帝 | 6 1.4 .95 lizard | 0 | | 3020 2068 | Kneel. Or sink./跪下，要么沉下去。
3114 Lizard Marshal/蜥蜴元帅 | 2 1 1.1 lizard | 0 | | 2009 51 | Shields up. Tongues in./举盾，收舌头。
3214 Swamp Elder/沼泽长老 | 2 .9 1 lizard | 12 | | 3003 2036 52 | Wake up, little angry ones./醒来吧，愤怒的小家伙们。
3015 Lady of Moths/飞蛾夫人 | 5 .9 1.45 fairy | 0 | | 3028 2029 90 | Put out your lamps./熄灭你们的灯。
3115 Moon Unicorn/月光独角兽 | 5 .9 .65 fairy | 0 | 1025 | 8 3037 | Hush./嘘。
3215 Candle King/蜡烛王 | 3 .6 .7 elemental | 0 | | 2067 3016 2037 | I have all night./夜还长着呢。
3016 Rust Colossus/锈蚀巨像 | 1 1.1 .75 machine | 0 | 1017 | 2031 82 | …TARGET: WALL./……目标：城墙。
3116 Master Gunner/神射手 | 4 .9 .6 machine | 16 | | 2030 2032 43 | Wind from the left. Perfect./左侧来风，完美。
3216 Great Cannon/巨炮 | 3 1 .5 machine | 16 | | 84 2070 3015 | (something rolls inside)/（里面有东西在滚动）
3017 Storm Hound/风暴猎犬 | 4 1.1 1.2 beast | 0 | | 2064 2002 21 | Run. It is more fun./跑吧，那才有趣。
3117 Feathered Serpent/羽蛇 | 4 1 1.1 beast | 0 | 3056 | 3057 3059 3058 | The sky is a small place./天空其实很小。
3217 Thunder Rider/雷霆骑手 | 4 1 .9 ogre | 0 | | 1004 211024 3027 | First the flash. Then me./先是闪电，然后是我。
3018 Root Tyrant/根须暴君 | 1 1.2 1 plant | 14 | | 39 3014 3010 | The ground is on my side./大地站在我这边。
3118 Bear King/熊王 | 1 1.1 .9 beast | 0 | 131 | 13 1003 2003 | Who woke me?/谁把我吵醒的？
3218 Queen of Thorns/荆棘女王 | 5 1 1.1 fairy | 0 | | 3034 73 | Roses first. Then the rest./先是玫瑰，然后是其他。
3019 Cinder Twin/灰烬双子 | 3 .8 1.3 demon | 0 | 1009 | 9003 2046 | One of us was always enough./我们之中一个就够了。
3119 War God/战神 | 3 1 .7 giant | 14 | 1024 | 86 83 | Finally. Somebody who stands./终于有人站得住了。
3219 Furnace Smith/熔炉匠 | 3 1 1 ogre | 0 | 1014 | 3002 3013 3019 | Mind the sparks./小心火花。
3020 The Last Siege/最后的攻城者 | 6 1.2 1.1 giant | 0 | 1020 | 3049 2012 2041 | I have all the time in the world./我有的是时间。
3120 Moon Swallower/吞月者 | 6 1 1 beast | 0 | | 111 124 | I was a cub yesterday./昨天我还是只幼崽。
3220 Black Banner/黑旗将军 | 6 1 1.1 human | 0 | | 3017 9507 3032 | You have fought my servants. Good./你们打败了我的仆从，很好。
3301 Void Star/虚空之星 | 6 1.1 1 demon | 0 | | 9512 9515 9516 | There was a sky here once./这里曾经有过天空。
3302 Chaos/混沌 | 6 1.2 1 demon | 0 | | 9514 2013 | Mind the floor./小心脚下。
3304 Pack Mother/狼群之母 | 4 .75 .65 beast | 0 | 1002 | 3001 | Which of you struck my son?/谁打了我儿子？
3306 Crystal Heart/水晶之心 | 5 .7 1.3 elemental | 0 | | 3 2011 | Free!/自由了！
3307 The Same Pack Leader/同一个狼群首领 | 4 .75 .65 beast | 0 | 1002 | 3001 | My nose still hurts./我的鼻子还疼着呢。
3308 Master Slick/滑溜大师 | 1 .8 .65 elemental | 0 | | 2001 | You never heard me./你可什么都没听见。
3309 Granny Wolf/狼外婆 | 4 .75 .65 beast | 0 | 1002 | 3001 | The better to steal your gate!/这样才好偷你的城门呀！
3310 Ram Sergeant/公羊中士 | 1 2 .65 beast | 0 | | 2001 | Heads down! On two!/低头！数到二就冲！
3311 Parcel Fairy/包裹仙子 | 5 .7 .8 fairy | 12 | | 2005 3035 | You weren't at home. I took the door./你不在家，我就把门带走了。
]], function(named, kind, reach, entrance, skills, speech)
  local element, hp, atk, race = table.unpack(Lines.Words(kind))
  add(named, {
    element = element, races = { race }, size = 1, hp = 30000 * hp, atk = 440 * atk, speed = 4, reach = tonumber(reach), radius = 2,
    debut = tonumber(entrance), skills = { Steady, table.unpack(Lines.Words(skills)) }, progress = 0, exp = 60, word = Lines.Text(speech), isBoss = true,
  })
end)

-- Monsters that skills and modes call by number: number and name | figure, size, hit points, attack, speed, maybe a race | skills | how to answer them
Lines.Each([[
311 Egg/卵 | egg 1 300 0 0 | | Something hatches soon. Break it first./快要孵化了，抢先打碎它。
501 Risen/亡魂 | risen 1 250 25 5 undead
511 Droplet/小水滴 | droplet .5 140 30 5 elemental
512 Rolling Skull/滚动头骨 | skull .8 160 40 7 undead
513 Spiderling/小蜘蛛 | brood_spider .5 130 30 6 beast
514 Clay Shard/陶片 | clay_soldier .6 150 30 5 puppet
515 Tomb Guard/守墓兵 | skeleton 1.15 900 90 4 undead
516 Gear Mite/齿轮虫 | spider_mine .6 160 40 7 machine
517 Stump/残桩 | stump 1 500 0 0 plant
518 Lone Wolf/孤狼 | wolf .9 450 100 6.5 beast
901 Straw Thief/稻草小偷 | straw_thief 1 200 20 5 demon | 9402 9403
902 Straw Giant/稻草巨人 | straw_giant 1 5000 1 3 demon | 9403
903 Servant/仆从 | imp .8 180 18 5 demon
4001 Your Door/你的门 | stolen_door 1.35 1 0 0
4401 Your Door/你的门 | held_door 1.35 1 0 0
4402 Door Wolf/偷门狼 | door_wolf 1.25 1 0 0
4403 Headlong Boar/冲门野猪 | bristleback 2.4 1 0 0
4404 Measuring Imp/量门小鬼 | measuring_imp 1.7 1 0 0
4405 Hungry Cub/饿肚子小狼 | hungry_cub .75 150 0 6.5 beast
4406 Mill Door/磨坊的门 | mill_door 1.35 1 0 0
4407 Bakery Door/面包房的门 | bakery_door 1.35 1 0 0
4408 Smithy Door/铁匠铺的门 | smithy_door 1.35 1 0 0
4409 Oil Slime/油史莱姆 | oil_slime 2 1 0 0
4410 Door Cub/学偷门的小狼 | door_cub .9 1 0 0
4411 Your Door/你的门 | sold_door 1.35 1 0 0
4412 Mill Door/磨坊的门 | mill_door_lying 1.35 1 0 0
4413 Bakery Door/面包房的门 | bakery_door_lying 1.35 1 0 0
4414 Smithy Door/铁匠铺的门 | smithy_door_lying 1.35 1 0 0
4002 Soup Pot/汤锅 | soup_pot 2 1 0 0
4021 Giant Spoon/大汤勺 | giant_spoon 1 1 0 0
4030 Great Pie/大馅饼 | feast_pie .88 1 0 0
4031 Great Roast/大烤肉 | feast_roast .88 1 0 0
4032 Great Cake/大蛋糕 | feast_cake .88 1 0 0
4050 Thicket/灌木丛 | hunt_thicket 1.6 1 0 0
4040 Mill Isle/磨坊岛 | isle_mill 2.3 1 0 0
4041 Storm Isle/雷暴岛 | isle_storm 2.3 1 0 0
4042 Orchard Isle/果园岛 | isle_orchard 2.3 1 0 0
4043 Fortress Isle/要塞岛 | isle_fort 2.3 1 0 0
4005 Great Snowball/大雪球 | great_snowball 1.2 1 0 0
4006 The Court/法庭 | court_0 1.9 1 0 0
4061 Gavel/法槌 | gavel 1.7 1 0 0
4007 Fire Toad/火蟾 | fire_toad 1.35 1 0 0
4071 Birthday Mountain/寿星火山 | birthday_mountain 1.7 1 0 0
4008 Open Coffin/开着的棺材 | open_coffin 1.45 1 0 0
4081 Shut Coffin/合上的棺材 | shut_coffin 1.45 1 0 0
4082 Pallbearer/抬棺人 | pallbearer 1 6000 90 4 undead
4009 Springy Caps/弹弹菇 | spring_cap 1 1 0 0
4010 Seating Plan/座位牌 | guest_sign 1.2 1 0 0
4102 Plughole/排水口 | plughole 1.5 1 0 0
4103 Groom's Guest/新郎的客人 | grooms_guest .95 420 0 4 elemental
4104 Bride's Guest/新娘的客人 | brides_guest .95 420 0 4 elemental
4011 Stone Head/巨石头像 | stone_head 1.5 1 0 0
4111 Crane/起重机 | quarry_crane 1 1 0 0
4012 Sheep/绵羊 | sheep 1 1 0 0
4013 Guest/宾客 | ball_guest 1 500 0 4.2
4014 Causeway/木板路 | fen_plank 1 1 0 0
4015 Great Lamp/大灯 | great_lamp 1.35 1 0 0
4016 Belt Lever/传送带拉杆 | belt_lever 1.6 1 0 0
4161 Great Press/大冲压机 | great_press 1.1 1 0 0
4162 Iron Works/铁工厂 | iron_works 2 1 0 0
4017 Weathercock/风向鸡 | weathercock 1.15 1 0 0
4018 Hungry Hedge/饿树篱 | thorn_hedge 1.25 1 0 0
4181 Hungry Hedge/饿树篱 | thorn_hedge 1.25 1 0 0
4020 Last Gate/最后之门 | last_gate 1 1 0 0
4201 Battering Ram/攻城槌 | battering_ram 1 6500 0 0
4202 Carpenter/木匠 | carpenter .9 1 0 0
4203 Last Gate/最后之门 | last_gate_cracked 1 1 0 0
4204 Last Gate/最后之门 | last_gate_beaten 1 1 0 0
4205 Last Gate/最后之门 | last_gate_ruins 1 1 0 0
4206 Fire Thrower/投火手 | imp 1.9 1 0 0
4207 Fire Pot/火罐 | fire_pot 1.9 1 0 0
9901 Statue/雕像 | statue 1 1500 0 0
9906 Hound/猎犬 | hound 1.1 700 60 8 beast
9907 Guardian/守护者 | guardian 1 1200 60 4
9908 Clay Warrior/泥人 | clay_warrior 1 600 40 4 puppet
9909 Statue/雕像 | stone_widow 1 900 0 0
9910 Decoy/诱饵 | decoy 1 900 0 0
9911 Powder Keg/火药桶 | powder_keg 1 900 0 0
9912 Dragon Egg/龙蛋 | dragon_egg 1 600 0 0
9998 Training Dummy/木桩 | training_dummy 2.4 1000000000 0 0 puppet | 9401
9999 Little Dummy/小木桩 | training_dummy 1.35 1000000000 0 0
]], function(named, numbers, skills, style)
  local figure, size, hp, atk, speed, race = table.unpack(Lines.Words(numbers))
  add(named, {
    figure = figure, element = 0, races = { race }, size = size, hp = hp, atk = atk, speed = speed, reach = 0, radius = .7,
    skills = Lines.Words(skills or ""), progress = 0, exp = 0, style = style and Lines.Text(style), lures = lures[figure],
  })
end)

return { MonsterConfig = monsters }
