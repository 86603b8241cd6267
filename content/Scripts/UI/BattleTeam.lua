-- The screen of a fight of nine heroes, who fight by themselves: which side has more life left, what each hero has done, and lines about the player's plan.

-- BattleTeam.fallen is the id of the hero who fell first; false if that isn't known, as after a skip to the end.
BattleTeam = {}

local Places = 9
local Strip, BalanceBar = "Team/Heroes", "Top/Balance"

-- What a unit has done: its damage or its healing, whichever is more.
local function done(unit)
  return math.max(unit.record.causeDamageTotal, unit.record.causeRecoverTotal)
end

-- The distance between two heroes in the strip, and the additional distance between two rows.
local Beside, BetweenRows = 90, 12

-- Returns the heroes of both sides, and by unit the place where it began.
local function teams(battle)
  local own, foes, places = {}, {}, {}
  for i, unit in pairs(battle.heros) do
    if unit then
      local side = unit.isMyCamp and own or foes
      side[#side + 1], places[unit] = unit, i % Places + 1
    end
  end
  return own, foes, places
end

-- The battle's rule, if it makes the unit stronger in this place.
local function ruleOf(unit, place)
  local rule = Rules.Now()
  return Rules.GainOf(rule, unit.armyID, Plans.RowOf(place)) > 0 and GetTableData("RuleConfig", rule) or nil
end

local function show(screen, place, unit, isBest)
  local who, rule = Strip .. "/Hero" .. place, ruleOf(unit, place)
  screen:Find(who).Transform.LocalPosition = Vector3((place - 1) * Beside + (Plans.RowOf(place) - 1) * BetweenRows, 0, 0)
  screen:Find(who .. "/Rule").Active = rule ~= nil
  screen:Find(who .. "/Rule", "Picture").SpriteName = rule and rule.icon or ""
  screen:Find(who).Active = true
  screen:Find(who .. "/Border", "Picture").SpriteName = "Hero" .. math.min(9, unit.ud.rankLevel)
  screen:Find(who .. "/Icon", "Picture").SpriteName = unit.icon
  screen:Find(who .. "/Icon", "Picture"):SetGray(unit.IsDead, true)
  screen:Find(who .. "/Life", "Slider").Value = unit.IsDead and 0 or unit.HPPct
  screen:Find(who .. "/Crown").Active = isBest
  local heals = unit.record.causeRecoverTotal > unit.record.causeDamageTotal
  screen:SetText(who .. "/Done", (heals and "[8fe08a]+" or isBest and "[ffd98a]" or "") .. TransLateNumberToGString(done(unit)))
end

local function those(units, isOne)
  local list = {}
  for _, unit in ipairs(units) do
    list[#list + 1] = isOne(unit) and unit or nil
  end
  return list
end

-- Whether a unit still belongs to its side: one that left without falling has become another one.
local function isStillHimself(unit)
  return not unit.IsDead or unit.HP <= 0
end

-- The units of a side: those who began, and those that enemies have called since. Phantoms, units without attack and what a hero calls don't count.
local function gather(side, battle)
  local isIn, isMine, areHeroes = {}, side[1] and side[1].isMyCamp, side[1] and side[1].isHero
  for _, unit in ipairs(side) do
    isIn[unit] = true
  end
  for _, unit in pairs(battle.unitList) do
    if unit.isMyCamp == isMine and not isIn[unit] and not unit.isPhantom and unit.ATK > 0 and (unit.isHero or not areHeroes) then
      side[#side + 1] = unit
    end
  end
  return those(side, isStillHimself)
end

local function isStanding(unit)
  return not unit.IsDead
end

local function isHealer(unit)
  return GetTableData("HeroConfig", unit.armyID, "role") == "healer"
end

-- The hit points that a side has left, as a share of the whole.
local function left(units)
  local now, whole = 0, 0
  for _, unit in ipairs(units) do
    now, whole = now + (unit.IsDead and 0 or unit.HP), whole + unit.MaxHP
  end
  return whole > 0 and now / whole or 0
end

-- By mode, for each star of a victory: whether it would be won now, and what it still allows. Modes without stars have no entry.
local goals = {
  hard = function(fallen) return { { true }, { fallen < 2 }, { fallen < 1 } } end,
  peakHard = function(fallen, seconds)
    local time, lives = GameData.peakHardCostTime - seconds, GameData.peakHardDeadNum - fallen
    return {
      { true, Texts.Get("victory") }, { time > 0, Texts.Get("seconds", math.max(0, math.ceil(time))) }, { lives >= 0, Texts.Get("mayFall", math.max(0, lives)) },
    }
  end,
}

-- How far the news reach down below the upper strip, and the same with the goals' plate: the field's fighters stay below it.
local NewsHeight, PlatedHeight = 74, 112

local function showGoals(screen, battle, fallen)
  local find = goals[Battles.Current().mode]
  local stars = find and not battle.ended and find(fallen, BattleConst.HeroBattleTime - battle.battleRestTime)
  screen:Find("Goals").Active = stars ~= nil and stars ~= false
  -- A plate behind the text, so that it can be read in front of a stage's flags.
  local hasPlate = stars and stars[1][2] ~= nil or false
  screen:Find("Goals/Plate").Active = hasPlate
  screen:Find("News", "Widget").Height = hasPlate and PlatedHeight or NewsHeight
  for i, star in ipairs(stars or {}) do
    screen:Find("Goals/Star" .. i, "Picture"):SetGray(not star[1], true)
    screen:SetText("Goals/Star" .. i .. "/Limit", star[2] or "")
  end
end

-- Told: seconds for which a line stays before the next may come. Fallen: the same before a fall is told. Hurt: the share of life below which a hero needs help.
-- Helped: the share at which he has had it. Early: seconds before the front row is judged. Turned: how far a side must be from half of all life for the tide to
-- turn.
local Told, Fallen, Hurt, Helped, Early, Turned = 4.5, 1.5, .3, .5, 8, .04

-- The width of a line, alone and between the faces of the heroes whom it names. Their colours are those of the field, so that the player finds them there.
local LineAlone, LineBesideFaces = 810, 640

local function showFace(screen, place, unit)
  local face = "Team/Told/" .. place
  screen:Find(face).Active = unit ~= nil
  if unit then
    screen:Find(face, "Picture").SpriteName = unit.isMyCamp and "side.blue" or "side.red"
    screen:Find(face .. "/Icon", "Picture").SpriteName = unit.Face
  end
end

local function say(screen, line, who, whom)
  showFace(screen, "Who", who)
  showFace(screen, "Whom", whom)
  screen:Find("Team/Told/Text", "Label").Width = (who or whom) and LineBesideFaces or LineAlone
  screen:SetText("Team/Told/Text", line)
  Screen.Replay(screen:Find("Team/Told"))
end

-- The hero who has healed most since the last update.
local function healerOf(own, healed)
  local best, most
  for _, unit in ipairs(own) do
    local now = unit.record.causeRecoverTotal - (healed[unit] or 0)
    if not unit.IsDead and now > (most or 0) then
      best, most = unit, now
    end
  end
  return best
end

-- The name of the third skill, a hero's greatest, while he casts it.
local function greatSkillOf(unit)
  local cast, hero = unit.conjureSkillEffect, GetTableData("HeroConfig", unit.armyID)
  return cast and (cast.id == hero.skills[3].id or hero.awakened[3] and cast.id == hero.awakened[3].id) and cast.name
end

local function watchFirst(own)
  local fallen = {}
  for _, unit in ipairs(own) do
    fallen[#fallen + 1] = unit.IsDead and unit.armyID or nil
  end
  if BattleTeam.fallen == nil and fallen[1] then
    BattleTeam.fallen = #fallen == 1 and fallen[1]
  end
end

-- What was told in this battle. Each kind of news and each great skill comes once, but every rescue is told.
local function newTale()
  BattleTeam.fallen = nil
  return { hurt = {}, healed = {}, known = {}, down = {}, fellAt = {}, toldAt = 0, healers = 0 }
end

-- Sorts units by what they have done, or by a single value of their records.
function BattleTeam.BestFirst(units, deed)
  local function worth(unit)
    return deed and unit.record[deed] or done(unit)
  end
  table.sort(units, function(one, other) return worth(one) > worth(other) end)
  return units
end

-- How many units are named, the best first. Of more, the text names the best and the number of the others.
local Marks = 3

local function nameThem(units, deed)
  local names = {}
  for i, unit in ipairs(BattleTeam.BestFirst(units, deed)) do
    -- With no-break spaces, no line ends inside a name.
    names[i] = unit.unitName:gsub(" ", " ")
  end
  return #names > Marks and Texts.Get("and", names[1], #names - 1, #names) or Texts.List(names)
end

-- Returns the opponents who still stand, the best first, and their names. Units that they have called are named only if nobody else is left: the result has
-- no portraits of them.
function BattleTeam.FoesLeft(battle)
  local _, foes = teams(battle)
  local starters = those(foes, function(unit) return unit.HPPct > 0 end)
  local left = BattleTeam.BestFirst(those(gather(foes, battle), isStanding))
  return left, #left > 0 and nameThem(#starters > 0 and starters or left) or nil
end

-- The enemy who brought a unit down, if it was one.
local function fellerOf(unit)
  local fellers = unit.record.beKilledList
  local last = fellers.Count > 0 and fellers[fellers.Count - 1]
  return last and last.isMyCamp ~= unit.isMyCamp and last or nil
end

-- Returns the unit of a side that has fallen last since the last update, and one that has risen again.
local function findFallen(tale, units)
  local fallen, back
  for _, unit in ipairs(units) do
    if unit.IsDead and not tale.down[unit] then
      fallen = fallen and tale.fellAt[fallen] > tale.fellAt[unit] and fallen or unit
    elseif tale.down[unit] and not unit.IsDead then
      back = unit
    end
    tale.down[unit] = unit.IsDead
  end
  return fallen, back
end

-- A text about two heroes. If both sides have the same hero, the names alone wouldn't tell them apart: then it is "ofTwins".
local function tellOf(one, other, key, ofTwins)
  return Texts.Get(one.armyID == other.armyID and ofTwins or key, one.unitName, other.unitName)
end

-- News about falls, the player's own heroes first. Returns the line, the one or two units that it names, and the unit that has fallen or risen.
local function findFall(tale, own, foes, champion)
  local lost, risen = findFallen(tale, own)
  local felled, back = findFallen(tale, foes)
  -- A unit that another one replaces has only changed.
  local before = tale.foes
  tale.foes = #those(foes, isStanding)
  felled = tale.foes < before and felled or nil
  local fallen = lost or felled
  back = risen or back
  -- How a boss fights, or what it has left behind, is explained once.
  local rest = BattleManager.Instance.boss
  local style = rest and not rest.IsDead and not tale.known[rest.armyID] and Parts.WhoIs(rest.armyID)
  local feller = fallen and fellerOf(fallen)
  if champion and champion.IsDead and not tale.known.teamCrown then
    tale.known.teamCrown = true
    return Texts.Get("teamCrown"), nil, champion, champion
  elseif style then
    tale.known[rest.armyID] = true
    return style, rest, nil, rest
  elseif feller then
    return tellOf(feller, fallen, feller.isMyCamp and "oursFells" or "theirsFells", feller.isMyCamp and "twinFells" or "twinFalls"), feller, fallen, fallen
  elseif fallen then
    return Texts.Get(fallen.isMyCamp and "oursFalls" or "theirsFalls", fallen.unitName), nil, fallen, fallen
  elseif back then
    local raiser = back.raisedBy and back.raisedBy.isHero and back.raisedBy ~= back and back.raisedBy
    return Texts.Get(back.isMyCamp and "oursRises" or "theirsRises", back.unitName), raiser or back, raiser and back or nil, back
  end
end

-- Whether the last line is no longer true: the unit that fell stands again, or the one that rose has fallen.
local function isOutdated(about)
  return about ~= nil and about.unit ~= nil and about.unit.IsDead ~= about.isDown
end

-- Praises the best hero, if he is strong by the battle's rule.
local function thankRule(once, places, best)
  local gain = best and BattleManager.Instance.BattleTime > Early and ruleOf(best, places[best])
  if gain then
    once("teamThanks", best, gain.name, best.unitName)
  end
end

-- Says that a guard holds the front row, or that a hero who doesn't belong there is badly hurt.
local function judgeFront(once, unit)
  local role = GetTableData("HeroConfig", unit.armyID, "role")
  if role == "guard" and unit.HPPct < .8 then
    once("teamHolds", unit, unit.unitName)
  elseif role ~= "guard" and role ~= "blade" and unit.HPPct < Hurt then
    once("teamShaken", unit, unit.unitName)
  end
end

-- Names the healer of a hero who was badly hurt and is well again. Judges the heroes in the front row.
local function watchWounds(tale, news, once, own, places)
  for _, unit in ipairs(own) do
    if tale.hurt[unit] and unit.HPPct > Helped then
      local healer = healerOf(own, tale.healed)
      if not news.line and healer and healer ~= unit then
        news.line, news.who, news.whom = Texts.Get("teamSaves", healer.unitName, unit.unitName), healer, unit
      end
    elseif places[unit] <= 3 and not unit.IsDead and BattleManager.Instance.BattleTime > Early then
      judgeFront(once, unit)
    end
    tale.hurt[unit] = not unit.IsDead and (unit.HPPct < Hurt or tale.hurt[unit] and unit.HPPct <= Helped)
    tale.healed[unit] = unit.record.causeRecoverTotal
  end
end

local function watchTide(tale, once, foes, share)
  local left = #those(those(foes, isStanding), isHealer)
  if left == 0 and tale.healers > 0 then
    once("teamUnhealed")
  end
  tale.healers = left
  local side = share > .5 + Turned and "ours" or share < .5 - Turned and "theirs" or tale.side
  if tale.side and side ~= tale.side then
    once(side == "ours" and "teamTurns" or "teamYields")
  end
  tale.side = side
end

local function praiseSkill(tale, news, own)
  for _, unit in ipairs(own) do
    local skill = not news.line and not unit.IsDead and not tale.known[unit] and greatSkillOf(unit)
    if skill then
      news.line, news.who, tale.known[unit] = Texts.Get("skillCalled", unit.unitName, skill), unit, true
    end
  end
end

-- Returns a line and whom it names. The first news count, but all functions run, since each compares with what it saw last.
local function findNews(tale, own, foes, places, best, share)
  local news = {}
  local function once(key, unit, ...)
    if not news.line and not tale.known[key] then
      news.line, news.who, tale.known[key] = Texts.Get(key, ...), unit, true
    end
  end
  thankRule(once, places, best)
  watchWounds(tale, news, once, own, places)
  watchTide(tale, once, foes, share)
  praiseSkill(tale, news, own)
  return news.line, news.who, news.whom
end

-- Updates the strip. Returns the hero who has done most.
local function showAll(screen, own, places)
  local best
  for _, unit in ipairs(own) do
    best = done(unit) > (best and done(best) or 0) and unit or best
  end
  for _, unit in ipairs(own) do
    show(screen, places[unit], unit, unit == best)
  end
  return best
end

-- Notes since when units are down. One that rises again may fall anew.
local function noteFallen(tale, ...)
  for _, side in ipairs { ... } do
    for _, unit in ipairs(side) do
      tale.fellAt[unit] = unit.IsDead and (tale.fellAt[unit] or BattlePeace.Time()) or nil
    end
  end
end

-- Updates the screen. Returns the player's heroes and their places.
local function refresh(screen, battle, tale)
  local own, foes, places = teams(battle)
  local best = showAll(screen, own, places)
  -- Against a boss, who has a bar of his own, there is no balance.
  screen:Find(BalanceBar).Active = #foes > 0
  if not tale.sides then
    tale.sides, tale.foes = { { table.unpack(own) }, foes }, #foes
  end
  local ours, theirs = gather(tale.sides[1], battle), gather(tale.sides[2], battle)
  local mine, others = left(ours), left(theirs)
  local share = mine + others > 0 and mine / (mine + others) or .5
  screen:Find(BalanceBar .. "/Own", "Slider").Value = share
  screen:SetText(BalanceBar .. "/OwnCount", #those(ours, isStanding))
  screen:SetText(BalanceBar .. "/FoesCount", #those(theirs, isStanding))
  showGoals(screen, battle, #own - #those(own, isStanding))
  watchFirst(own)
  noteFallen(tale, own, theirs)
  local isOld, news, who, whom, changed = isOutdated(tale.about)
  local since = (isOld or battle.ended) and math.huge or BattlePeace.Time() - tale.toldAt
  if since > Fallen then
    news, who, whom, changed = findFall(tale, own, theirs, Battles.Champion(Battles.Now()) and theirs[1])
  end
  if not news and since > Told and not battle.ended then
    news, who, whom = findNews(tale, own, theirs, places, best, #foes > 0 and share or .5)
  end
  if news then
    tale.toldAt, tale.about = BattlePeace.Time(), { unit = changed, isDown = changed and changed.IsDead }
    say(screen, news, who, whom)
  elseif isOld then
    tale.about = nil
    screen:Find("Team/Told").Active = false
  end
  return own, places
end

-- Says who a hero is, with sparks where he fights.
local function tell(screen, unit)
  say(screen, Parts.WhoIs(unit.armyID) or unit.unitName, unit)
  if not unit.IsDead then
    screen:Burst("Hero", UIRoot.FromWorld(unit.modelPoints:Seen(SocketName.Mid)))
  end
end

-- Seconds for which heroes who gain by the rule wear its sign.
local Marked = 6

local function markThem(screen, units, icon)
  local till = BattlePeace.Time() + Marked
  StartRoutine(function()
    while not screen.object.IsDestroyed do
      for i = 1, Marks do
        local mark, unit = screen:Find("Field/Honours/Mark" .. i), units[i]
        local model = unit and not unit.IsDead and unit.modelPoints
        mark.Active = model and model.Actor.IsShown and BattlePeace.Time() < till or false
        if mark.Active then
          Util.GetComponent(mark, "", "Picture").SpriteName = icon
          UIFollow.Place(mark.Transform, unit.modelPoints.OverHat, Vector3(0, 24, 0))
        end
      end
      if BattlePeace.Time() >= till then
        return
      end
      coroutine.yield()
    end
  end)
end

-- A hero who fights for the player but isn't one of his nine: some floors of the tower send one.
local function guestOf(battle)
  local guest
  for _, unit in pairs(battle.unitList) do
    local isHero = unit.isMyCamp and not unit.isPhantom and GetTableData("HeroConfig", unit.armyID) ~= nil
    guest = isHero and not Player.PlaceIn("nine", unit.armyID) and unit.modelPoints and unit or guest
  end
  return guest
end

-- Explains the law of the tower's floor, after the rule.
local function tellLaw(screen, battle, tale)
  local law = Rules.LawNow()
  StartRoutine(function()
    coroutine.yield(Told)
    if law and not screen.object.IsDestroyed and not battle.ended then
      local guest = guestOf(battle)
      say(screen, guest and Texts.Get("guestComes", GetTableData("RuleConfig", law, "name"), guest.unitName) or Rules.Told(law), guest)
      tale.toldAt = BattlePeace.Time()
      if guest then
        screen:Burst("Hero", UIRoot.FromWorld(guest.modelPoints:Seen(SocketName.Mid)))
        markThem(screen, { guest }, GetTableData("RuleConfig", law, "icon"))
      end
    end
  end)
end

-- Marks some of the heroes who gain by the battle's rule, as the fight begins.
local function markRule(screen, own, places)
  local rule = Rules.Now()
  local row = rule and GetTableData("RuleConfig", rule)
  if row and row.gains then
    local gaining = those(own, function(unit) return ruleOf(unit, places[unit]) end)
    if #gaining > 0 then
      markThem(screen, gaining, row.icon)
    end
  end
end

-- The lesson that the nine fight by themselves.
local Lesson = 38

local function begin(screen, battle, tale, own, places)
  StartRoutine(function()
    if not Player.guide[Lesson] then
      TutorialManager.CheckTutorial(Lesson, true)
      say(screen, Texts.Get("hintTeam"))
      coroutine.yield(Told)
      tale.toldAt = BattlePeace.Time()
    end
    if not screen.object.IsDestroyed and not battle.ended then
      markRule(screen, own, places)
      tellLaw(screen, battle, tale)
    end
  end)
end

-- What these units have of a value of their whole side, in percent.
local function shareOf(units, own, what, of)
  local part, whole = 0, 0
  for _, unit in ipairs(units) do
    part = part + unit.record[what]
  end
  for _, unit in ipairs(own) do
    whole = whole + unit.record[of or what]
  end
  return math.min(100, math.floor(100 * part / math.max(1, whole) + .5))
end

-- The values of which the greatest is told. Healing is measured by the damage taken: these healers may be the only ones.
local deeds = { { what = "causeDamageTotal", text = "planDealt" }, { what = "getDamageTotal", text = "planTook" } }
local healing = { { what = "causeRecoverTotal", of = "getDamageTotal", text = "planHealed" } }

-- The healing of these units, counted in whole lives of a hero.
local function livesHealed(units, own)
  local healed, life = 0, 0
  for _, unit in ipairs(units) do
    healed = healed + unit.record.causeRecoverTotal
  end
  for _, unit in ipairs(own) do
    life = life + unit.MaxHP / #own
  end
  return math.floor(healed / math.max(1, life) + .5)
end

-- The names of the player's heroes who have fallen when the battle ends; nil if none has.
function BattleTeam.Lost()
  local own = teams(BattleManager.Instance)
  local lost = those(own, function(unit) return unit.IsDead end)
  return #lost > 0 and nameThem(lost) or nil
end

-- The percentage of all damage taken from which on the front row has done its duty.
local Held = 35

-- Returns an icon and a line about what the player's plan has achieved. The battle's rule comes first, then the elements, then the front row, or the hero who
-- was hit in its stead.
function BattleTeam.Verdict(win)
  local task = BattleTeam.task
  if not task then
    return nil
  elseif not win and BattleTeam.fallen and not Plans.Change(Player.nine, task) then
    -- The line-up couldn't be better: only levels help.
    return "icon:up/red/hex", Texts.Get("raiseFallen", GetTableData("HeroConfig", BattleTeam.fallen, "name"))
  end
  local own, _, places = teams(BattleManager.Instance)
  local rule = task.rule and GetTableData("RuleConfig", task.rule)
  local gaining = those(own, function(unit) return ruleOf(unit, places[unit]) end)
  if #gaining > 0 then
    local text, what, most = nil, nil, -1
    for _, deed in ipairs(#those(gaining, isHealer) == #gaining and healing or deeds) do
      local share = shareOf(gaining, own, deed.what, deed.of)
      if share > most then
        text, what, most = deed.text, deed.what, share
      end
    end
    local lives = text == "planHealed" and livesHealed(gaining, own) or 0
    if lives > 1 then
      text, most = "planRestored", lives
    end
    return rule.icon, Texts.Get(text, rule.name, nameThem(gaining, what), most)
  elseif rule and rule.gains then
    return rule.icon, Texts.Get(win and "planDespite" or "planNoRule", rule.name)
  end
  local beating = those(own, function(unit) return Plans.EdgeOf(unit.armyID, task) > .5 end)
  if #beating > 0 then
    return Spots.ElementOf(beating[1].armyID), Texts.Get("planElement", nameThem(beating, "causeDamageTotal"), shareOf(beating, own, "causeDamageTotal"))
  end
  local front = those(own, function(unit) return Plans.RowOf(places[unit]) == 1 end)
  local share = shareOf(front, own, "getDamageTotal")
  if share >= Held then
    return "icon:shield/blue/round", Texts.Get(win and "planFront" or "planBroken", share)
  end
  table.sort(own, function(one, other) return one.record.getDamageTotal > other.record.getDamageTotal end)
  return "icon:shield/blue/round", Texts.Get("planPassed", own[1].unitName, shareOf({ own[1] }, own, "getDamageTotal"))
end

-- How many stops of the way are shown, their distance, and how far a tower's are from the right edge.
local Stops, Far, FromEdge = 4, 92, 70

-- Shows where this step lies on the way of a mode, until the fight begins: along the top, or up a tower.
function BattleTeam.ShowWay(screen)
  local row = Battles.Current()
  local now, isTower = row.steps and row.team == "nine" and Battles.Step(Battles.Now()), row.mode == "godTower"
  screen:Find("Journey").Active = now ~= nil and now ~= false
  if not now then
    return
  end
  local edge = UIRoot.ScreenSize.X / 2 - FromEdge
  local first = math.max(1, math.min(now - 1, row.steps - Stops + 1))
  for i = 1, Stops do
    local stop, number = "Journey/Stop" .. i, first + i - 1
    local far = (i - (Stops + 1) / 2) * Far
    screen:SetText(stop .. "/Number", number)
    screen:Find(stop, "Picture").SpriteName = number < now and "step.won" or number == now and "step.now" or "step.later"
    screen:Find(stop).Transform.LocalPosition = isTower and Vector3(edge, far - Stops / 2 * Far, 0) or Vector3(far, 0, 0)
    screen:Find(stop).Transform.LocalScale = number == now and Vector3(1.35, 1.35, 1) or Vector3(1, 1, 1)
  end
  -- What can be won; a replay pays nothing.
  local prizes = GameData.battleSended and {} or Battles.Prizes(Battles.Now())
  screen:Find("Journey/Prize").Active = #prizes > 0
  if #prizes > 0 then
    screen:Find("Journey/Prize", "Picture").SpriteName = prizes[1].icon
    screen:SetText("Journey/Prize/Number", TransLateNumberToGString(prizes[1].num))
    screen:Find("Journey/Prize").Transform.LocalPosition = isTower and Vector3(edge, -(Stops + .4) * Far, 0) or Vector3((Stops + .8) / 2 * Far, 0, 0)
  end
  local line, long = screen:Find("Journey/Line", "Picture"), (Stops - 1) * Far
  line.Width, line.Height = isTower and 16 or long, isTower and long or 16
  screen:Find("Journey/Line").Transform.LocalPosition = isTower and Vector3(edge, -Stops / 2 * Far, 0) or Vector3(0, 0, 0)
end

-- Seconds between two updates.
local Look = .25

function BattleTeam.Wire(screen)
  -- Kept for the result: after a victory, the next step has another task.
  BattleTeam.task = Plans.Of(Battles.Now())
  local strip, own, places, tale, _ = screen:Find("Team"), {}, {}, newTale()
  for place = 1, Places do
    LuaComponent.AddClick(screen, screen:Find(Strip .. "/Hero" .. place), function()
      for _, unit in ipairs(own) do
        if places[unit] == place then
          tell(screen, unit)
        end
      end
    end)
  end
  StartRoutine(function()
    while not strip.IsDestroyed do
      local battle = BattleManager.Instance
      if strip.Active and battle and battle.started then
        -- The fight has begun: the way is hidden.
        screen:Find("Journey").Active = false
        own, places = refresh(screen, battle, tale)
        if not tale.isBegun then
          tale.isBegun, tale.toldAt = true, BattlePeace.Time()
          begin(screen, battle, tale, own, places)
        end
      elseif strip.Active and battle and battle.heros then
        -- The heroes wait in their places before the fight begins.
        own, _, places = teams(battle)
        showAll(screen, own, places)
      end
      coroutine.yield(Look)
    end
    own, places = nil, nil
  end)
end
