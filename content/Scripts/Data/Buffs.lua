-- Buffs: what each one does. The values and the time only count if the skill that gives the buff has none of its own, as most do.
-- A line: kind (+ good, - bad, = neither), seconds (-1 without end), most layers (0 for any number) | effects with their values | ids.
-- Only effects that don't grow with their layers can have any number of them. The value of a "mark" has no effect: 1032741 has three marks because its skill
-- gives it the values of a curse.

require "Logic/Lines"

local tags = { ["+"] = BuffTag.Positive, ["-"] = BuffTag.Negative, ["="] = BuffTag.Neutral }

local buffs = {}
Lines.Each([[
= -1 0 | CantBePush BKB | 99998 7
= -1 1 | WuDi | 3
- 2 1 | Stun | 2001 1000638 213342
- 3 1 | CantMove | 2005 1000633 1020821 1032421 21206
- 3 1 | Fear | 2004 1000634
- 4 1 | CantAttack CantUseMaigc | 2003 1000631
- 3 1 | Taunt | 87 1020331
- -1 1 | Taunt | 1040321
- 4 1 | ATKNum Confuse | 213911
- 5 10 | DOTNum 0 2 | 2002 1040731 1040521 21423 2113081
- 5 1 | DOTNum 0 2 | 21215
- 5 3 | DOTPct 1 2 | 2006
- 5 6 | mark SufferDamagePct -.02 | 21421
= -1 1 | Sneak | 2072
- 5 3 | DOTNum 0 2 | 1020512
- 5 1 | DOTPct 0 2 | 2202201 2302201
- 3 3 | MoveSpeedPct -.4 AttackSpeed -.2 | 2101 2102 1020231 1000630 21419
- 8 2 | MoveSpeedPct -.2 | 2
- 5 1 | ATKPct -.25 MagicPowerPct -.25 DexterityPct -.25 | 1000621 1022131 1031421 1031431 1042122 1051122 1030621 1050912 1032434 21416
- 3 1 | SufferDamagePct -.6 | 9405 4050
- 5 1 | SufferDamagePct -1 | 9406 9407 4009 4014
= -1 1 | SufferDamagePct .6 | 4001
= -1 1 | SufferDamagePct .7 | 4012 4013 4051
= -1 1 | SufferDamagePct .4 | 4160
- 5 1 | SufferDamagePct -.2 | 1000632 1032811 2200501 1030421
- 6 10 | SufferDamagePct -.05 | 57 1028 1002221 1010311 1042112 1032711 1032721 1050711 1050311
- 6 10 | mark | 1051211 1000411
- 6 10 | DexterityPct -.05 | 1032511 1032621 1041221 1051221
- 8 1 | CantReborn | 1000421

+ 6 5 | Shield | 1 78 86 2040 2061 2076 10141 1000331 1000640 1000721 1000731 1000921 1010231 1010831 1020421 1020531
+ 6 5 | Shield | 1030911 1031121 1031131 1031831 1032432 1032821 1040631 1040811 1040831 1041021 1042121 1050131 1050221 1050231 1051021
+ 6 5 | Shield | 21005 21105 21111 21306 21412 211307 213921 2202001 2302001 21225 1000531 21401 21403 211310
+ -1 20 | Shield | 2400801 2401401 2402001
+ -1 1 | Shield | 1000811 1020811 2103 109 3000051
+ 6 1 | Shield | 37 2067 1000111 1010611 1030311 1032141 1041211 1051311 1051321 1051331
+ 6 1 | Shield ATKPct .1 | 1020731 1041231
+ 6 1 | ROTNum DexterityNum ATKNum AttackSpeed | 1010561

+ 8 1 | ATKNum MagicPowerNum DexterityNum | 1001031 21120 21214 21384 21369 1020431 1010822 1020721 1042531
+ 8 5 | ATKNum | 1031512
+ 8 5 | ATKNum MagicPowerNum | 21335
+ 8 5 | ATKNum ATKPct | 36
+ 8 5 | ATKNum | 102 21221 1000412 1010821 1020211 1020221 21103 21115 21121 21122 21219 211309
+ 8 5 | ATKNum | 21204 21309 21321 21355 21424 21427 2400401 2400601 2402101 2402201 2402401 2402501 1041212
+ 8 1 | SufferDamagePct .5 | 1030631
+ 2 1 | SufferDamagePct .25 | 4007 4016
+ 2 1 | SufferDamagePct .45 | 4005
+ 2 1 | MoveSpeedPct .2 AttackSpeed .1 | 4019
+ 8 5 | DexterityNum | 1020411 1020551 3871
+ 8 1 | AttackSpeed | 213244
+ 8 1 | ATKNum AttackSpeed .2 MoveSpeedPct .2 | 21108 21112 21203 21218
+ 8 1 | ATKNum MagicPowerNum CriticalNum 100 | 21311
+ 8 5 | ATKPct .1 | 1020121 1020561 1030341 1031211 1051231 21413 21415
+ 8 1 | ATKPct AttackSpeed | 214251
+ 8 1 | MagicPowerPct AttackSpeed | 214252
+ 8 1 | DexterityPct AttackSpeed | 214253
+ 8 5 | ATKPct .1 | 2402301 213243 30501 30511 30521 30531 30541 30551
+ 8 1 | ATKPct .2 MagicPowerPct .2 DexterityPct .2 HPNum | 1001 1030221 1050622 21426
+ 8 1 | mark mark mark ATKPct .2 MagicPowerPct .2 DexterityPct .2 | 1032741
+ 8 3 | ATKPct | 1032812
+ 8 5 | ATKPct | 1010812 1020311 1031511 1050511 1051212
+ 8 5 | HPNum | 1020511
+ 10 3 | CantBePush | 1002212
+ 8 5 | ATKPct .2 MagicPowerPct .2 DexterityPct .2 | 21308 21319 21418
+ -1 1 | ATKPct .1 MagicPowerPct .1 DexterityPct .1 AttackSpeed .1 | 1002211 1012111 1022111 1042111 21232
+ 30 1 | HPNum ATKPct MagicPowerPct DexterityPct | 30012
+ -1 1 | HPNum ATKPct MagicPowerPct DexterityPct | 2003081 2003141 2003201 2003291
- 20 1 | ATKPct MagicPowerPct | 2003051
+ -1 20 | ATKPct .05 AttackSpeed .05 | 14
+ -1 1 | HPNum ATKNum | 2019 1010811 1030711
+ -1 5 | mark | 1050621 1050911 1051111
+ -1 1 | ExtraCDReduce | 3000161
+ -1 5 | ATKNum | 21428 1010711
+ -1 1 | Shield ATKPct | 1051011
+ -1 1 | ATKPct | 1032541 1040341 2003121
+ -1 20 | ATKPct MagicPowerPct DexterityPct | 110
+ -1 40 | ATKPct MagicPowerPct DexterityPct | 111
+ -1 1 | ATKPct MagicPowerPct DexterityPct | 1032111
+ -1 1 | ATKPct AttackSpeed | 1030731
+ -1 1 | ATKNum MagicPowerNum DexterityNum | 1040111
+ -1 1 | Assault | 4
+ -1 1 | ATKPct .2 | 5 2053
+ -1 1 | AttackSpeed .2 MoveSpeedPct .2 | 21 10142 1032433 1032831
+ 4 1 | WuDi | 1012321 1051121 2001071 213922 214012
+ 5 10 | CantBePush BKB | 1000711 1031321 1032832 1041232 1051411
+ -1 1 | ATKPct | 300011
+ -1 1 | HPNum | 300021
+ -1 1 | MagicPowerPct | 300031
+ -1 1 | DexterityPct | 300041
+ -1 1 | ATKPct SufferDamagePct | 300061
+ -1 1 | MagicPowerPct ExtraCDReduce | 300071
+ -1 1 | SufferDamagePct AttackSpeed | 300081
+ -1 1 | ExtraDodgeRate ExtraCounterRate | 300091
+ -1 1 | ExtraCriticalRate CriticalMultiper | 300101
+ -1 1 | SufferDamagePct | 300111
+ -1 1 | AttackSpeed | 300121
+ 6 1 | WuDi | 300151
+ -1 1 | CureMultiper | 303041
+ -1 1 | HPNum ATKPct MagicPowerPct DexterityPct | 300051 300231 301111 303011 303031
- -1 1 | HPNum ATKPct MagicPowerPct DexterityPct | 303021
+ 8 1 | CriticalPct .3 AttackSpeed .1 | 1050211 1050212 1050213 1050214 1050215

- 8 1 | ATKPct -.1 DOTNum 0 2 | 21101
- 8 1 | ATKNum MagicPowerNum MoveSpeedPct -.2 | 21114 21390
- 8 1 | ATKPct -.2 AttackSpeed -.2 | 21226 21322 21323 21328 21344 21404
- 8 1 | ATKPct -.2 AttackSpeed -.2 DOTNum 0 2 | 21382
= 12 0 | num num num num num | 21406 21411
= 8 1 | ATKNum | 1030721
= -1 0 | mark | 21407 213912 1050921
= 8 5 | mark | 21368
= 8 0 | mark | 3571 1010131 21224 21228 21327 21371 21395 211305 211306 2001011
= 8 0 | mark | 213241 213242 213261 213262 213341 214250 1032431 2113082 1030722
]], function(kind, effects, ids)
  local sign, seconds, layers = kind:match("(.) (%S+) (%d+)")
  local row = { tag = tags[sign], duration = tonumber(seconds), maxLayer = layers == "0" and -1 or tonumber(layers), effects = {} }
  for _, word in ipairs(Lines.Words(effects)) do
    if type(word) == "string" then
      row.effects[#row.effects + 1] = { word }
    else
      table.insert(row.effects[#row.effects], word)
    end
  end
  for _, id in ipairs(Lines.Words(ids)) do
    buffs[id] = row
  end
end)

return { BuffConfig = buffs }
