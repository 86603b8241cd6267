-- Courses: how the monsters of a stage come. Data/Tales says which stage has which course.
-- A course has a name, and below it a line for each wave: the share of progress from which on the wave can be drawn, the wave that must follow it (0: any is
-- drawn) | gates, with "+" if they change each time | monsters | how many times they come, seconds between | "!" if the wave is announced. The first
-- line opens the stage, and comes again only where it must follow.
-- Gates: 1 to 3 are in the middle of the field, where monsters stand at once; 4 to 6 are on the road, 7 to 10 far apart from left to right, 11 and 12 at the
-- sides, 13 to 16 in the water beside the fight; 17 is the giant's doorway, 18 and 19 are the two ends of the shore, right before the wall.
-- Monsters: a b c are the land's own, d is one that hatches or grows (else a), x comes from the next land, y from the one before, a number from anywhere.
-- The higher the share of a wave, the sooner the next one comes.

local courses = {}

local function add(text)
  for name, waves in (text .. "\n"):gmatch("(%l+) |[^\n]+\n(.-)\n\n") do
    courses[name] = waves
  end
end

-- For any land
add [[
road | Along the road.
0 2 | 4 5 6 | a a | 2 1.5
1 3 | 4 6 | a b | 2 1.5
1 0 | 5 | b b | 2 1.2
25 0 | 4 5 6 + | a a b | 2 1.5
50 0 | 4 6 | c a | 2 2
75 0 | 5 | c b b | 2 2 | !

camp | A camp lies across the way; then its relief comes.
0 2 | 1 2 3 + | a a | 3 .1
1 3 | 5 | b b | 2 2
1 0 | 4 6 + | a a | 2 1
30 4 | 4 5 6 | c | 2 2.5
30 0 | 5 | d a a | 2 1.5
70 0 | 4 6 | b b c | 2 2 | !

sides | From both sides in turn.
0 2 | 7 | a a | 2 1
1 1 | 10 | a a | 2 1
15 4 | 7 | b b | 2 1
15 3 | 10 | b b | 2 1
50 6 | 7 | c a | 2 1.5 | !
50 5 | 10 | c a | 2 1.5

crowd | A crowd, and a long breath.
0 0 | 4 5 6 + | a a a | 3 .8
1 0 | 7 8 9 10 + | a a | 4 .7
35 0 | 4 5 6 + | d d b | 3 .8
65 0 | 7 8 9 10 + | b a a | 3 .8 | !

shields | Shields in front, arrows behind.
0 2 | 5 | b b | 1 1
1 0 | 4 6 + | a a | 2 1
20 4 | 5 | b b | 1 1
20 0 | 4 6 + | c | 2 1.2
60 6 | 4 5 6 + | b b | 2 1 | !
60 0 | 5 | c c | 1 1

scouts | Scouts of the next land ride ahead.
0 2 | 8 9 | a | 2 1
1 3 | 4 6 + | x x | 2 1
1 0 | 5 | b a a | 1 1
40 5 | 7 10 + | x a | 3 1
40 0 | 4 6 | c b | 1 1
75 0 | 5 | x x c | 2 1.5 | !

giant | Something large, announced, and small ones at its feet.
0 0 | 4 6 + | a a | 3 1
10 3 | 5 | c | 1 1 | !
10 0 | 4 6 + | a a | 2 1
45 5 | 5 | c | 1 1 | !
45 0 | 7 10 + | b b | 2 1
80 0 | 4 5 6 | c c | 1 1 | !

dance | Two by two, from without to within.
0 2 | 7 10 + | a | 2 .1
1 3 | 8 9 + | a | 2 .1
1 4 | 4 6 + | a b | 2 .1
1 1 | 5 | c | 1 1

procession | A procession that always comes in the same order.
0 2 | 4 | a a | 2 1
1 3 | 5 | b b | 2 1
1 4 | 6 | c | 2 1.5
1 5 | 5 | d a | 2 1
1 2 | 4 | a b | 2 1

ambush | They lie in wait between old enemies.
0 2 | 1 3 + | d b | 2 .1
1 0 | 4 5 6 + | a | 4 .8
1 0 | 4 6 | y y | 2 1
35 0 | 1 2 3 | b b | 1 1 | !
60 0 | 7 8 9 10 + | y a | 3 1
60 0 | 5 | c b | 2 1.5 | !

all | All that the land has, and more of it each time.
0 2 | 1 2 3 + | a | 3 .1
1 0 | 4 5 6 + | a b | 2 1
30 0 | 7 8 9 10 + | b b | 2 1
50 0 | 4 5 6 + | c a a | 2 1.5 | !
75 0 | 4 5 6 + | c b d | 2 1.5 | !
]]

