-- The heroes. A line: number and name | element, role, and race if not human | the skills: what each does (a word of Data/Skills) and its numbers. Skill 2 of
-- hero 10001 is row 100012. Skills with * are the awakened forms of the first ones, in the same order. "slam@12" is first used after twelve seconds, later than
-- others. Strength follows from the role; the figure has the hero's English name in small letters.

require "Logic/Lines"

local heroes = {}

local elementNames = { { "earth", "大地" }, { "water", "水" }, { "fire", "火焰" }, { "wind", "风" }, { "light", "光明" }, { "darkness", "黑暗" } }
local descriptions = Lines.Known {
  guard = { "Stands in front with the strength of %s and takes the blows.", "以%s之力立于阵前，承受攻击。" },
  blade = { "Fights at close quarters with the fury of %s.", "以%s之怒近身作战。" },
  bow = { "Strikes from afar with the might of %s.", "以%s之威，远程攻击。" },
  mage = { "Commands %s against whole crowds.", "驾驭%s，横扫敌群。" },
  healer = { "Keeps the others alive by the grace of %s.", "以%s之恩守护队友。" },
}
-- By the first three digits of the id: the race that all heroes of one world have, so that they can strengthen each other.
local groups = { [100] = "fairy", [101] = "plant", [102] = "lizard", [103] = "satyr", [104] = "beast", [105] = "elemental" }

local function describe(role, element)
  local text, name = descriptions[role], elementNames[element]
  return Texts.Either(text[1], text[2]):format(Texts.Either(name[1], name[2]))
end

