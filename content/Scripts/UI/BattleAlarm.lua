-- Tells when enemies are at the wall, when it won't hold much longer, when it is mended, and what a new level is good for: a word, a light along
-- the wall's edge, a sound. New players also read what becomes of a hero who falls.

require "UI/BattlePeace"

BattleAlarm = {}

-- After so many seconds without a blow, the next one is news again. Below this share the wall is weak.
local Quiet, Weak = 12, .45

local Told, News, Wish, Danger, Now = BattlePeace.Told, BattlePeace.News, BattlePeace.Wish, BattlePeace.Danger, BattlePeace.Now

-- Who strikes from farther away isn't at the wall yet, and one alone is soon gone.
local Near, Many = 6, 2

-- Who has this skill runs for the wall, past all heroes. So many of them are shown while there is still time.
local Rush, Pack, Marks = 21, 3, 3

-- What a boss does that the player can turn against him, by its skill, whose mark he then bears: what to do, and that it has worked. A card chokes
-- who draws a breath; whoever walks steps out of a beam. A snare only holds.
local Beam, Snare = 9405, 4050
local chances = { [9406] = { "breathesIn", "choked" }, [9407] = { "breathSwells", "breathBursts" }, [Beam] = { "beamComes", "standsOpen" }, [Snare] = { nil, "caught" } }

-- In the screen's units: how far signs are from each other and from a head, and below the upper bar and what is called out there.
local Apart, OverHead, Bars = 96, 46, 232

local function highest()
  return UIRoot.ScreenSize.Y / 2 - Bars
end

-- The field's far end.
local InSight = -24

-- So far into the campaign somebody is new, and told what becomes of the fallen and what helps a hero of whom only this share is left: there must
-- be time to read it.
local NewStages, Frail = 10, .6

-- On this share of the way the boss is so near that nobody need be told who comes back with him.
local Soon = .9

-- Who of the own side has fallen. When the boss comes, all stand up again, whom nobody has called back before.
local function fallen(battle)
  for i = 0, battle.heros.Length - 1 do
    local hero = battle.heros[i]
    if hero and hero.IsDead then
      return hero
    end
  end
end

-- Some heroes know how to do that at any time.
local function canCallBack(battle)
  for i = 0, battle.heros.Length - 1 do
    local hero = battle.heros[i]
    local row = hero and not hero.IsDead and GetTableData("HeroConfig", hero.armyID)
    for _, skill in ipairs(row and row.skills or {}) do
      if skill.does == "revive" then
        return true
      end
    end
  end
end

-- The hero whom the card that saves somebody would save now, if it is ready and he needs it.
local function frail(battle)
  local weakest = Commander.CanPlay(battle.protagonist, Commander.Rescue) and battle.protagonist.WeakestAlly
  for i = 0, weakest and weakest.HPPct < Frail and battle.heros.Length - 1 or -1 do
    if battle.heros[i] == weakest and not weakest.IsDead then
      return weakest
    end
  end
end