-- For the sky
add [[
skeins | One leads, the others follow.
0 2 | 5 | c a a | 1 1
1 3 | 4 6 + | b a a | 1 1
1 1 | 4 6 + | c b b | 1 1

storm | They come from both sides at once, and the great ones through the middle.
0 2 | 4 6 + | a b | 1 .6
1 3 | 5 | c a a | 1 1
1 1 | 4 6 + | b a a | 1 .6
]]

-- Meadow
add [[
packs | A pack, and when it lies there, the next.
0 2 | 17 | b b b | 3 .5
1 3 | 8 | a b b | 3 .5
1 4 | 10 | b b c | 3 .5
1 2 | 8 10 + | b b b c | 3 .5 | !

dash | Wolves keep the heroes busy, and imps run past them for the wall.
0 2 | 17 | b b | 2 1
1 3 | 8 10 + | a b | 2 1
1 4 | 8 17 10 + | c c c | 3 .6 | !
1 5 | 17 | a b b | 2 1
1 2 | 7 8 9 10 + | c c c c | 3 .6 | !

flanks | From one side, from the other, then from both at once.
0 2 | 7 | a a | 2 1
1 3 | 10 | a b | 2 1
1 4 | 7 | b b | 2 1
1 5 | 10 | c x | 2 1
1 2 | 7 10 + | c b | 4 .8 | !

measure | Slimes hold the heroes up, while imps take the gate's measures.
0 2 | 8 17 10 + | a a | 3 .8
1 3 | 17 | b b a | 2 1
1 4 | 7 10 + | c c | 3 .6 | !
1 5 | 8 17 10 + | a b | 3 .8
1 2 | 7 8 9 10 + | c c c c | 3 .6 | !

strayed | From the mill's side, until somebody has walked around.
0 2 | 8 7 | a a | 2 1
1 3 | 8 | a b | 2 1
1 4 | 7 8 + | c c | 3 .5 | !
1 5 | 7 | b a a | 2 1
1 2 | 9 10 + | c c c a | 4 .5 | !

parade | In a row, and each time one more.
0 2 | 17 | b | 1 1
1 3 | 17 | b a | 1 1
1 4 | 17 | b a a | 1 1
1 2 | 8 10 + | b a c | 2 1 | !

hinges | Slimes with oil, and somebody who doesn't care about noise.
0 2 | 8 10 + | a | 3 .7
1 3 | 17 | x x | 2 1
1 4 | 7 10 + | c c | 2 .8
1 2 | 8 17 10 + | a a b | 3 1 | !

sold | Buyers from all sides, who want to see it.
0 2 | 17 | a | 3 1.5
1 3 | 7 10 + | x b | 2 1
1 4 | 17 | c c b | 2 1 | !
1 2 | 8 10 + | a a b | 2 1

heave | One, two, and all at once.
0 2 | 8 | a a | 1 1
60 3 | 10 | a a | 1 1
99 1 | 8 17 10 + | b a c | 3 .4 | !

moving | Wolves line the way for what is to be carried along it.
0 2 | 1 3 + | b | 2 .1
1 3 | 17 | c c | 2 1
1 0 | 8 10 + | a a | 2 1
30 0 | 7 8 9 10 + | b b | 2 1
50 0 | 8 17 10 + | c a a | 2 1.5 | !
75 0 | 8 17 10 + | c b b | 2 1.5 | !
]]

-- Autumn Woods
add [[
table | Guests on both sides, dishes down the middle.
0 2 | 1 3 + | a | 2 .1
1 3 | 5 | b b | 2 1
1 0 | 7 10 + | a a | 2 1
40 0 | 5 | c b | 2 1.5
70 0 | 8 9 + | c a b | 2 1 | !

blame | All look at you, from every side.
0 0 | 4 5 6 + | a a | 3 .6
1 0 | 11 12 + | a b | 2 1
1 0 | 7 10 + | a a | 2 1
50 0 | 4 5 6 + | c a | 2 1.5 | !

cake | Layer on layer, the largest first.
0 2 | 5 | c | 1 1
1 3 | 4 6 + | a | 2 .1
1 4 | 4 5 6 + | b | 3 .1
1 0 | 5 | a b | 2 1
40 2 | 4 6 + | c | 2 .1 | !

lasttooth | A ring that closes; the heavy ones stay behind.
0 2 | 7 10 + | a a | 2 .1
1 0 | 8 9 + | a b | 2 .5
1 0 | 4 5 6 + | a a | 2 1
45 0 | 11 12 + | a a | 2 .5 | !
70 0 | 4 5 6 + | c b a | 2 1.5 | !
]]