local function skillsOf(id, cells)
  local skills, awakened = {}, {}
  for slot, cell in ipairs(cells) do
    local words = Lines.Words(cell:gsub("^%*", ""))
    local does, first = table.remove(words, 1):match("^(%a+)@?(%d*)$")
    local skill = { id = id * 10 + slot, does = does, firstCD = tonumber(first), args = words }
    if cell:sub(1, 1) == "*" then
      awakened[#awakened + 1] = skill
    else
      skills[#skills + 1] = skill
    end
  end
  return skills, awakened
end

Lines.Each([[
10001 Odin/奥丁 | light blade | stance 20 100 50 | blast 60 120 1 | storm 20 60 8
10002 Frey/弗雷 | earth guard | rebirth 0 0 20 30 100 | sweep 120 150 40 | shield 10 100
10003 Freya/芙蕾雅 | wind blade | rage 0 0 30 20 | charge 150 120 3 | whirl 30 20 20 50 | *rage 0 0 40 25 15 | *charge 180 150 4 1.5 | *whirl 40 30 25 60 30 50
10004 Loki/洛基 | dark mage | mark 0 0 8 20 30 | curse 2 200 | storm 60 3 | *mark 0 0 10 25 40 | *curse 3 260 6 | *storm 80 4
10005 Sif/希芙 | light healer | mend 60 30 | mend 100 | revive 300
10006 Hel/海拉 | dark mage | rage 20 | blast 180 6 | storm 60 4 100
10007 Tyr/提尔 | light guard | rage 0 0 120 .15 | sweep 72 4 2 12 | whirl 90 18 6
10008 Fenrir/芬里尔 | dark blade beast | stance 200 2 30 30 20 | slam 200 100 150 | blast 250 50 150 250 150
10009 Jormungand/耶梦加得 | water guard beast | rage 20 6 | mend 30 100 15 10 10 | slam 200 15 5
10010 Thor/索尔 | wind blade | charge 40 60 80 80 4 | volley 100 120 | rage 8 30
10022 Surtr/苏尔特 | fire blade giant | shield 10 10 5 15 | sweep 40 150 180 5 | whirl 40 40 60 60 5 4
10101 Osiris/奥西里斯 | earth guard | rebirth 0 100 5 | drain 0 180 40 20 | shield 150 8 5
10102 Seth/赛特 | fire blade | rage 4 1 | wave 15 120 80 120 | shield 15 15 80 4
10103 Shu/舒 | wind mage | mark 10 5 100 | whirl 3 90 3 | storm 5 60 | *mark 12 7 130 | *whirl 4 110 4 1.3 | *storm 6 75
10104 Anubis/阿努比斯 | dark blade | drain 0 3 | slam 120 150 3 | revive 60 0 5
10105 Bastet/芭丝特 | light bow beast | reflex 0 15 0 | volley 100 120 | mend 200 6 | *reflex 0 20 0 20 | *volley 120 150 60 | *mend 250 8 60 60
10106 Maat/玛阿特 | light healer | bless 0 100 | charge 280 180 | mend 5 95 95
10107 Isis/伊西斯 | water healer | bless 0 0 60 20 | mend 180 3 | revive 250 150 4
10108 Horus/荷鲁斯 | light mage | rage 10 30 20 40 | bless 60 60 8 | wave 120
10110 Nephthys/奈芙蒂斯 | dark guard | aura 4 6 | decoy 110 3 4 15 | decoy 70 2.5 3 10
10121 Nut/努特 | dark mage | aura 60 80 10 15 | blast 120 | storm 100 60
10123 Ra/太阳神拉 | fire bow | stance 15 20 6 20 5 | beam 150 150 2 | blast 120 5 80 80 1
10201 Zeus/宙斯 | wind mage | charge 0 5 90 .7 | bless 4 50 100 | storm 4 2 65
10202 Aphrodite/阿佛洛狄忒 | light healer | aura 0 20 30 6 | mend 150 40 8 | whirl 4 60
10203 Ares/阿瑞斯 | fire blade | rage 12 4 2.5 8 | leap 115 0 34 6 | shield 10 0 10 0 | *rage 18 6 3.5 10 1 | *leap 145 0 42 6 2 | *shield 14 0 15 0
10204 Apollo/阿波罗 | light bow | aura 30 30 15 | volley 120 80 | beam 80 8
10205 Persephone/珀耳塞福涅 | earth healer plant | mark 0 20 20 8 | mend 100 100 | blast 35 35 | *mark 0 40 40 10 25 | *mend 150 150 30 | *blast 50 50 5 8
10206 Thanatos/塔纳托斯 | dark blade | execute 60 80 | sweep 150 120 | blink 250 200
10207 Athena/雅典娜 | light guard | reflex 0 15 0 120 | blast 140 40 40 | immune 60 20 4
10208 Artemis/阿耳忒弥斯 | earth bow | stance 120 50 40 | trap 150 40 3 | trap 6 40 3 | stance
10209 Poseidon/波塞冬 | water mage | aura 50 | wave 160 | rage 8 30
10221 Tavoro/塔沃洛 | dark blade beast | shadow 10 15 60 60 | slam 200 200 | storm 120 120 6
10301 Sun Wukong/孙悟空 | fire blade | charge 80 80 | slam 120 60 | phantom 40 200 6
10302 Corvessa/科薇莎 | light blade | summon 40 40 40 100 | command 0 | slam 150 1 150 | roar 20 20 6 4 | leap 0 | *summon 50 50 50 130 20 | *command 0 | *slam 180 1.5 180 .8 | *roar 25 25 8 5 15 15
10303 White Dragon/小白龙 | water guard | shield 0 5 50 | blast 150 4 | wave 120
10304 Nezha/哪吒 | fire blade | rebirth 0 20 12 | rage 60 0 8 | blast 55 135 | bind 120 1
10305 Li Jing/李靖 | light mage | execute 0 4 25 | beam 0 160 | storm 260 5
10306 Meng Po/孟婆 | dark healer | rage 0 8 8 | storm 50 5 | revive 250 8
10307 Lady of Yaochi/瑶池圣女 | water healer | bless 0 80 4 40 | bless 100 8 20 | shadow 8 30 30 50
10308 Yama/阎罗王 | dark guard | drain 30 30 100 15 | drain 200 | storm 150
10309 Chang'e/嫦娥 | water bow | link 150 40 90 | volley 60 80 60 | storm 30 40 60 40
10310 Hou Yi/后羿 | light bow | execute 4 40 40 | volley 60 10 200 200 | storm 60 60
10311 Mazu/妈祖 | water guard | immune 25 15 40 | charge 15 100 100 100 | shield 10 80 3 40 5
10312 Brastok/布拉斯托克 | earth guard beast | immune 4 30 30 | sweep 200 | charge 10 200 120 1
10313 Sirelle/希蕾尔 | fire mage beast | mark 2 | beam 180 | blast 40
10314 Gorrund/戈伦德 | earth guard | immune 8 40 | sweep 150 5 | leap 4 150 5
10315 Tessarin/泰莎琳 | water mage fish | wave 60 20 10 5 | volley 7 40 60 | storm 0 80 4
10316 Princess Longji/龙吉公主 | wind blade | counter 15 200 40 60 | blink 50 | storm 10 200 50 20
10317 Lady Shiji/石矶娘娘 | earth mage | shadow 40 6 | curse 200 5 | beam 160 5 20
10318 Ran Deng/燃灯道人 | fire healer | counter 15 60 | volley 4 70 1 | bless@10 60
10321 Nuwa/女娲 | earth healer | summon 10 8 50 25 80 | charge 150 | shield 4 60 6 60 2 | shield 10 | sweep 0 | rebirth 0
10324 Quennard/奎纳德 | fire healer | aura 12 5 | bind 50 4 2 200 60 | storm 40 60 6
10325 Qinglong/青龙 | earth blade | rage 60 30 | whirl 160 | beam 120 120 | *rage 80 40 | *whirl 200 20 | *beam 150 150 20
10326 Baihu/白虎 | wind blade beast | reflex 10 35 | counter 2 120 60 4 | blink 1 150 100
10327 Zhuque/朱雀 | fire mage | blast 78 -5 3 | storm 138 4 -8 6 | beam 1 10 3 | *rebirth 98 -7 4 | *storm 180 5 -10 8 | *beam 1 12 3 1
10328 Xuanwu/玄武 | water guard | counter 7 30 | mark 45 260 6 | immune 12 0 6 4
10401 Amaterasu/天照 | fire bow | rage 10 60 | volley 35 50 70 100 | storm 100 100
10402 Tsukuyomi/月读 | water healer | stance 0 10 15 30 | volley 65 65 | storm 40 40 5 | *stance 0 15 20 40 3 | *volley 80 80 1 1 | *storm 65 50 6 0 15
10403 Susanoo/素盏呜 | wind blade | rage 3 4 6 | duel 6 200 | phantom 3 40 | *rage 4 5 7 10 | *duel 8 250 10 60 | *phantom 4 50
10404 Kagutsuchi/迦具土 | fire guard | rebirth 0 7 55 15 | blast 18 60 1 28 | phantom 27 3 6
10405 Seoritsuhime/濑织津姬 | water mage | charge 0 1 | slam 200 20 | storm 160 30 30 30
10406 Oyamatsumi/大山津见 | earth guard | aura 8 16 36 8 | sweep 90 110 | bless 40 5 7
10407 Izanami/伊邪那美 | dark mage | rebirth 0 3 0 150 | curse 150 6 100 | storm 50 4 20
10408 Izanagi/伊邪那岐 | light blade | stance 5 10 5 20 10 | slam@8 60 80 | shield 60 5 40 15
10409 Takemikazuchi/建御雷 | wind blade | rebirth 60 30 40 5 | charge 40 100 30 30 5 | rage 8 60
10410 Bishamonten/毗沙门天 | light guard | aura 10 10 40 | shield 15 30 | sweep 150 120
10411 Yuki-onna/雪女 | water mage | curse 40 20 | curse 140 4 | storm 110
10412 Inugami/犬神 | earth guard beast | shield 10 60 15 20 | charge 120 100 150 120 | immune 10 60 20 120 80
10413 Kiyohime/清姬 | fire mage | drain 2 180 75 20 | mend 20 180 | bind 3 110 60
10421 Makami/真神 | wind healer beast | bless 10 15 10 | curse 60 8 | drain 30 30 8 15
10424 Orochi/八岐大蛇 | dark guard | drain 20 15 5 30 5 | beam 120 120 40 20 | wave 150 150 20
10425 Inari/稻荷 | earth healer beast | phantom 7 25 | phantom 32 | bless 6 65
10501 Pumpkin Girl/南瓜少女 | fire mage plant | curse 0 100 20 5 | volley 5 70 10 | shield 100 10 6 100
10502 Candy Girl/糖果少女 | light healer fairy | mend 0 100 20 6 | mend 80 60 4 | revive 200 20 80 10
10503 Kaitabha/凯塔巴 | dark healer | aura 50 6 | mend 150 2 6 | storm 50 6 5
10504 Asura/阿修罗 | fire blade | rage 0.5 20 60 8 | slam 4 100 | duel 6 60 60
10505 Indra/因陀罗 | wind blade | rage 60 10 30 | charge 150 | storm 200 5 80
10506 Vishnu/毗湿奴 | light guard | link 15 10 40 | mend 12 80 3 10 | shield 6 15 3
10507 Shiva/湿婆 | dark blade | stance 40 40 10 80 80 20 | slam 0 120 150 | storm 60 40 5
10508 Brahma/梵天 | earth mage | summon 40 50 120 | blast 140 | blast 160
10509 Brennic/布伦尼克 | wind guard | rage 4 -15 6 | sweep 130 | wave 120 80
10510 Halvorsk/哈尔沃斯克 | earth guard | bless 10 10 | slam 3 4 40 100 | beam 20 180 30
10511 Moon Bear/月熊 | water guard beast | mend 6 6 30 20 | drain 20 100 6 | slam 20 100 150 1.5
10512 Dorvanek/多瓦内克 | dark bow | mark 5 10 6 5 | volley 4 50 5 | execute 8 2 20 800 6
10513 Garuda/迦楼罗 | wind blade beast | bless 2 20 20 | charge 120 80 | charge 100 60
10514 Father Frost/寒冬老人 | water bow | summon 60 8 1 | volley 12 60 4 1 | charge 150 150 20 2
]], function(named, kind, ...)
  local id, name, figure = Lines.Named(named)
  local element, role, race = table.unpack(Lines.Words(kind))
  local skills, awakened = skillsOf(id, { ... })
  heroes[id] = {
    id = id, name = name, description = describe(role, Lines.elements[element]), element = Lines.elements[element], role = role,
    races = { race or "human", groups[math.floor(id / 100)] }, skills = skills, awakened = awakened, prefabname = figure, prefabscale = 1, icon = "portrait:" .. figure,
  }
end)

return { HeroConfig = heroes }