local function besiegers(battle)
  local list = {}
  for i = 0, battle.unitList.Count - 1 do
    local unit = battle.unitList[i]
    if not unit.isMyCamp and not unit.IsDead and battle.wall.position.X - unit.position.X < Near then
      list[#list + 1] = unit
    end
  end
  return list
end

-- His name alone doesn't say which of them it is.
local function isOneOfMany(who)
  local units, count = BattleManager.Instance.unitList, 0
  for i = 0, units.Count - 1 do
    local unit = units[i]
    count = count + (unit.unitName == who.unitName and not unit.isMyCamp and not unit.IsDead and 1 or 0)
  end
  return count > 1
end

local function chanceOf(boss)
  local cast = boss and boss.conjureSkillEffect
  return cast and not cast.conjured and cast.IsTold and chances[cast.id], cast and cast.Advice
end

local function mistakeOf(boss)
  for id, chance in pairs(chances) do
    if boss and boss:GetBuffById(id) then
      return chance
    end
  end
end

local function runners(battle)
  local list = {}
  for i = 0, battle.unitList.Count - 1 do
    local unit = battle.unitList[i]
    if not unit.isMyCamp and not unit.IsDead and unit.position.X > InSight and battle.wall.position.X - unit.position.X > 2 * Near and unit:IsSkillExist(Rush) then
      list[#list + 1] = unit
    end
  end
  return list
end

local function burnsLane(unit)
  local cast = unit and unit.conjureSkillEffect
  return cast and cast.id == Beam
end

-- Among the player's lessons: what the signs at the wall mean.
local Signs = 58

-- So far below the screen's edge, and so far to the right: stars, clocks and hearts stay in sight.
local Calls, BesideSigns = 170, 202

function BattleAlarm.Wire(screen)
  local sign, edge, toldAt, breachedAt = screen:Find("Drawer/Alarm"), screen:Find("Field/Edge"), 0, 0
  local warning = screen:Find("Moments/Warning")

  local function shine(wall, colour)
    screen:Find("Field/Edge", "Picture").SpriteName = "alarm." .. colour
    UIFollow.Place(edge.Transform, wall.position, Vector3(0, 0, 0))
    edge.Active = false
    edge.Active = true
  end

  local function say(line, sound, colour, badge, stake)
    screen:Find("Drawer/Alarm", "Picture").SpriteName = "tag." .. colour
    screen:Find("Drawer/Alarm/Sign", "Picture").SpriteName = "badge." .. badge
    screen:SetText("Drawer/Alarm/Text", line)
    screen:Find("Moments/Trick").Active = false
    sign.Active = false
    sign.Active = true
    toldAt = Clock.Now
    BattlePeace.Speak(stake or Now)
    if sound then
      SoundManager.Effect(sound)
    end
  end

  local function tell(text, sound, colour, badge, ...)
    say(Texts.Get(text, ...), sound, colour, badge)
  end

  -- Answers whether there was room for it. Who knows a line, or does already what it asks for, has enough in its signs.
  local function ask(stake, isNeedless, text, sound, colour, badge, ...)
    local hasRoom = BattlePeace.HasRoom(stake)
    if hasRoom and not isNeedless and not BattlePeace.Knows(text) then
      BattlePeace.Remember(text)
      say(Texts.Get(text, ...), sound, colour, badge, stake)
    end
    return hasRoom
  end

  -- Whoever fights without a wall hears of his own life.
  local function tellOfWall(stake, isNeedless, text, ...)
    text = ModeRules.Current.HasWall and text or text:gsub("^wall", "life")
    return ask(stake, isNeedless, text, ...)
  end

  -- How this land's bosses are fought, where all is called out, until there is newer news. Its sign at the edge says it again.
  local function introduce()
    local line = Rules.OfBoss("boss")
    if line and not BattlePeace.Knows(line) then
      BattlePeace.Remember(line)
      BattlePeace.Speak(Now)
      SoundManager.Effect("wall_alarm")
      sign.Active, toldAt = false, Clock.Now
      screen:SetText("Moments/Trick/Band/Text", line)
      screen:SetText("Land/Line/Text", line)
      screen:Find("Moments/Trick/Band").Transform.LocalPosition = Vector3(BesideSigns, UIRoot.ScreenSize.Y / 2 - Calls, 0)
      screen:Find("Moments/Trick").Active = true
    end
  end

  -- Over the head that one sees, or below the strip at the top. Who leads is marked only if he is the first whom it is about, and nothing lies on his ears: the
  -- word names him. Of signs that would lie on each other one is enough.
  local function place(marks, number, unit, isFirst)
    if unit.modelPoints.Leads and not isFirst then
      return false
    end
    local mark = marks[number].Transform
    UIFollow.Place(mark, unit.modelPoints.OverHat, Vector3(0, OverHead, 0))
    local at = mark.LocalPosition
    mark.LocalPosition = Vector3(at.X, unit.modelPoints.Leads and at.Y or math.min(at.Y, highest()), 0)
    for i = 1, number - 1 do
      local way = marks[i].Transform.LocalPosition - mark.LocalPosition
      if marks[i].Active and math.abs(way.X) + math.abs(way.Y) < Apart then
        return false
      end
    end
    return true
  end

  -- Nobody hides whom the player shall stop: whoever bears a sign now.
  local sought = {}

  local function seek(bearers)
    for _, model in ipairs(sought) do
      model.IsSought = false
    end
    for _, model in ipairs(bearers) do
      model.IsSought = true
    end
    sought = bearers
  end

  local function isAnyLeft(list)
    for _, unit in ipairs(list) do
      if not unit.IsDead then
        return true
      end
    end
  end

  -- Beside a boss one sign is enough, if nothing else is asked for. Where somebody falls, the next one of the list gets it; with the last one the word goes.
  -- One thing at a time: what shines for a tap matters more than who else is to be shot. A boss's own chance is that thing.
  local function isLandFirst(first)
    local battle = BattleManager.Instance
    return battle ~= nil and first ~= battle.boss and battle.Land ~= nil and battle.Land.IsRipe
  end

  -- A word about the signs goes with the last one that is seen.
  local function mark(list, most, isOfSigns)
    most = most or BattleManager.Instance.boss and 1 or Marks
    if Clock.Now > toldAt then
      -- Without a word, but nothing else is asked for as long.
      sign.Active, toldAt = false, Clock.Now
      BattlePeace.Speak(Wish)
    end
    local marks, word, areOurs = {}, toldAt, list[1] and list[1].isMyCamp
    for i = 1, Marks do
      marks[i] = screen:Find("Field/Runners/Mark" .. i)
    end
    StartRoutine(function()
      local from = Clock.Now
      repeat
        local next, bearers = 1, {}
        for i = 1, Marks do
          local isShown = false
          while i <= most and list[next] and Clock.Now - from < Told and not isShown do
            isShown, next = not list[next].IsDead and place(marks, i, list[next], next == 1), next + 1
          end
          if isShown then
            local bearer = list[next - 1].modelPoints
            bearers[#bearers + 1] = not areOurs and bearer or nil
            -- What is told of who leads since then is a matter of its own.
            isShown = marks[i].Transform.LocalPosition.Y <= highest() and (toldAt == word or not bearer.Leads) and not isLandFirst(list[1])
          end
          marks[i].Active = isShown
        end
        seek(bearers)
        local isAnySeen = marks[1].Active or marks[2].Active or marks[3].Active
        sign.Active = sign.Active and (toldAt ~= word or isAnyLeft(list) and (isAnySeen or not isOfSigns) or false)
        coroutine.yield()
      until sign.IsDestroyed or Clock.Now - from > Told + .1
    end)
  end

  -- The stage has seen it fall and rise.
  function BattleAlarm.Rise()
    sign.Active = false
    shine(BattleManager.Instance.wall, "green")
    screen:Announce(Texts.Get("wallRisen"))
    SoundManager.Effect("heal")
  end

  -- A goal is reached: above the fight, where it hides nobody.
  function BattleAlarm.Cheer(line)
    say(line, "card_won", "green", "heart")
  end

  -- What the last breach was called, by its share: they go on striking while one reads it.
  local breach = nil

  function BattleAlarm.Deepen(percent)
    if breach and sign.Active and screen:Find("Drawer/Alarm/Text", "Label").Text == breach.line then
      breach.line = breach.word(percent)
      screen:SetText("Drawer/Alarm/Text", breach.line)
    end
  end

  -- A wall that has lost so much can't wait.
  local Sound = .75

  local function tellOfBreach(text, name, percent)
    local hasWall = ModeRules.Current.HasWall
    text = hasWall and text or text:gsub("^wall", "life")
    local stake = hasWall and (BattleManager.Instance.wall.HPPct < Sound and Danger or Wish) or Now
    if not BattlePeace.HasRoom(stake) then
      return false
    elseif BattlePeace.Knows(text) then
      return true
    end
    BattlePeace.Remember(text)
    local function word(share)
      return name and Texts.Get(text, name, share) or Texts.Get(text, share)
    end
    breach = { word = word, line = word(percent) }
    breachedAt = Clock.Now
    say(breach.line, "wall_crack", "red", "alert", stake)
    return true
  end

  -- Much of it at once: how much, and a sign over each who did it, the worst first. Against a crowd a card helps more than a name.
  function BattleAlarm.Breach(strikers, isAlone, percent)
    if burnsLane(strikers[0]) then
      return tellOfBreach("lifeBurnt", nil, percent)
    end
    -- Some have fallen since: whoever else is there now does the same.
    local list, isListed = {}, {}
    for i = 0, strikers.Count - 1 do
      list[#list + 1], isListed[strikers[i]] = not strikers[i].IsDead and strikers[i] or nil, true
    end
    for _, unit in ipairs(besiegers(BattleManager.Instance)) do
      list[#list + 1] = not isListed[unit] and unit or nil
    end
    -- While the land waits for a tap nobody bears a sign, and that tap is all that is asked for.
    if list[1] and not isLandFirst(list[1]) then
      isAlone = isAlone or #list == 1
      local isForCard = not isAlone and ModeRules.Current.HasWall and Commander.CanPlay(BattleManager.Instance.protagonist, nil, true)
      -- The first time it says what the signs are.
      local stormed = Player.guide[Signs] and "wallStormed" or "marksMean"
      local most = (isAlone or BattleManager.Instance.boss and not isForCard) and 1 or Marks
      local text = isForCard and stormed or (most > 1 or isOneOfMany(list[1])) and "wallMarked" or "wallBreach"
      if tellOfBreach(text, list[1].unitName, percent) then
        if isForCard then
          TutorialManager.CheckTutorial(Signs, true, nil)
        end
        mark(list, most, text ~= "wallBreach")
      end
    end
  end

  local chapter, hasMet = nil, false

  -- Also where no wall is to be held: a new chapter of the land, and a boss who has come.
  local function watchTale(battle)
    local next = battle.Land and battle.Land.Chapter
    if next and next ~= chapter and ask(Wish, false, next, "wave", "green", "heart") then
      chapter = next
    end
    local isOpen = battle.boss and not battle.boss.prepareing and not BattlePeace.IsHailing() and (not battle.Land or battle.Land.IsBossOpen)
    if isOpen and not hasMet then
      introduce()
      hasMet = true
    elseif hasMet and not isOpen then
      screen:Find("Moments/Trick").Active = false
      hasMet = battle.boss ~= nil and (battle.boss.prepareing or battle.Land.IsUnderstood)
    end
  end

  -- Of the wall at the last look: what was left of it, when it was struck, whether that is still to be told, whether it was weak, and whether a boss
  -- was there.
  local before, struckAt, isNews, wasWeak, hadBoss = 0, -Quiet, false, false, false

  -- It is mended before the boss comes, and told when he has been seen.
  local isMended = false

  local function watchWall(battle, wall)
    local left, isNamed = wall.HP + wall.Shield, Clock.Now - breachedAt < Told
    if battle.boss and not hadBoss and before > 0 and ModeRules.Current.DeathsGiveProgress then
      shine(wall, "green")
      isMended, isNews = true, false
    elseif isMended and BattlePeace.HasHailed() and battle.boss and not battle.boss.prepareing then
      isMended = false
      local greets = battle.Land and battle.Land.Salute > 0
      local text = greets and "wallGreets" or ModeRules.Current.HasWall and battle.heros.Length > 0 and "wallMended" or "wallWhole"
      -- How he is beaten matters more.
      if not screen:Find("Moments/Trick").Active then
        tellOfWall(Now, false, text, "heal", "green", "heart")
      end
    elseif left < before then
      shine(wall, "red")
      if #besiegers(battle) >= Many then
        isNews, struckAt = isNews or Clock.Now - struckAt > Quiet and not isNamed, Clock.Now
      end
    end
    wasWeak = wasWeak and wall.HPPct < Weak
    -- What another word keeps from being told comes as soon as there is room, if it is still true.
    if wall.HPPct < Weak and not wasWeak and not isNamed then
      wasWeak = tellOfWall(Danger, false, "wallWeak", "wall_crack", "red", "alert")
    elseif isNews then
      local near = besiegers(battle)
      if #near < Many then
        isNews = false
      elseif tellOfWall(Wish, BattlePeace.IsShooting(), "wallStruck", "wall_crack", "red", "alert") then
        isNews = false
        mark(near)
      end
    end
    before, hadBoss = left, battle.boss ~= nil
    isMended = isMended and hadBoss
  end

  -- A new level waits for a calm moment, but not until nobody knows any more what it was for. Only a boss who comes is greater.
  local level, risenAt, Patience = Player.level, nil, 4
  local rise, own, Landed = screen:Find("Moments/Level"), screen:Find("Drawer/Head/Level"), 1.8

  local function celebrate()
    local badge = screen:Find("Moments/Level/Badge")
    screen:SetText("Moments/Level/Badge/In/Number", tostring(level))
    screen:SetText("Moments/Level/Words/In/Name", Texts.Get("levelReached", level))
    screen:SetText("Moments/Level/Words/Gift/Text", Texts.Get("levelBrings", Player.levelGift))
    -- In the very first battle it has no place of its own yet.
    badge.Transform.Position = (own.ActiveInHierarchy and own or rise).Transform.Position
    screen:Find("Moments/Level/Badge", "PositionTween").To = badge.Transform.LocalPosition
    rise.Active = false
    rise.Active = true
    SoundManager.Effect("new_level")
    StartRoutine(function()
      coroutine.yield(Landed)
      if not own.IsDestroyed and own.ActiveInHierarchy then
        screen:Burst("Row", own.Transform.Position)
        own.Transform.LocalScale = Vector3(2, 2, 1)
        ScaleTween.Begin(own, .3, Vector3(1, 1, 1)).EasesInOut = true
      end
    end)
  end

  local function watchLevel(battle)
    risenAt = Player.level > level and (risenAt or Clock.Now) or nil
    local isBossComing = warning.Active or battle.boss and battle.boss.prepareing or BattlePeace.IsHailing()
    if risenAt and not isBossComing and not screen:Find("Moments/Trick").Active and (BattlePeace.HasRoom(News) or Clock.Now - risenAt > Patience) then
      level = Player.level
      sign.Active = false
      BattlePeace.Celebrate()
      celebrate()
    end
  end

  -- What the land has to tell is mostly trouble.
  local good = { cardLoosens = true, doorLoose = true, gateFallen = true }
  local passing = { gateOpen = true, preyStays = true, preySneaks = true, preyHides = true, preyElsewhere = true }
  -- Some is an answer to a tap, and some lets them at the wall.
  local landStakes = { doorTooSoon = Now, doorChargeSoon = Now, doorNotYours = Now, notReady = Now, ballMissed = Now, gateOpen = Danger, wrongSeats = Danger,
    heroFetched = Danger, mirrorUp = Danger }
  -- Whoever taps too soon hears so only when he knows what he waits for; until then the lesson itself is the answer.
  local tooSoon, hasShone = { doorTooSoon = true, doorChargeSoon = true, notReady = true }, false
  local told, asked, breaches = nil, nil, 0

  local function watchLand(battle)
    hasShone = hasShone or battle.Land ~= nil and battle.Land.IsRipe or BattleHints.HasToldOfShine()
    local news, count = battle.Land and battle.Land.News, battle.Land and battle.Land.Breaches or 0
    if news and news ~= asked then
      local isGood = good[news]
      if BattleHints.WillTell(news) or tooSoon[news] and not hasShone or ask(landStakes[news] or Wish, false, news, isGood and "card_won" or "wall_alarm", isGood and "green" or "red", isGood and "heart" or "alert") then
        asked = news
      end
    elseif passing[told] and not news and screen:Find("Drawer/Alarm/Text", "Label").Text == Texts.Get(told) then
      -- The gate is shut, or the prey has run: there is nothing left to tap.
      sign.Active = false
    end
    local line = count > breaches and Rules.OfBoss("breach")
    if line and BattlePeace.HasRoom(Danger) and not BattlePeace.Knows(line) then
      BattlePeace.Remember(line)
      say(line, "wall_crack", "red", "alert", Danger)
    end
    told, asked, breaches = news, news and asked, count
  end

  -- So many chances a boss has given in this battle, and so many the player has taken.
  BattleAlarm.chances, BattleAlarm.taken = 0, 0

  local hadChance, wasOpen = nil, nil

  local function watchChance(boss)
    local open, chance, advice = mistakeOf(boss), chanceOf(boss)
    if chance and not hadChance then
      BattleAlarm.chances = BattleAlarm.chances + 1
      tell(advice or chance[1], "wall_alarm", "red", "alert")
      mark { boss }
    elseif open and not wasOpen then
      BattleAlarm.taken = BattleAlarm.taken + 1
      tell(open[2], "card_won", "green", "heart")
    end
    hadChance, wasOpen = chance, open
  end

  -- In a duel in the sky the rival's burst is such a chance, too: who loses more than this share of his life has flown on before his gun.
  local Grazed = .1
  local turn, whole = nil, 1

  local function watchTurn(battle)
    local news = battle.Land and battle.Land.News
    if news == turn then
      return
    elseif news == "rivalRages" then
      BattleAlarm.chances, whole = BattleAlarm.chances + 1, battle.wall.HPPct
      tell(news, "wall_alarm", "red", "alert")
    elseif news == "rivalEmpty" then
      BattleAlarm.taken = BattleAlarm.taken + (whole - battle.wall.HPPct < Grazed and 1 or 0)
      tell(news, "card_won", "green", "heart")
    end
    turn = news
  end

  -- In the sky the gun fires only ahead. Whoever has flown past a boss hears why nothing strikes him, until he is below him again.
  local Past, Patience = 1, .6
  local pastSince = nil

  local function watchFlight(battle)
    local boss, gunner = battle.boss, battle.protagonist and battle.protagonist.theUnit
    local isPast = boss and gunner and not boss.IsDead and not boss.prepareing and gunner.position.X < boss.position.X + Past
    pastSince = isPast and (pastSince or Clock.Now) or nil
    if isPast and Clock.Now - pastSince > Patience and Clock.Now - toldAt > Told then
      tell("flownPast", "wall_alarm", "red", "alert")
      pastSince = Clock.Now + Told
    end
  end

  -- A full burst goes off by itself: that is the player's own great moment. When it begins, or a card feeds it, its word stands there for a while; then
  -- the flame beside the bar stands for it.
  local Raging = 1.25
  local fury, fedAt, burstWord = 0, 0, "burst"

  -- Until he knows it, the player also reads what is happening to his gun, if there is still so much of it.
  local isBurstNews, WorthIt, Lesson = false, 4, 59

  local function tellOfBurst(commander, left)
    local seconds = math.floor(left / commander.BurstSecCost + .5)
    if seconds < WorthIt or Player.guide[Lesson] then
      isBurstNews = false
    elseif ask(Danger, false, "burstBegins", nil, "green", "burst", seconds) then
      isBurstNews = false
      if BattlePeace.Knows("burstBegins") then
        TutorialManager.CheckTutorial(Lesson, true, nil)
      end
    end
  end

  -- On a wall his bar lies beside him, where nobody stands; who walks or flies has it below him.
  local BelowWalker = Vector3(0, -155, 0)

  local function watchBurst(commander)
    if commander and commander.ctrlMove then
      screen.hud.burstBarOffset = BelowWalker
    end
    local left = commander and commander.inBurstMode and commander.burstEnergy or 0
    fedAt = left > fury and Clock.Now or fedAt
    isBurstNews = isBurstNews or fury == 0 and left > 0 and ModeRules.Current.IsCampaign and Player.stage.difficulty == 1 and Player.stage.small <= NewStages
    if isBurstNews then
      tellOfBurst(commander, left)
    end
    fury = left
    local word = left == 0 and "burst" or Clock.Now - fedAt < Told and "burstRages" or ""
    if word ~= burstWord then
      local size = word == "burstRages" and Raging or 1
      ScaleTween.Begin(screen.hud.burstBar.SceneObject, .2, Vector3(size, size, 1))
      screen:SetText("Field/Bursts/Own/Word", word ~= "" and Texts.Get(word) or "")
    end
    burstWord = word
  end

  local function standsAt(battle, place)
    for i = 0, battle.unitList.Count - 1 do
      local unit = battle.unitList[i]
      if not unit.isMyCamp and unit.position == place then
        return unit
      end
    end
  end

  -- Whose cover is what he has stolen hardly suffers: where one looks for it, at his life, it says why.
  local covered = nil

  local function watchCover(battle)
    local name = screen:Find("BossPlate/Name", "Label")
    local share = battle and battle.boss and battle.Land and battle.Land.BossCover or 0
    if share > 0 and not covered then
      covered = name.Text
      name.Text = Texts.Get("bossCovered", math.floor(share * 100 + .5))
      name.Transform.LocalScale = Vector3(1.3, 1.3, 1)
      ScaleTween.Begin(name.SceneObject, .3, Vector3(1, 1, 1))
    elseif share <= 0 and covered then
      name.Text, covered = covered, nil
    end
  end

  -- Below whom a crown leaves, or a breath fills: one sees how long there is. There it hides no face, however he rears up and whatever he wears.
  local UnderFeet = -34

  local function showMeter(battle)
    local cast, land = battle.boss and battle.boss.conjureSkillEffect, battle.Land
    local isSwelling = cast and cast.Fullness > 0
    local share = isSwelling and cast.Fullness or land and land.TimeLeft or 0
    local unit = share > 0 and (isSwelling and battle.boss or land.Aim and standsAt(battle, land.Aim)) or nil
    local meter = screen:Find("Field/Meter")
    -- Nor does anything lie on a great blow.
    meter.Active = unit ~= nil and unit.modelPoints ~= nil and Moment.Hush == 0
    if meter.Active then
      screen:Find("Field/Meter", "Slider").Value = share
      UIFollow.Place(meter.Transform, unit.modelPoints.UnderFeet, Vector3(0, UnderFeet, 0))
    end
  end

  StartRoutine(function()
    while not sign.IsDestroyed do
      local battle = BattleManager.Instance
      if battle and battle.started and not battle.ended then
        showMeter(battle)
      else
        screen:Find("Field/Meter").Active = false
      end
      coroutine.yield()
    end
  end)

  local rushedAt = -Quiet

  -- What the land has to say comes first.
  local function watchRunners(battle)
    local rush = not told and Clock.Now - rushedAt > Quiet and runners(battle) or {}
    if #rush >= Pack and ask(Wish, BattlePeace.IsShooting(), "runnersCome", "wave", "red", "alert") then
      rushedAt = Clock.Now
      mark(rush)
    end
  end

  local isNew = ModeRules.Current.IsCampaign and Player.stage.difficulty == 1
  -- Some rise by themselves.
  local Rises, down, downSince, comesBack = 1.2, nil, 0, nil
  -- Who is told to be weak.
  local toSave, hasBegun = {}, false
  local knowsFallen, knowsRescue = not isNew or Player.stage.small > NewStages, not isNew or Player.stage.small > NewStages

  local function watchHeroes(battle)
    local hero, hasRoom = fallen(battle), BattlePeace.HasRoom(Danger)
    -- The card of the next battle still tells of the last one.
    if battle.BattleTime >= 1 and ModeRules.Current.IsCampaign then
      local own = hero and Player.HeroOf(hero.armyID)
      Growth.fallen = hasBegun and Growth.fallen or own and { id = own.id, level = own.level } or nil
    end
    hasBegun = battle.BattleTime >= 1
    downSince, down = hero == down and downSince or Clock.Now, hero
    if battle.BattleTime < 1 then
      knowsRescue = not isNew or Player.stage.small > NewStages
    end
    local weak = (not knowsRescue and hasRoom or toSave[1]) and frail(battle) or nil
    if toSave[1] then
      -- The word is true as long as it stands: it goes with whom the card would save, and when that is nobody any more.
      local isTold = sign.Active and screen:Find("Drawer/Alarm/Text", "Label").Text == Texts.Get("heroWeak", toSave[1].unitName)
      if isTold and weak and weak ~= toSave[1] then
        screen:SetText("Drawer/Alarm/Text", Texts.Get("heroWeak", weak.unitName))
      end
      sign.Active = sign.Active and (weak ~= nil or not isTold)
      toSave[1] = isTold and weak or nil
    elseif weak then
      knowsRescue = true
      if not BattlePeace.Knows("heroWeak") then
        toSave[1] = weak
        ask(Danger, false, "heroWeak", "die_hero", "red", "heart", weak.unitName)
        mark(toSave)
      end
    elseif comesBack and not comesBack.IsDead then
      -- Somebody has called him back: the word is no longer true.
      local line = screen:Find("Drawer/Alarm/Text", "Label").Text
      sign.Active = sign.Active and not line:find(comesBack.unitName, 1, true)
      comesBack = nil
    elseif hero and not knowsFallen and hasRoom and Clock.Now - downSince > Rises and (battle.boss or battle.Progress < battle.progressNeed * Soon) then
      knowsFallen, comesBack = true, hero
      local text = not battle.boss and "heroFallen" or canCallBack(battle) and "heroFell" or "heroDown"
      ask(Danger, false, text, "die_hero", "red", "alert", hero.unitName)
    end
  end

  StartRoutine(function()
    while not sign.IsDestroyed do
      local battle = BattleManager.Instance
      -- Before the screen has come, the last battle is still there.
      local runs = screen.hud and battle and battle.started and not battle.ended
      if runs then
        BattlePeace.Watch(battle)
        watchTale(battle)
      else
        hasMet = false
      end
      local wall = runs and battle.WallIsLine and battle.wall
      if wall then
        watchWall(battle, wall)
        watchLevel(battle)
        watchLand(battle)
        watchRunners(battle)
        watchHeroes(battle)
      else
        before = 0
      end
      if runs then
        watchChance(battle.boss)
        watchBurst(battle.protagonist)
        if ModeRules.Current.IsDuel then
          watchTurn(battle)
        elseif ModeRules.Current.GroundMoves then
          watchFlight(battle)
        end
      end
      watchCover(runs and battle)
      -- While a boss is announced, nothing else matters.
      rise.Active = rise.Active and runs and not warning.Active or false
      sign.Active = sign.Active and runs and not warning.Active and Clock.Now - toldAt < Told or false
      coroutine.yield(.25)
    end
  end)
end