-- Amber Desert. 1035 carries a parasol, and others walk around him.
add [[
nibble | One fewer each time.
0 2 | 7 8 9 10 + | a | 4 .3
1 3 | 4 5 6 + | b | 3 .3
1 4 | 5 | 1035 a a | 1 1
1 0 | 4 6 + | a c | 2 .3
50 2 | 7 8 9 10 + | a b | 4 .3 | !

bazaar | Whoever pays walks in the shade.
0 2 | 5 | 1035 a a a | 1 1
1 3 | 4 6 + | a a | 2 1
1 4 | 4 | 1035 b b b | 1 1
1 1 | 6 | c a | 2 1
60 0 | 4 6 + | 1035 a a c | 2 1 | !

early | From both sides, and in the middle those who are sensitive to light.
0 2 | 7 10 + | a a | 2 .5
1 3 | 5 | 1035 a a b | 1 1
1 0 | 8 9 + | b a | 2 1
50 0 | 5 | 1035 c c a a | 1 1 | !

earshot | Shields, and archers who sit in the shade.
0 2 | 5 | b b | 1 1
1 0 | 4 6 | 1035 c c | 1 1
1 0 | 4 5 6 + | a | 3 .6
60 0 | 5 | 1035 b b c c | 1 1 | !

thieves | Along the edges, on tiptoe.
0 2 | 11 | a a | 2 1
1 3 | 12 | 1035 a a | 1 1
1 0 | 5 | b c | 2 1
50 0 | 11 12 + | 1035 a a c | 2 1 | !

risen | A long row, and somebody with a parasol for each family.
0 2 | 5 | 1035 b b b | 1 1
1 3 | 4 6 + | b b | 2 .8
1 1 | 4 | 1035 b a b | 1 1
50 0 | 7 8 9 10 + | b a | 4 .3 | !

glitter | Collectors from the coast, who burn easily.
0 2 | 8 9 + | x | 2 .1
1 3 | 5 | 1035 x x a | 1 1
1 0 | 4 6 + | a a | 2 1
45 0 | 7 10 + | x a | 3 1
70 0 | 4 6 + | 1035 x x c | 2 1 | !

seek | They wait already, and look for cover.
0 2 | 1 3 + | a b | 2 .1
1 0 | 4 5 6 + | a | 4 .8
1 0 | 5 | 1035 a a a | 1 1
40 0 | 1 2 3 + | b b | 3 .1 | !
70 0 | 4 6 + | 1035 a a c | 2 1 | !

crumb | Whoever is left, close together.
0 0 | 4 6 | 1035 a a | 1 1
1 0 | 5 | b a a | 1 1
1 0 | 7 10 + | a a | 2 1
45 0 | 4 6 + | 1035 c c b | 2 1 | !

eclipse | From the edges to the middle.
0 2 | 7 10 + | a a | 2 .1
1 3 | 8 9 + | b a | 2 .1
1 0 | 5 | 1035 c c a | 1 1
45 0 | 7 8 9 10 + | a b | 4 .3 | !
75 0 | 4 5 6 + | 1035 b b c | 2 1.5 | !
]]

-- Lighthouse Shore
add [[
tide | In, out, and in again, higher.
0 2 | 4 5 6 + | a | 3 .1
1 3 | 7 8 9 10 + | a | 4 .1
1 4 | 7 8 9 10 + | a a | 4 .1
1 1 | 5 | c b | 1 1

hightide | From edge to edge, with heavy things afloat.
0 2 | 7 8 9 10 + | a | 4 .1
1 0 | 4 6 + | b | 2 .1
1 0 | 7 8 9 10 + | a | 4 .1
50 0 | 7 8 9 10 + | a c | 4 .1 | !

lowtide | The water goes, they stay.
0 2 | 1 2 3 + | a a | 3 .1
1 0 | 5 | b c | 1 1
1 0 | 4 6 + | a a | 2 1
40 0 | 1 2 3 + | a | 3 .1 | !
70 0 | 4 6 + | b c | 2 1.5 | !

bailiff | First who opens the doors, then who carries things out.
0 2 | 4 6 + | b | 2 .1
1 0 | 5 | a a | 3 .8
1 0 | 4 6 + | a c | 2 1
45 0 | 5 | b b c | 1 1 | !
70 0 | 7 8 9 10 + | a a | 4 .3 | !
]]

