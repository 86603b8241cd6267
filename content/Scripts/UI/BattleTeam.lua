-- While nine heroes fight alone: which side has more life left, what each of the own ones does, and in a word what becomes of the player's plan.

-- "fallen" is the number of the hero who fell first; false when nobody has seen it, as after a leap to the end.
BattleTeam = {}

local Places = 9
local Strip, Balance = "Team/Heroes", "Top/Balance"

-- A healer is worth what he heals.
local function done(unit)
  return math.max(unit.record.causeDamageTotal, unit.record.causeRecoverTotal)
end

-- Units of the interface from one to the next, and more between two rows.
local Beside, BetweenRows = 90, 12

-- Both sides' heroes, and on which of nine places each of them began.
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

-- The battle's rule, where it makes him stronger than others.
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

-- Whoever left without falling has become somebody else.
local function isStillHimself(unit)
  return not unit.IsDead or unit.HP <= 0
end

-- A side as it is by now: those who began, and whomever enemies have called since. Dolls and copies don't count, nor does whom
-- a hero calls.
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

-- What is left of a side, as a share of what it began with.
local function left(units)
  local now, whole = 0, 0
  for _, unit in ipairs(units) do
    now, whole = now + (unit.IsDead and 0 or unit.HP), whole + unit.MaxHP
  end
  return whole > 0 and now / whole or 0
end

-- For each star of a victory: whether it would be won now, and what it still allows. Nil where there are none.
local goals = {
  hard = function(fallen) return { { true }, { fallen < 2 }, { fallen < 1 } } end,
  peakHard = function(fallen, seconds)
    local time, lives = GameData.peakHardCostTime - seconds, GameData.peakHardDeadNum - fallen
    return {
      { true, Texts.Get("victory") }, { time > 0, Texts.Get("seconds", math.max(0, math.ceil(time))) }, { lives >= 0, Texts.Get("mayFall", math.max(0, lives)) },
    }
  end,
}

local function showGoals(screen, battle, fallen)
  local find = goals[Battles.Current().mode]
  local stars = find and not battle.ended and find(fallen, BattleConst.HeroBattleTime - battle.battleRestTime)
  screen:Find("Goals").Active = stars ~= nil and stars ~= false
  -- What has to be read doesn't lie on a stage's flags.
  screen:Find("Goals/Plate").Active = stars and stars[1][2] ~= nil or false
  for i, star in ipairs(stars or {}) do
    screen:Find("Goals/Star" .. i, "Picture"):SetGray(not star[1], true)
    screen:SetText("Goals/Star" .. i .. "/Limit", star[2] or "")
  end
end

-- A line stays so long before the next may come; a shorter time before somebody's fall. Whoever is below the first share needs help, and at the
-- second he has had it. Who is struck in front is told from this second on. The tide has turned when a side that had so much less of what is left
-- has so much more.
local Told, Fallen, Hurt, Helped, Early, Turned = 4.5, 1.5, .3, .5, 8, .04

-- A line has the faces of those whom it names at its sides, in the cloth that they wear there, so that the eye finds them in the field.
local LineAlone, LineBesideFaces = 810, 670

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

-- Who has healed most since the last look.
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

-- His third skill is his great one.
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

-- Each kind of news comes once, and each great skill, but for who saves whom.
local function newTale()
  BattleTeam.fallen = nil
  return { hurt = {}, healed = {}, known = {}, down = {}, fellAt = {}, toldAt = 0, healers = 0 }
end

-- By one deed, where only that is told.
function BattleTeam.BestFirst(units, deed)
  local function worth(unit)
    return deed and unit.record[deed] or done(unit)
  end
  table.sort(units, function(one, other) return worth(one) > worth(other) end)
  return units
end

-- Up to three by their names, the best first; of more, the best and how many.
local Marks = 3

local function nameThem(units, deed)
  local names = {}
  for i, unit in ipairs(BattleTeam.BestFirst(units, deed)) do
    names[i] = unit.unitName
  end
  return #names > Marks and Texts.Get("and", names[1], #names - 1, #names) or Texts.List(names)
