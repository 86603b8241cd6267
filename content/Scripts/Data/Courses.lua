-- Courses: how the monsters of a stage come. Data/Tales says which stage takes which.
-- A line is a wave: share of progress from which on it can be drawn, the wave that must follow it (0 draws one) | gates, "+" for another one each
-- time | who | times, seconds between | "!" when it is announced. The first line opens the stage and comes again only where it must follow.
-- Those of the gates 1 to 3 stand in the field at once, 4 to 6 are the road's, 7 to 10 lie far apart, 11 and 12 are at the sides.
-- Who: a b c are the land's own, d hatches or grows (else a), x comes from the land ahead, y from the one behind, a number from wherever.

return { CourseConfig = {
-- Along the road.
road = [[
0 2 | 4 5 6 | a a | 2 1.5
1 3 | 4 6 | a b | 2 1.5
1 0 | 5 | b b | 2 1.2
25 0 | 4 5 6 + | a a b | 2 1.5
50 0 | 4 6 | c a | 2 2
75 0 | 5 | c b b | 2 2 | !
]],

-- A camp lies across the way; then its relief comes.
camp = [[
0 2 | 1 2 3 + | a a | 3 .1
1 3 | 5 | b b | 2 2
1 0 | 4 6 + | a a | 2 1
30 4 | 4 5 6 | c | 2 2.5
30 0 | 5 | d a a | 2 1.5
70 0 | 4 6 | b b c | 2 2 | !
]],

-- From both sides in turn.
sides = [[
0 2 | 7 | a a | 2 1
1 1 | 10 | a a | 2 1
15 4 | 7 | b b | 2 1
15 3 | 10 | b b | 2 1
50 6 | 7 | c a | 2 1.5 | !
50 5 | 10 | c a | 2 1.5
]],

-- A crowd, and a long breath.
crowd = [[
0 0 | 4 5 6 + | a a a | 3 .8
1 0 | 7 8 9 10 + | a a | 4 .7
35 0 | 4 5 6 + | d d b | 3 .8
65 0 | 7 8 9 10 + | b a a | 3 .8 | !
]],

-- Shields in front, arrows behind.
shields = [[
0 2 | 5 | b b | 1 1
1 0 | 4 6 + | a a | 2 1
20 4 | 5 | b b | 1 1
20 0 | 4 6 + | c | 2 1.2
60 6 | 4 5 6 + | b b | 2 1 | !
60 0 | 5 | c c | 1 1
]],

-- Scouts of the next land ride ahead.
scouts = [[
0 2 | 8 9 | a | 2 1
1 3 | 4 6 + | x x | 2 1
1 0 | 5 | b a a | 1 1
40 5 | 7 10 + | x a | 3 1
40 0 | 4 6 | c b | 1 1
75 0 | 5 | x x c | 2 1.5 | !
]],

-- Something large, announced, and small ones at its feet.
giant = [[
0 0 | 4 6 + | a a | 3 1
10 3 | 5 | c | 1 1 | !
10 0 | 4 6 + | a a | 2 1
45 5 | 5 | c | 1 1 | !
45 0 | 7 10 + | b b | 2 1
80 0 | 4 5 6 | c c | 1 1 | !
]],

-- A procession that always comes in the same order.
procession = [[
0 2 | 4 | a a | 2 1
1 3 | 5 | b b | 2 1
1 4 | 6 | c | 2 1.5
1 5 | 5 | d a | 2 1
1 2 | 4 | a b | 2 1
]],

-- They lie in wait between old enemies.
ambush = [[
0 2 | 1 3 + | d b | 2 .1
1 0 | 4 5 6 + | a | 4 .8
1 0 | 4 6 | y y | 2 1
35 0 | 1 2 3 | b b | 1 1 | !
60 0 | 7 8 9 10 + | y a | 3 1
60 0 | 5 | c b | 2 1.5 | !
]],

-- All that the land has, and more of it each time.
all = [[
0 2 | 1 2 3 + | a | 3 .1
1 0 | 4 5 6 + | a b | 2 1
30 0 | 7 8 9 10 + | b b | 2 1
50 0 | 4 5 6 + | c a a | 2 1.5 | !
75 0 | 4 5 6 + | c b d | 2 1.5 | !
]],

-- Meadow

-- From the mill's side, until somebody has walked around.
strayed = [[
0 2 | 7 8 | a b | 2 1
1 3 | 7 | b b | 2 1
1 0 | 8 | c a | 2 1
40 0 | 7 8 + | b a a | 2 1
70 0 | 9 10 + | c a a | 2 1 | !
]],

-- In a row, and each time one more.
parade = [[
0 2 | 5 | b | 1 1
1 3 | 5 | b a | 1 1
1 4 | 5 | b a a | 1 1
1 2 | 4 6 + | b a c | 2 1 | !
]],

-- One, two, and all at once.
heave = [[
0 2 | 4 | a a | 1 1
1 3 | 6 | a a | 1 1
1 1 | 4 5 6 + | b a c | 3 .4 | !
]],

-- Wolves line the way for what is to be carried along it.
moving = [[
0 2 | 1 3 + | b | 2 .1
1 3 | 5 | c c | 2 1
1 0 | 4 6 + | a a | 2 1
30 0 | 7 8 9 10 + | b b | 2 1
50 0 | 4 5 6 + | c a a | 2 1.5 | !
75 0 | 4 5 6 + | c b b | 2 1.5 | !
]],

-- Snowfield

-- A long row behind one broad back.
column = [[
0 2 | 5 | c | 1 1
1 0 | 5 | a | 5 1.2
1 2 | 5 | c | 1 1
50 5 | 4 6 | c | 1 1 | !
50 0 | 5 | a d | 4 1.2
]],

-- Two rows, each behind its own.
lee = [[
0 2 | 4 | c | 1 1
1 3 | 4 | a | 3 1.2
1 4 | 6 | c | 1 1
1 1 | 6 | a b | 3 1.2
]],

-- One by one, from everywhere.
lost = [[
0 0 | 7 8 9 10 + | a | 4 .8
1 0 | 11 12 + | a b | 2 1.5
1 0 | 7 10 + | b b | 2 1
40 0 | 11 12 | c | 1 1
60 0 | 7 8 9 10 + | a d | 4 .8 | !
]],

-- They stand in the garden already, and new ones are put up.
statues = [[
0 2 | 1 2 3 + | a | 3 .1
1 0 | 4 6 + | d d | 2 1
1 0 | 5 | a b | 2 1
35 0 | 1 2 3 + | a | 3 .1 | !
70 0 | 4 6 + | c b | 2 1.5 | !
]],

-- Slow ones, then quick ones.
melting = [[
0 2 | 5 | a a | 2 1.5
1 3 | 4 6 + | b b b | 2 .6
1 0 | 5 | a a | 2 1.5
40 0 | 7 8 9 10 + | b b | 4 .5 | !
75 0 | 5 | c b b | 2 1.5 | !
]],

-- It rolls, and the cubs run beside it.
snowball = [[
0 2 | 4 6 + | d d | 2 .8
1 3 | 5 | c | 1 1 | !
1 0 | 4 5 6 + | d d | 3 .8
50 5 | 4 6 + | c | 2 1.5 | !
50 0 | 5 | d d a | 2 .8
]],

-- Out of the ship, over the ice.
crew = [[
0 2 | 1 | y | 2 .6
1 3 | 4 | y a | 2 1
1 0 | 5 | a a | 2 1
40 0 | 1 | y y | 1 1 | !
40 0 | 4 6 + | b b a | 2 1
75 0 | 4 | c y | 1 1 | !
]],

-- Nothing; then a gust of them.
hush = [[
0 0 | 4 5 6 + | b a b | 3 .4
1 0 | 7 8 9 10 + | a b | 4 .3
50 0 | 7 8 9 10 + | a d d | 4 .3 | !
]],

-- The same, with all that is heavy between.
gusts = [[
0 2 | 1 2 3 + | a | 3 .1
1 0 | 7 8 9 10 + | b b | 4 .3
30 0 | 5 | c | 1 1
30 0 | 4 6 + | a a | 2 1
60 0 | 7 8 9 10 + | a d | 4 .3 | !
80 0 | 4 5 6 + | c b b | 2 1.5 | !
]],

-- Slime Springs

-- One, two, four, eight.
doubling = [[
0 2 | 5 | b | 1 1
1 3 | 4 6 + | b | 2 .3
1 4 | 7 8 9 10 + | b | 4 .3
1 5 | 7 8 9 10 + | b a | 4 .3 | !
1 2 | 5 | c | 1 1
]],

-- Two by two, from without to within.
dance = [[
0 2 | 7 10 + | a a | 2 .1
1 3 | 8 9 + | a a | 2 .1
1 4 | 4 6 + | a b | 2 .1
1 1 | 5 | c c | 1 1
]],

-- One in front, all the others on her heels.
runaway = [[
0 2 | 2 | c | 1 1
1 0 | 5 | a a | 4 .5
1 4 | 4 | c | 1 1
1 0 | 4 | b a | 4 .5
50 6 | 6 | c | 1 1 | !
50 0 | 6 | b a a | 4 .5
]],

-- From edge to edge, and each time higher.
flood = [[
0 2 | 7 8 9 10 + | a | 4 .1
1 0 | 7 8 9 10 + | a a | 4 .1
30 0 | 7 8 9 10 + | a b | 4 .1
60 0 | 7 8 9 10 + | b b a | 4 .1 | !
]],

-- Guests on both sides of the way, and couples on it.
vows = [[
0 2 | 1 3 + | a a | 2 .1
1 0 | 5 | c b | 2 1
1 0 | 4 6 + | a b | 2 1
30 0 | 7 8 9 10 + | b | 4 .3
70 0 | 5 | c c | 1 1
70 0 | 7 8 9 10 + | b a | 4 .3 | !
]],

-- Last Gate

-- The Meadow's, with a banner now.
reunion = [[
0 2 | 4 5 6 + | 1012 1011 | 3 .5
1 3 | 5 | c | 1 1
1 0 | 4 6 + | 1012 1013 | 3 .8
35 5 | 5 | a a | 1 1
35 0 | 7 8 9 10 + | 1012 1013 | 4 .5 | !
75 0 | 5 | b | 1 1 | !
]],

-- The Snowfield's column, behind a better shield.
thaw = [[
0 2 | 5 | a | 1 1
1 3 | 5 | 1051 | 5 1
1 0 | 4 6 + | 1054 1052 | 2 1
50 5 | 5 | 1053 | 1 1 | !
50 0 | 5 | 1051 1052 | 4 1
50 0 | 4 6 | a c | 1 1
]],

-- The Springs' guests double again, and somebody pushes the pram.
honeymoon = [[
0 2 | 5 | 1102 | 1 1
1 3 | 4 6 + | 1102 | 2 .3
1 4 | 7 8 9 10 + | 1102 1101 | 4 .3
1 5 | 5 | b | 1 1 | !
1 2 | 4 6 + | 1103 c | 2 1
]],

-- The court sits in the field before the guards come.
appeal = [[
0 2 | 1 2 3 + | 1061 | 3 .1
1 3 | 5 | 1063 | 2 1
1 0 | 4 6 + | 1062 1062 | 2 1
35 0 | 1 3 + | 1061 | 2 .1 | !
35 0 | 5 | a c | 2 1
75 0 | 4 6 | b 1063 | 1 1 | !
]],

-- Each company behind its banner.
banners = [[
0 2 | 4 5 6 + | c | 3 .1
1 3 | 4 | a a | 1 1
1 0 | 6 | a a | 1 1
1 3 | 4 6 + | c | 2 .1
50 0 | 5 | c a a | 2 1.5 | !
75 0 | 5 | b | 1 1 | !
]],

-- Out of the dark on both sides.
moonless = [[
0 2 | 11 12 + | 1121 1121 | 2 .5
1 0 | 7 10 + | 1122 | 2 1
1 0 | 11 12 + | 1191 | 4 .5
30 0 | 5 | a c | 1 1
60 0 | 7 8 9 10 + | 1121 1191 | 4 .5 | !
75 0 | 5 | b 1122 | 1 1 | !
]],

-- The masquerade's couples, and who can't dance.
encore = [[
0 2 | 7 10 + | 1131 1132 | 2 .1
1 3 | 5 | 1133 | 1 1
1 4 | 8 9 + | 1131 1131 | 2 .1
1 5 | 4 6 + | a | 2 .1
1 0 | 5 | 1133 c | 1 1
60 0 | 5 | b | 1 1 | !
]],

-- Lands in a row.
everybody = [[
0 2 | 4 5 6 + | 1012 1021 | 2 .8
1 3 | 4 5 6 + | 1031 1041 | 2 .8
1 4 | 4 5 6 + | 1051 1061 | 2 .8
1 5 | 4 5 6 + | 1072 1081 | 2 .8
1 6 | 4 5 6 + | 1092 1102 | 2 .8
1 7 | 4 5 6 + | 1111 1122 | 2 .8
1 8 | 4 5 6 + | 1131 1142 | 2 .8
1 9 | 4 5 6 + | 1152 1162 | 2 .8
1 10 | 4 5 6 + | 1173 1181 | 2 .8
1 1 | 4 5 6 + | 1193 a | 2 .8 | !
]],

-- They take their time, and everything along.
siege = [[
0 2 | 1 2 3 + | a | 3 .1
1 0 | 4 5 6 + | a c | 2 1
1 0 | 4 6 + | 1012 1051 | 3 .8
30 0 | 7 8 9 10 + | 1102 1191 | 3 .8
50 0 | 5 | b c | 1 1 | !
75 0 | 4 6 + | b a | 2 2 | !
]],
} }