-- Snowfield. Monsters come in rows, like ninepins; 1055 walks ahead.
add [[
column | A long row behind one sheet of ice.
0 2 | 5 | 1055 | 1 1
1 3 | 5 | a | 5 1
1 0 | 4 6 + | a a | 2 1
1 5 | 4 6 | 1055 | 1 1 | !
1 0 | 5 | a b | 4 .7
60 0 | 4 6 + | c a | 2 1.5 | !

lee | Two rows, each behind its own.
0 2 | 4 | 1055 | 1 1
1 3 | 4 | a | 5 .7
1 4 | 6 | 1055 | 1 1
1 1 | 6 | a b | 4 .7

lost | One by one, from everywhere.
0 0 | 7 8 9 10 + | a | 4 .8
1 0 | 11 12 + | a b | 2 1.5
1 0 | 7 10 + | b b | 2 1
40 0 | 11 12 | 1055 | 1 1
60 0 | 7 8 9 10 + | a d | 4 .8 | !

statues | They stand in the garden already, and new ones are put up.
0 2 | 1 2 3 + | a a | 3 .1
1 0 | 4 6 + | d d | 2 1
1 0 | 5 | 1055 a a | 1 1
35 0 | 1 2 3 + | a a | 3 .1 | !
70 0 | 4 6 + | c b | 2 1.5 | !

melting | Slow ones, then quick ones.
0 2 | 5 | a a a | 2 1.5
1 3 | 4 6 + | b b b | 2 .6
1 0 | 5 | 1055 a a | 1 1
40 0 | 7 8 9 10 + | b b | 4 .5 | !
75 0 | 5 | c b b | 2 1.5 | !

snowball | It rolls, and the cubs run beside it.
0 2 | 4 6 + | d d | 2 .8
1 3 | 5 | c | 1 1 | !
1 0 | 4 5 6 + | d d d | 3 .8
50 5 | 4 6 + | 1055 | 2 .1 | !
50 0 | 5 | d d a | 3 .8

crew | Out of the ship, over the ice.
0 2 | 1 | y | 2 .6
1 3 | 4 | y a | 2 1
1 0 | 5 | 1055 a a | 1 1
40 0 | 1 | y y | 1 1 | !
40 0 | 4 6 + | b b a | 2 1
75 0 | 4 | c y | 1 1 | !

hush | Nothing; then a gust of them.
0 0 | 4 5 6 + | b a b | 3 .4
1 0 | 7 8 9 10 + | a b | 4 .3
50 0 | 7 8 9 10 + | a d d | 4 .3 | !

gusts | The same, with all that is heavy between.
0 2 | 1 2 3 + | a a | 3 .1
1 0 | 7 8 9 10 + | b b | 4 .3
30 0 | 4 5 6 | 1055 | 1 1
30 0 | 4 6 + | a a a | 2 1
60 0 | 7 8 9 10 + | a d | 4 .3 | !
80 0 | 4 5 6 + | c b b | 2 1.5 | !
]]

-- Silent Ruins
add [[
summons | Two ushers, and between them who has the lamp.
0 2 | 4 6 + | a | 2 .1
1 3 | 5 | c | 1 1
1 0 | 4 6 + | b b | 2 1
40 0 | 5 | c a | 2 1
70 0 | 4 6 + | a b | 2 1.5 | !

eyewitness | One speaks, then all at once.
0 2 | 5 | a | 1 1
1 3 | 7 8 9 10 + | b | 4 .2
1 1 | 5 | c c | 1 1
50 0 | 4 5 6 + | a b | 3 .5 | !

jury | They have always sat there.
0 2 | 1 2 3 + | b | 3 .1
1 0 | 4 6 | a b | 1 1
1 0 | 5 | c a | 2 1.2
40 0 | 1 2 3 + | b | 3 .1 | !
70 0 | 4 6 + | a c | 2 1.5 | !

verdict | Three knocks of the hammer, each time.
0 2 | 4 | a | 1 1
1 3 | 5 | a | 1 1
1 0 | 6 | a b | 1 1
1 2 | 4 6 + | b b | 2 1
50 0 | 5 | c a b | 2 1.5 | !
75 0 | 4 5 6 + | a b c | 2 1.5 | !
]]