end

-- Who of the other team stands, the best first, and their names.
function BattleTeam.FoesLeft(battle)
  local _, foes = teams(battle)
  local left = BattleTeam.BestFirst(those(gather(foes, battle), isStanding))
  return left, #left > 0 and nameThem(left) or nil
end

-- Who struck him down, if an enemy did.
local function fellerOf(unit)
  local fellers = unit.record.beKilledList
  local last = fellers.Count > 0 and fellers[fellers.Count - 1]
  return last and last.isMyCamp ~= unit.isMyCamp and last or nil
end

-- Who of a side has fallen since the last look, the latest of them, and who has risen again.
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

-- Where both sides have the same hero, his name alone wouldn't tell whose he is.
local function tellOf(one, other, key, ofTwins)
  return Texts.Get(one.armyID == other.armyID and ofTwins or key, one.unitName, other.unitName)
end

-- What happened to the own ones comes first. Answers the line, whom it names, and who of them has fallen or risen.
local function findFall(tale, own, foes, champion)
  local lost, risen = findFallen(tale, own)
  local felled, back = findFallen(tale, foes)
  -- In whose place another stands, he has only changed.
  local before = tale.foes
  tale.foes = #those(foes, isStanding)
  felled = tale.foes < before and felled or nil
  local fallen = lost or felled
  back = risen or back
  -- What a boss leaves behind, if one has to know how to answer it.
  local rest = BattleManager.Instance.boss
  local way = rest and not tale.known[rest.armyID] and Parts.WhoIs(rest.armyID)
  local feller = fallen and fellerOf(fallen)
  if champion and champion.IsDead and not tale.known.teamCrown then
    tale.known.teamCrown = true
    return Texts.Get("teamCrown"), nil, champion, champion
  elseif way then
    tale.known[rest.armyID] = true
    return way, rest
  elseif feller then
    return tellOf(feller, fallen, feller.isMyCamp and "oursFells" or "theirsFells", feller.isMyCamp and "twinFells" or "twinFalls"), feller, fallen, fallen
  elseif fallen then
    return Texts.Get(fallen.isMyCamp and "oursFalls" or "theirsFalls", fallen.unitName), nil, fallen, fallen
  elseif back then
    local raiser = back.raisedBy and back.raisedBy.isHero and back.raisedBy ~= back and back.raisedBy
    return Texts.Get(back.isMyCamp and "oursRises" or "theirsRises", back.unitName), raiser or back, raiser and back or nil, back
  end
end

-- Whether the last line isn't true any more: who fell stands again, or who rose has fallen.
local function isOutdated(about)
  return about ~= nil and about.unit ~= nil and about.unit.IsDead ~= about.isDown
end

-- The best of all thanks the battle's rule for what he does.
local function thankRule(once, places, best)
  local gain = best and BattleManager.Instance.BattleTime > Early and ruleOf(best, places[best])
  if gain then
    once("teamThanks", best, gain.name, best.unitName)
  end
end

-- The front row holds, or isn't made for it.
local function judgeFront(once, unit)
  local role = GetTableData("HeroConfig", unit.armyID, "role")
  if role == "guard" and unit.HPPct < .8 then
    once("teamHolds", unit, unit.unitName)
  elseif role ~= "guard" and role ~= "blade" and unit.HPPct < Hurt then
    once("teamShaken", unit, unit.unitName)
  end
end

-- Who was badly hurt and is well again has somebody to thank for it.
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

-- Answers the line, and whom it names. The first news count; all of them look, since each compares with what it saw last.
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

-- Answers who has done most.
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

-- Since when somebody lies there; who rises again may fall anew.
local function noteFallen(tale, ...)
  for _, side in ipairs { ... } do
    for _, unit in ipairs(side) do
      tale.fellAt[unit] = unit.IsDead and (tale.fellAt[unit] or BattlePeace.Time()) or nil
    end
  end
end

