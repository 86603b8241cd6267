-- What guns, fairies and monsters shoot. A line: number and name | particle and size | speed and radius | damage in percent | additional effects:
--   hits n: goes on through n targets   bounce n: flies on to n targets, one after the other   scatter n: n at once   repeat n: n after each other
--   burst range percent: explodes   split count percent number: becomes several bullets of that number   buff chance number seconds: gives a buff
--   back distance: pushes the target back   bend degrees: flies in a curve

require "Logic/Lines"

local bullets = {}
Lines.Each([[
1 Shot/弹丸 | Bullet_light 1 | 60 .8 | 100 |
2 Ember Shot/余烬弹 | Bullet_fire 1 | 60 .8 | 100 | buff .15 2002 3
3 Frost Shot/霜弹 | Bullet_ice 1 | 60 .8 | 95 | buff .2 2101 2
4 Gale Shot/疾风弹 | Bullet_wind 1 | 75 .8 | 85 | hits 2
5 Sky Volley/天空连射 | Bullet_light 1.2 | 44 .9 | 51 | repeat 2
6 Raven Shot/鸦弹 | Bullet_dark 1.4 | 27 .8 | 100 |
11 Sunburst/烈阳弹 | Bullet_sun 1.6 | 60 1.2 | 120 | scatter 3 burst 3 .5
12 Firework/烟花弹 | Bullet_fire 1.6 | 55 1.2 | 140 | burst 4 .6 split 4 30 21
13 Blizzard/暴雪弹 | Bullet_ice 1.6 | 60 1.2 | 110 | scatter 5 buff .4 2101 2
14 Cyclone/旋风弹 | Bullet_wind 1.8 | 50 1.6 | 100 | hits 0 back 25
15 Black Sun/黑日弹 | Bullet_dark 2 | 27 1.2 | 270 | scatter 3 burst 3 .5
21 Spark/火花 | Bullet_fire .6 | 40 .5 | 30 |
31 Fairy Light/精灵之光 | Bullet_fairy .7 | 50 .6 | 100 |
32 Fairy Frost/精灵之霜 | Bullet_fairy_ice .8 | 50 .6 | 90 | buff .2 2101 2
33 Fairy Star/精灵之星 | Bullet_fairy_sun 1.2 | 50 .8 | 200 | bounce 3
34 Fairy Storm/精灵风暴 | Bullet_fairy_wind 1 | 50 .8 | 150 | scatter 3 bend 1
41 Lucky Shot/幸运弹 | Bullet_sun 1.2 | 60 1 | 200 | burst 2.5 .5
42 Echo/回声弹 | Bullet_light .8 | 60 .8 | 50 | repeat 2
111 Broadside/齐射弹 | Bullet_sun 1 | 55 .9 | 60 | burst 2.5 .5
211 Red Volley/红色齐射 | Bullet_fire 1 | 55 .9 | 60 | buff .3 2002 3
213 White Volley/白色齐射 | Bullet_ice 1 | 55 .9 | 60 | buff .3 2101 2
214 Grey Volley/灰色齐射 | Bullet_wind 1 | 55 .9 | 60 | hits 2
215 Gold Volley/金色齐射 | Bullet_light 1 | 55 .9 | 60 | bounce 2
216 Black Volley/黑色齐射 | Bullet_dark 1 | 55 .9 | 60 |
301 Dark Bolt/暗影弹 | Bullet_dark 1.8 | 25 .8 | 120 |
302 Fireball/火球 | Bullet_fire 2.4 | 22 1 | 160 | burst 3 .6
303 Venom/毒液 | Bullet_poison 1.8 | 24 .8 | 90 | buff 1 2101 3
304 Ice Shards/冰片 | Bullet_ice 1.4 | 26 .7 | 60 | scatter 3
]], function(named, look, flight, damage, more)
  local id, name = Lines.Named(named)
  local particle, scale = table.unpack(Lines.Words(look))
  local speed, radius = table.unpack(Lines.Words(flight))
  local row = { id = id, name = name, particle = particle, scale = scale, speed = speed, radius = radius, damage = tonumber(damage) }
  local values
  for _, word in ipairs(Lines.Words(more or "")) do
    if type(word) == "string" then
      values = {}
      row[word] = values
    else
      values[#values + 1] = word
    end
  end
  bullets[id] = row
end)

return { BulletConfig = bullets }