-- Volcano. Monsters come down three beds, side by side.
add [[
presents | Eggs lie in the outer beds, and more are brought.
0 2 | 14 15 + | d | 2 .1
1 0 | 7 5 10 + | a b | 6 .5
1 0 | 5 | b a b | 3 .7
1 0 | 7 10 + | b b | 4 .6
40 0 | 13 14 15 16 + | d | 4 .1 | !
65 0 | 7 5 10 + | c b b | 3 .8 | !

powder | One bed after the other, each in a row.
0 2 | 7 | a a b | 2 .7
1 3 | 10 | a a b | 2 .7
1 4 | 5 | a b b | 2 .7
1 1 | 7 10 + | a b | 4 .5
50 0 | 7 5 10 + | c a a | 3 .6 | !

rockets | One, and one more, and all of them.
0 2 | 5 | a a | 2 .8
1 3 | 7 10 + | a a | 4 .5
1 4 | 7 5 10 + | a b | 9 .3 | !
1 1 | 5 | c b b | 2 1

hopping | From bed to bed, and back.
0 2 | 7 | b b | 3 .6
1 3 | 5 | a b | 3 .6
1 4 | 10 | b b | 3 .6
1 5 | 5 | c a | 2 .6
1 1 | 7 10 + | a b a | 4 .4 | !

fines | Two ushers on each side, and the crowd in the middle.
0 2 | 7 10 + | b c | 2 .1
1 0 | 5 | b a b | 4 .6
1 0 | 7 10 + | a b | 6 .5
50 0 | 7 5 10 + | c b a | 6 .5 | !

candles | Rows of lights, and the mountain behind them.
0 2 | 7 5 10 + | b | 6 .2
1 0 | 7 5 10 + | b a | 6 .4
1 0 | 7 10 + | a a b | 4 .5
30 0 | 5 | c b b | 3 .8
55 0 | 7 5 10 + | b b | 9 .3 | !
75 0 | 7 5 10 + | c b a | 6 .5 | !
]]

-- Crypt
add [[
cortege | Two by two, and in the middle what they carry.
0 2 | 4 6 + | a | 2 .1
1 3 | 4 6 + | a | 2 .1
1 4 | 5 | b d | 1 1
1 0 | 4 6 + | a b | 2 .1
40 2 | 5 | c b | 1 1 | !

wrongstone | Across the field, and back again.
0 2 | 7 | a a | 2 .6
1 3 | 9 | b a | 1 1
1 4 | 10 | a a | 2 .6
1 1 | 8 | b c | 1 1
50 0 | 7 10 + | d a a | 2 1 | !

fetched | Out of the ground, along the road, and from the sides.
0 2 | 1 2 3 + | a | 3 .1
1 0 | 4 5 6 + | a b | 2 1
30 0 | 11 12 + | b a | 2 1
50 0 | 5 | c d a | 2 1.5 | !
75 0 | 4 5 6 + | c b d | 2 1.5 | !
]]

-- Glowcap Hollow
add [[
family | One large, and many at its skirts.
0 2 | 5 | c | 1 1
1 0 | 4 5 6 + | d d | 3 .5
1 0 | 4 6 + | b a | 2 1
45 5 | 4 6 | c | 1 1 | !
45 0 | 7 8 9 10 + | d | 4 .4

grown | First the small ones, later the large ones.
0 0 | 4 5 6 + | d d d | 3 .5
1 0 | 7 8 9 10 + | d b | 4 .4
40 0 | 5 | c d | 2 1.5
65 0 | 4 6 + | c a | 2 1 | !

household | Everybody, with furniture.
0 2 | 1 3 + | d d | 2 .1
1 0 | 4 5 6 + | a b | 2 1
1 0 | 7 8 9 10 + | d | 4 .4
45 0 | 5 | c c | 1 1 | !
75 0 | 4 5 6 + | c a d | 2 1.5 | !
]]

-- Slime Springs. The wedding has the pool; monsters who come to fight walk along the shore.
add [[
doubling | One, two, four, eight.
0 2 | 18 | b | 1 1
1 3 | 19 | b | 1 1
1 4 | 18 19 + | a | 4 .5
1 5 | 18 19 + | d a | 4 .5 | !
1 2 | 18 | b c | 1 1

bridal | Two by two, from both ends.
0 2 | 18 19 + | a | 2 .1
1 3 | 18 19 + | b | 2 .1
1 4 | 18 19 + | d d | 2 .1
1 1 | 18 19 + | c | 1 1

gifts | Everybody brings somebody.
0 2 | 18 19 + | b | 2 .3
1 0 | 18 19 + | d | 4 .2
1 0 | 18 19 + | a | 4 .2
35 0 | 18 19 + | b a | 2 .5
60 0 | 18 19 + | d d | 4 .2 | !

rice | They throw it from both ends.
0 2 | 18 19 + | c | 2 .1
1 3 | 18 | b a | 1 1
1 0 | 18 19 + | a d | 4 .3
45 0 | 18 19 + | c b | 2 .3 | !

runaway | One in front, all the others on her heels.
0 2 | 18 | b | 1 1
1 0 | 18 | d a | 4 .5
1 4 | 19 | b | 1 1
1 0 | 19 | d a | 4 .5
50 6 | 18 | b | 1 1 | !
50 0 | 18 | d a a | 4 .5

flood | From one end to the other, and each time higher.
0 2 | 18 19 + | a | 4 .1
1 0 | 18 19 + | d | 2 .1
30 0 | 18 19 + | a b | 2 .1
60 0 | 18 19 + | b d | 2 .1 | !

vows | Couples from both ends.
0 2 | 18 19 + | b | 2 .1
1 0 | 18 19 + | b c | 1 1
1 0 | 18 19 + | d a | 4 .1
30 0 | 18 19 + | b | 2 .3
70 0 | 18 19 + | b d | 4 .3 | !
]]

