-- Monsters: six families in ten kinds each, twenty bosses, and those that only skills call. Numbers are family * 100 + 1000 + kind. The kinds'
-- figures come from content/Characters/kinds.txt.

require "Logic/Lines"

local monsters = {}

-- Family | element, race | what it is worth against the usual monster: hit points, attack | speed | reach | radius | skills
local families = {}
Lines.Each([[
slime Slime/史莱姆 | 2 elemental | 1 1 | 4 | 0 | .6 |
imp Imp/小恶魔 | 3 demon | .8 1.2 | 5 | 0 | .6 |
wolf Wolf/野狼 | 4 beast | .9 1.3 | 7 | 0 | .7 |
golem Golem/魔像 | 1 puppet | 2 1.2 | 3.2 | 0 | 1 |
bat Bat/蝙蝠 | 6 beast | .6 1 | 6.5 | 0 | .5 | 1
toadstool Toadstool/毒菇 | 5 plant | 1.1 .8 | 3.6 | 14 | .6 |
]], function(named, kind, worth, speed, reach, radius, skills)
  local figure, name = Lines.Named(named)
  local element, race = table.unpack(Lines.Words(kind))
  local hp, atk = table.unpack(Lines.Words(worth))
  families[#families + 1] = {
    figure = figure, name = name, element = element, race = race, hp = hp, atk = atk, speed = tonumber(speed), reach = tonumber(reach),
    radius = tonumber(radius), skills = Lines.Words(skills or ""),
  }
end)

-- Kind | worth | speed | size | steps toward the boss | skills
local kinds = {}
Lines.Each([[
- /  | 1 1 | 1 | 1 | 2.5 |
- Swift /迅捷 | .8 1 | 1.4 | .9 | 2.5 | 2 21
- Armoured /铁甲 | 1.3 1 | .9 | 1.05 | 3 | 49
- Warded /护法 | 1.3 1 | .9 | 1.05 | 3 | 99
- Spitting /喷吐 | .9 .9 | 1 | 1 | 3 | 57
- Giant /巨型 | 2.4 1.5 | .7 | 1.45 | 6 | 37
- Splitting /分裂 | 1.2 1 | 1 | 1.15 | 4 | 44
- Venomous /剧毒 | 1 1.2 | 1 | 1 | 3 | 22
- Cunning /狡诈 | 1 1.2 | 1.1 | 1 | 3 | 76
- Elder /长老 | 2 1.2 | .8 | 1.25 | 6 | 3013
]], function(named, worth, speed, size, progress, skills)
  local english, chinese = named:match("^%- (.-)/(.*)$")
  local hp, atk = table.unpack(Lines.Words(worth))
  kinds[#kinds + 1] = {
    prefix = Texts.Either(english, chinese), look = english == "" and "" or "_" .. english:lower():gsub(" ", ""), hp = hp, atk = atk, speed = tonumber(speed), size = tonumber(size), progress = tonumber(progress),
    skills = Lines.Words(skills or ""),
  }
end)
local Spitting = 5