-- Gives the own ones, in the order of the strip.
local function refresh(screen, battle, tale)
  local own, foes, places = teams(battle)
  local best = showAll(screen, own, places)
  -- A boss has a bar of his own.
  screen:Find(Balance).Active = #foes > 0
  if not tale.sides then
    tale.sides, tale.foes = { { table.unpack(own) }, foes }, #foes
  end
  local ours, theirs = gather(tale.sides[1], battle), gather(tale.sides[2], battle)
  local mine, others = left(ours), left(theirs)
  local share = mine + others > 0 and mine / (mine + others) or .5
  screen:Find(Balance .. "/Own", "Slider").Value = share
  screen:SetText(Balance .. "/OwnCount", #those(ours, isStanding))
  screen:SetText(Balance .. "/FoesCount", #those(theirs, isStanding))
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

-- Sparks show where he fights.
local function tell(screen, unit)
  say(screen, Parts.WhoIs(unit.armyID) or unit.unitName, unit)
  if not unit.IsDead then
    screen:Burst("Hero", UIRoot.FromWorld(unit.modelPoints:Seen(SocketName.Mid)))
  end
end

-- For so many seconds some of those whom the rule makes stronger wear its sign.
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

-- Who fights for the player besides his nine: some floors of the tower send one.
local function guestOf(battle)
  local guest
  for _, unit in pairs(battle.unitList) do
    local isHero = unit.isMyCamp and not unit.isPhantom and GetTableData("HeroConfig", unit.armyID) ~= nil
    guest = isHero and not Player.PlaceIn("nine", unit.armyID) and unit.modelPoints and unit or guest
  end
  return guest
end

-- What a floor of the tower does by itself, when the rule has been read.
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

-- As the fight begins, its sign on some whom its rule makes stronger.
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

-- Among the player's lessons: that they fight by themselves.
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

-- How much of something that their whole side did, or suffered, these have done, in percent.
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

-- Of these the greatest is told; of healers what they healed, measured by the wounds that there were: they may be the only ones.
local deeds = { { what = "causeDamageTotal", text = "planDealt" }, { what = "getDamageTotal", text = "planTook" } }
local healing = { { what = "causeRecoverTotal", of = "getDamageTotal", text = "planHealed" } }

-- How many heroes' whole lives these have healed.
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

-- Who of the own ones doesn't stand any more as the battle ends, by their names; nil when all do.
function BattleTeam.Lost()
  local own = teams(BattleManager.Instance)
  local lost = those(own, function(unit) return unit.IsDead end)
  return #lost > 0 and nameThem(lost) or nil
end

-- From this share of the blows on, the front row has done what it stands there for.
local Held = 35

-- After a fight of nine, as a picture and a line: what came of the player's choice. The battle's rule comes first, then the elements, then who stood in
-- front, or who was struck in their stead.
function BattleTeam.Verdict(win)
  local task = BattleTeam.task
  if not task then
    return nil
  elseif not win and BattleTeam.fallen and not Plans.Change(Player.nine, task) then
    -- The plan was as good as it can be.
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
  local beating = those(own, function(unit) return Plans.EdgeOf(unit.armyID, task.foes) > .5 end)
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

-- Units of the interface from one stop to the next; a tower is climbed at the right edge.
local Stops, Far, FromEdge = 4, 92, 70

-- The way of many battles on which this one lies, until it begins: along the top, or up a tower.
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
  -- What is at stake; in a recording there is nothing to win.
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

-- Seconds from one look to the next.
local Look = .25

function BattleTeam.Wire(screen)
  -- After a victory the next step has another.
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
        -- From now on one looks at the fight.
        screen:Find("Journey").Active = false
        own, places = refresh(screen, battle, tale)
        if not tale.isBegun then
          tale.isBegun, tale.toldAt = true, BattlePeace.Time()
          begin(screen, battle, tale, own, places)
        end
      elseif strip.Active and battle and battle.heros then
        -- They wait there already.
        own, _, places = teams(battle)
        showAll(screen, own, places)
      end
      coroutine.yield(Look)
    end
    own, places = nil, nil
  end)
end