-- Old Quarry
add [[
samples | One rolls, and some run after it.
0 2 | 5 | b | 1 1
1 0 | 4 6 + | a a | 2 1
1 4 | 4 | b | 1 1
1 0 | 5 | a a | 2 1
50 0 | 4 6 + | b a | 2 1 | !
75 0 | 5 | c | 1 1 | !

ear | One falls on the left, one on the right.
0 2 | 4 | a a | 2 .6
1 3 | 6 | a a | 2 .6
1 0 | 4 | b a | 1 1
1 0 | 6 | b a | 1 1
50 0 | 4 6 + | c | 2 .1 | !

model | What is large comes last, and often.
0 2 | 1 2 3 + | a | 3 .1
1 0 | 4 6 + | a b | 2 1
30 0 | 5 | c | 1 1
50 0 | 7 8 9 10 + | a | 4 .3
75 0 | 5 | c b a | 2 2 | !
]]

-- Moonlit Gorge
add [[
nodding | Few, a pause, and too many.
0 2 | 5 | b | 1 1
1 3 | 4 6 + | a a | 2 .5
1 0 | 7 8 9 10 + | a a | 4 .3
50 0 | 5 | c b | 2 1 | !

mirror | As in the morning, but from the other side.
0 2 | 10 | a a a | 2 .8
1 3 | 7 | c c | 1 1
1 4 | 9 | b b | 2 .8
1 1 | 8 | a a b | 2 .8

awake | From everywhere, and no pause.
0 2 | 11 12 + | a a | 2 .5
1 0 | 4 5 6 + | a b | 2 1
30 0 | 7 8 9 10 + | a a | 4 .3
50 0 | 5 | c b | 2 1 | !
75 0 | 11 12 + | b b a | 2 1.5 | !
]]

-- Masquerade Garden
add [[
midnight | First in masks, then without.
0 2 | 7 10 + | a a | 2 .1
1 0 | 4 6 + | b | 2 .5
1 0 | 5 | a c | 2 1
20 0 | 4 5 6 + | 1012 1011 | 2 .8
35 0 | 4 6 + | 1051 1072 | 2 .8 | !
50 0 | 7 8 9 10 + | 1081 1102 | 2 .8 | !
65 0 | 4 5 6 + | 1111 1122 | 2 .8 | !

bow | Pairs open the way, and the band strikes up.
0 2 | 1 3 + | a | 2 .1
1 3 | 4 6 + | a b | 2 .1
1 0 | 5 | c c | 1 1
45 0 | 7 8 9 10 + | a b | 2 .5 | !
75 0 | 5 | c b b | 2 1 | !
]]

-- Black Fen
add [[
tails | Many that are still small, and one who counts them.
0 2 | 4 5 6 + | a a | 3 .5
1 3 | 5 | b | 1 1
1 0 | 7 8 9 10 + | a | 4 .5
45 0 | 5 | c b | 1 1 | !
45 0 | 4 6 + | a a a | 2 .8

mutiny | Who stood in front turns round; the others come from behind.
0 2 | 1 2 3 + | b | 3 .1
1 0 | 4 6 + | a a | 2 .8
1 0 | 11 12 + | a b | 2 1
50 0 | 1 3 + | b | 2 .1 | !
50 0 | 5 | c a a | 2 1

throne | Four carry it, and the whole court swims beside.
0 2 | 4 6 + | b | 2 .1
1 3 | 4 6 + | b | 2 .1
1 0 | 5 | a a a | 2 .8
40 0 | 7 8 9 10 + | a a | 4 .5 | !
70 0 | 4 5 6 + | c b a | 2 1.5 | !
]]