for f, family in ipairs(families) do
  for k, kind in ipairs(kinds) do
    local id = 1000 + f * 100 + k
    local skills = {}
    for _, list in ipairs { family.skills, kind.skills } do
      for _, skill in ipairs(list) do
        skills[#skills + 1] = skill
      end
    end
    monsters[id] = {
      id = id, name = kind.prefix .. family.name, figure = family.figure .. kind.look, element = family.element, races = { family.race }, size = kind.size,
      hp = 750 * family.hp * kind.hp, atk = 120 * family.atk * kind.atk, speed = family.speed * kind.speed,
      reach = k == Spitting and 14 or family.reach, radius = family.radius * kind.size, skills = skills, progress = kind.progress, exp = kind.progress * 2,
    }
  end
end

-- Bosses: number and name, which is also that of the figure | element, worth, race | reach | skills | what it says
Lines.Each([[
3001 Gatebreaker/破门者 | 1 1 1 giant | 0 | 2001 2042 | Your wall is mine!/这座城墙归我了！
3002 Slime King/史莱姆王 | 2 1.2 .8 elemental | 0 | 3002 2011 | Blub. Blub. BLUB!/咕噜。咕噜。咕噜噜！
3003 Ember Lord/余烬领主 | 3 .9 1.2 demon | 0 | 2043 1009 | Everything burns in the end./万物终将燃尽。
3004 Old Fang/老獠牙 | 4 .9 1.3 beast | 0 | 2002 2048 | The pack is hungry./狼群饿了。
3005 Mother Spore/孢子之母 | 5 1.3 .8 plant | 14 | 3006 2060 | Breathe in, little ones./深吸一口气吧，小家伙们。
3006 Night Wing/夜翼 | 6 .8 1.2 beast | 0 | 2029 2025 | I have heard you for miles./我老远就听见你们了。
3007 Quarry Giant/采石巨人 | 1 1.5 1 giant | 0 | 2013 16 | STONE. BREAKS. WALL./石头。碎。墙。
3008 Imp Duke/小恶魔公爵 | 3 .9 1.2 demon | 0 | 2005 2062 | Do you have an invitation?/阁下有请柬吗？
3009 Tide Warden/潮汐守卫 | 2 1.1 1 elemental | 0 | 2021 2040 | The sea remembers this shore./大海记得这片岸。
3010 Grave King/墓穴之王 | 6 1.2 1.1 undead | 0 | 2026 3026 | Rest now. All of you./安息吧，所有人。
3011 Frost Maw/霜口 | 2 1.1 1.2 beast | 0 | 2051 2063 | Your breath already freezes./你们的呼吸已经结冰。
3012 Rust Colossus/锈蚀巨像 | 1 1.3 .7 machine | 0 | 2031 2013 | ...TARGET: WALL./……目标：城墙。
3013 Lady of Moths/飞蛾夫人 | 5 .9 1.3 fairy | 0 | 2061 3028 | Put out your lamps./熄灭你们的灯。
3014 Bog Emperor/沼泽皇帝 | 6 1.4 .9 lizard | 0 | 3020 2068 | Kneel. Or sink./跪下，或者沉没。
3015 Cinder Twin/灰烬双子 | 3 1 1.4 demon | 0 | 2043 2046 | One of us was always enough./我们之中一个就够了。
3016 Root Tyrant/根须暴君 | 1 1.2 .9 plant | 14 | 3022 2070 | The ground is on my side./大地站在我这边。
3017 Storm Hound/风暴猎犬 | 4 .9 1.1 beast | 0 | 2064 2023 | Run. It is more fun./跑吧，那才有趣。
3018 Hollow Judge/空心判官 | 6 1.1 1 undead | 0 | 2044 2069 | The verdict stands./判决已定。
3019 Sun Eater/食日者 | 5 1.1 1 demon | 0 | 2076 2066 | One light left./只剩一盏灯了。
3020 The Last Siege/最后的攻城者 | 6 1.25 1 giant | 0 | 2042 2040 2013 | I have all the time in the world./我有的是时间。
]], function(named, kind, reach, skills, speech)
  local id, name = Lines.Named(named)
  local figure = named:match("^%d+ (.-)/"):lower():gsub("%A+", "_")
  local element, hp, atk, race = table.unpack(Lines.Words(kind))
  local english, chinese = speech:match("(.-)/(.+)")
  monsters[id] = {
    id = id, name = name, figure = figure, element = element, races = { race }, size = 1, hp = 22000 * hp, atk = 400 * atk, speed = 3,
    reach = tonumber(reach), radius = 2, skills = Lines.Words(skills), progress = 0, exp = 60, word = Texts.Either(english, chinese), isBoss = true,
  }
end)

-- Called by skills and modes under these numbers: size, hit points, attack, speed, and maybe a race.
Lines.Each([[
311 Egg/卵 | egg 1 300 0 0
501 Risen/亡魂 | risen 1 250 25 5 undead
901 Straw Thief/草人窃贼 | straw_thief 1 200 20 5
903 Servant/仆从 | imp .8 180 18 5 demon
9901 Statue/雕像 | statue 1 1500 0 0
9906 Hound/猎犬 | hound 1.1 700 60 8 beast
9907 Guardian/守护者 | guardian 1 1200 60 4
9908 Clay Warrior/泥人 | clay_warrior 1 600 40 4 puppet
9909 Decoy/诱饵 | decoy 1 900 0 0
9910 Decoy/诱饵 | decoy 1 900 0 0
9911 Decoy/诱饵 | decoy 1 900 0 0
9912 Dragon Egg/龙蛋 | dragon_egg 1 600 0 0
9998 Training Dummy/木桩 | training_dummy 1.5 1000000000 0 0
9999 Little Dummy/小木桩 | training_dummy .9 1000000000 0 0
]], function(named, numbers)
  local id, name = Lines.Named(named)
  local figure, size, hp, atk, speed, race = table.unpack(Lines.Words(numbers))
  monsters[id] = { id = id, name = name, figure = figure, element = 0, races = { race }, size = size, hp = hp, atk = atk, speed = speed, reach = 0, radius = .7, skills = {}, progress = 0, exp = 0 }
end)

return { MonsterConfig = monsters }