-- Lantern Glade
add [[
letters | Somebody with a light, and who flies after it.
0 2 | 5 | c | 1 1
1 3 | 4 6 + | b | 2 .5
1 4 | 5 | c b | 1 1
1 0 | 7 8 9 10 + | b | 4 .5
50 0 | 4 5 6 + | b b c | 2 1 | !

vigil | Out of the dark, from one corner after the other.
0 2 | 7 | b b b | 1 1
1 3 | 10 | b b b | 1 1
1 0 | 5 | c b | 2 .6
35 5 | 11 | b b | 2 .5
35 0 | 12 | b c | 2 .5 | !

boating | In two boats, side by side.
0 2 | 4 6 + | b b | 2 .1
1 3 | 7 10 + | b | 2 .1
1 0 | 5 | b c | 2 .8
50 0 | 4 6 + | c b b | 2 .1 | !

sewing | Still in their cocoons, and those who can't wait.
0 2 | 1 2 3 + | a | 3 .1
1 3 | 7 10 + | b b | 2 .5
1 0 | 4 5 6 + | b | 3 .4
45 0 | 1 3 + | a | 2 .1
45 0 | 5 | c b b | 2 .6 | !

rehearsal | Two by two, closer each time.
0 2 | 7 10 + | b | 2 .1
1 3 | 8 9 + | b | 2 .1
1 4 | 4 6 + | b b | 2 .1
1 0 | 5 | c b | 2 .5
60 0 | 7 8 9 10 + | b b | 4 .2 | !

burning | Shorter and shorter breaths.
0 2 | 5 | b b | 1 1
1 3 | 4 6 + | b b | 2 .6
1 4 | 7 8 9 10 + | b | 4 .3
1 1 | 1 3 + | a | 2 .1
60 0 | 5 | c b b | 2 .6 | !

lamps | Out of the cocoons, out of the dark.
0 2 | 1 2 3 + | a | 3 .1
1 0 | 7 10 + | b b | 2 .5
1 0 | 4 6 + | b c | 2 1
45 0 | 1 2 3 + | a | 3 .1 | !
70 0 | 7 8 9 10 + | b b | 4 .5 | !
]]

-- Rusted Forge. All monsters come out of one door, onto the belt. Those of the gates farther right come out later.
add [[
clockwork | Tick, tock, and on the hour the large ones.
0 2 | 11 4 + | a a a | 2 .8
1 3 | 4 6 + | a a | 3 .6
1 4 | 11 4 + | a a a | 2 .8
1 5 | 4 6 + | a a | 3 .6
1 1 | 4 12 + | b c | 2 .8

punctual | So many at a time, and always as many.
0 2 | 11 6 + | a b | 2 .8
1 3 | 11 6 + | a a c | 2 .8
1 2 | 11 6 + | b a a | 2 .8

treaty | Fire first, then whoever was to listen.
0 2 | 11 4 + | c a | 2 .6
1 0 | 11 6 + | a a | 3 .7
1 0 | 11 6 + | b a | 2 .7
50 0 | 11 12 + | c a a | 3 .6 | !

spares | Large ones first, and in pieces behind them.
0 2 | 11 | b | 2 1
1 3 | 4 6 + | a a | 4 .5
1 4 | 11 | b c | 2 1
1 1 | 4 6 + | a a a | 4 .5
60 0 | 11 12 + | b a a | 4 .6 | !

order | As it was drilled: first rank, second rank, third rank.
0 2 | 11 4 6 + | a | 6 .3
1 3 | 11 4 6 + | b | 3 .3
1 4 | 11 6 + | c a | 3 .4
1 0 | 11 4 6 12 + | a | 8 .3
50 2 | 11 6 + | b b a | 2 .8 | !
]]

-- Storm Heights
add [[
start | All from one line, at once.
0 2 | 7 8 9 10 + | a | 4 .05
1 3 | 5 | c c | 1 1
1 0 | 7 8 9 10 + | c | 4 .05
50 0 | 7 8 9 10 + | a | 4 .05 | !
50 0 | 4 6 + | b a | 2 1

shortcut | Most along the road, some not.
0 2 | 5 | c c | 2 1
1 3 | 11 | a | 2 .6
1 4 | 5 | b c | 2 1
1 1 | 12 | a | 2 .6
60 0 | 11 12 + | a c | 2 .6 | !

finish | Neck and neck, and the favourites behind.
0 2 | 7 8 9 10 + | c | 4 .05
1 0 | 4 6 + | c b | 2 1
30 0 | 7 8 9 10 + | a | 4 .05
55 0 | 5 | b b a | 2 1 | !
75 0 | 7 8 9 10 + | c a | 4 .05 | !
]]

-- Thornwild
add [[
flowerbed | Planted in rows, and somebody waters it.
0 2 | 1 2 3 + | a | 3 .1
1 0 | 5 | c a | 1 1
1 0 | 4 6 + | a a | 2 1
40 0 | 1 2 3 + | d | 3 .1 | !
70 0 | 4 6 + | b c | 2 1.5 | !

overnight | Buds everywhere. Not for long.
0 2 | 1 2 3 + | d | 3 .1
1 0 | 4 5 6 + | a | 3 .5
1 0 | 7 10 + | a a | 2 .8
45 0 | 1 3 + | d | 2 .1 | !
60 0 | 5 | b c a | 2 1.5 | !

judge | He looks at the front, the sides and the back.
0 2 | 1 3 + | a | 2 .1
1 0 | 4 5 6 + | a b | 2 1
35 0 | 11 12 + | a a | 2 1
50 0 | 5 | c b | 2 1 | !
75 0 | 4 5 6 + | b a d | 2 1.5 | !
]]

-- Cinder Plain
add [[
left | All from the left.
0 2 | 7 8 + | a a | 2 1
1 3 | 4 | c | 2 1
1 0 | 11 | a | 3 .6
1 0 | 7 8 + | c a | 2 1
45 0 | 4 | b a a | 2 1 | !

right | All from the right.
0 2 | 9 10 + | c | 3 .8
1 3 | 6 | a a | 2 1
1 0 | 12 | a a | 2 .6
1 0 | 9 10 + | c c | 2 1
45 0 | 6 | b c a | 2 1 | !

reconciled | Both at once.
0 2 | 7 10 + | a | 2 .05
1 3 | 7 10 + | c | 2 .05
1 0 | 11 12 + | a a | 2 .05
1 2 | 8 9 + | b | 2 .05
50 0 | 7 10 + | c a a | 2 .05 | !

twins | Everything twice.
0 2 | 1 3 + | c | 2 .05
1 0 | 4 6 + | a a | 2 .05
1 0 | 8 9 + | c | 2 .05
30 0 | 4 6 + | b a | 2 .05
50 0 | 11 12 + | a c | 2 .05 | !
75 0 | 4 6 + | b c a | 2 .05 | !
]]

-- Last Gate. All monsters come through the gate in the middle.
add [[
reunion | The Meadow's, with a banner now.
0 2 | 4 5 6 + | 1012 1011 | 3 .5
1 3 | 5 | c | 1 1
1 0 | 4 6 + | 1012 1013 | 3 .8
35 5 | 5 | a a | 1 1
35 0 | 4 5 6 + | 1012 1013 | 4 .5 | !
75 0 | 5 | b | 1 1 | !

thaw | The Snowfield's column, behind a better shield.
0 2 | 5 | a | 1 1
1 3 | 5 | 1051 | 5 1
1 0 | 4 6 + | 1054 1052 | 2 1
50 5 | 5 | 1053 | 1 1 | !
50 0 | 5 | 1051 1052 | 4 1
50 0 | 4 6 | a c | 1 1

honeymoon | The Springs' guests double again, and somebody pushes the pram.
0 2 | 5 | 1102 | 1 1
1 3 | 4 6 + | 1102 | 2 .3
1 4 | 4 5 6 + | 1102 1101 | 4 .3
1 5 | 5 | b | 1 1 | !
1 2 | 4 6 + | 1103 c | 2 1

appeal | The court sits in the field before the guards come.
0 2 | 1 2 3 + | 1061 | 3 .1
1 3 | 5 | 1063 | 2 1
1 0 | 4 6 + | 1062 1062 | 2 1
35 0 | 1 3 + | 1061 | 2 .1 | !
35 0 | 5 | a c | 2 1
75 0 | 4 6 | b 1063 | 1 1 | !

banners | Each company behind its banner.
0 2 | 4 5 6 + | c | 3 .1
1 3 | 4 | a a | 1 1
1 0 | 6 | a a | 1 1
1 3 | 4 6 + | c | 2 .1
50 0 | 5 | c a a | 2 1.5 | !
75 0 | 5 | b | 1 1 | !

moonless | Out of the dark on both sides.
0 2 | 4 6 + | 1121 1121 | 2 .5
1 0 | 4 6 + | 1122 | 2 1
1 0 | 4 6 + | 1191 | 4 .5
30 0 | 5 | a c | 1 1
60 0 | 4 5 6 + | 1121 1191 | 4 .5 | !
75 0 | 5 | b 1122 | 1 1 | !

encore | The masquerade's couples, and who can't dance.
0 2 | 4 6 + | 1131 1132 | 2 .1
1 3 | 5 | 1133 | 1 1
1 4 | 5 + | 1131 1131 | 2 .1
1 5 | 4 6 + | a | 2 .1
1 0 | 5 | 1133 c | 1 1
60 0 | 5 | b | 1 1 | !

everybody | Lands in a row.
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

siege | They take their time, and everything along.
0 2 | 1 2 3 + | a | 3 .1
1 0 | 4 5 6 + | a c | 2 1
1 0 | 4 6 + | 1012 1051 | 3 .8
30 0 | 4 5 6 + | 1102 1191 | 3 .8
50 0 | 5 | b c | 1 1 | !
75 0 | 4 6 + | b a | 2 2 | !
]]

return { CourseConfig = courses }
