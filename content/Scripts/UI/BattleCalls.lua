-- What is called out over a fight: one line at the wall with its sign and a sound, and marks over those whom it is about. Whether there is room for
-- a line says BattlePeace.

require "UI/BattlePeace"

BattleCalls = {}
BattleCalls.__index = BattleCalls

local Told, Wish, Now = BattlePeace.Told, BattlePeace.Wish, BattlePeace.Now

-- So many are marked while there is still time; and how long it takes to read how a boss is fought.
local Marks, TrickTold = 3, 6

-- In the screen's units: how far marks are from each other, from a head with its bar, and from what is called out at the top.
local Apart, OverHead, BelowNews = 96, 76, 24

BattleCalls.Marks = Marks

-- Each battle's screen has its own.
function BattleCalls.New(screen)
  return setmetatable({ screen = screen, sign = screen:Find("Drawer/Alarm"), trick = screen:Find("Moments/Trick"), toldAt = 0, marked = {} }, BattleCalls)
end

function BattleCalls:Say(line, sound, colour, badge, stake)
  self.screen:Find("Drawer/Alarm", "Picture").SpriteName = "tag." .. colour
  self.screen:Find("Drawer/Alarm/Sign", "Picture").SpriteName = "badge." .. badge
  self:Correct(line)
  self.trick.Active = false
  Screen.Replay(self.sign)
  self.toldAt = BattlePeace.Time()
  BattlePeace.Speak(stake or Now)
  if sound then
    SoundManager.Effect(sound)
  end
end

function BattleCalls:Tell(text, sound, colour, badge, ...)
  self:Say(Texts.Get(text, ...), sound, colour, badge)
end

-- Answers whether there was room for it. Who knows a line, or does already what it asks for, has enough in its signs.
function BattleCalls:Ask(stake, isNeedless, text, sound, colour, badge, ...)
  local hasRoom = BattlePeace.HasRoom(stake)
  if hasRoom and not isNeedless and not BattlePeace.Knows(text) then
    BattlePeace.Remember(text)
    self:Say(Texts.Get(text, ...), sound, colour, badge, stake)
  end
  return hasRoom
end

-- What stands there has changed a little since it was called out.
function BattleCalls:Correct(line)
  self.screen:SetText("Drawer/Alarm/Text", line)
end

function BattleCalls:Line()
  return self.sign.Active and self.screen:Find("Drawer/Alarm/Text", "Label").Text or nil
end

function BattleCalls:Silence()
  self.sign.Active = false
end

-- What has been read leaves its place to others.
function BattleCalls:Expire()
  if self:Age() >= Told then
    self:Silence()
  end
  self.trick.Active = self.trick.Active and self:Age() < TrickTold
end

-- Seconds since the last line began.
function BattleCalls:Age()
  return BattlePeace.Time() - self.toldAt
end

-- How this land's bosses are fought, where all is called out, until there is newer news. Its sign at the edge says it again.
function BattleCalls:TellTrick()
  local line = Rules.OfBoss("boss")
  if line and not BattlePeace.Knows(line) then
    BattlePeace.Remember(line)
    BattlePeace.Speak(Now)
    SoundManager.Effect("wall_alarm")
    self:Silence()
    self.toldAt = BattlePeace.Time()
    self.screen:SetText("Moments/Trick/Band/Text", line)
    self.screen:SetText("Land/Line/Text", line)
    self.trick.Active = true
  end
end

-- One thing at a time: what shines for a tap matters more than who else is to be shot. A boss's own chance is that thing.
function BattleCalls.IsLandFirst(unit)
  local battle = BattleManager.Instance
  return battle ~= nil and unit ~= battle.boss and battle.Land ~= nil and battle.Land.IsRipe
end

local function highest()
  return Hud.Free.Called - BelowNews
end

-- Over the head that one sees, or below the strip at the top. Who leads is marked only if he is the first whom it is about, and nothing lies on his
-- ears: the word names him. Of marks that would lie on each other one is enough.
local function place(marks, number, unit, isFirst)
  if unit.modelPoints.Actor.Leads and not isFirst then
    return false
  end
  local mark = marks[number].Transform
  UIFollow.Place(mark, unit.modelPoints.OverHat, Vector3(0, OverHead, 0))
  local at = mark.LocalPosition
  mark.LocalPosition = Vector3(at.X, unit.modelPoints.Actor.Leads and at.Y or math.min(at.Y, highest()), 0)
  for i = 1, number - 1 do
    local way = marks[i].Transform.LocalPosition - mark.LocalPosition
    if marks[i].Active and math.abs(way.X) + math.abs(way.Y) < Apart then
      return false
    end
  end
  return true
end

-- Nobody hides whom the player shall stop: whoever bears a mark now.
function BattleCalls:Seek(bearers)
  for _, model in ipairs(self.marked) do
    model.Actor.IsSought = false
  end
  for _, model in ipairs(bearers) do
    model.Actor.IsSought = true
  end
  self.marked = bearers
end

-- Whom his land hides nobody can shoot.
function BattleCalls.IsThere(unit)
  local land = BattleManager.Instance.Land
  return not unit.IsDead and not (land and land:Hides(unit))
end

local function isAnyLeft(list)
  for _, unit in ipairs(list) do
    if BattleCalls.IsThere(unit) then
      return true
    end
  end
end

-- Beside a boss one mark is enough, if nothing else is asked for. Where somebody falls, the next one of the list gets his; with the last one the word
-- goes. A word about the marks themselves goes with the last one that is seen.
function BattleCalls:Mark(list, most, isOfMarks)
  most = most or BattleManager.Instance.boss and 1 or Marks
  if self:Age() > 0 then
    -- Without a word, but nothing else is asked for as long.
    self:Silence()
    self.toldAt = BattlePeace.Time()
    BattlePeace.Speak(Wish)
  end
  local marks, areOurs, from, word = {}, list[1] and list[1].isMyCamp, BattlePeace.Time(), self.toldAt
  -- An enemy shall be shot; a friend waits for the card that saves him.
  local sign = areOurs and GetTableData("CardConfig", Commander.Rescue).icon or "badge.alert"
  for i = 1, Marks do
    marks[i] = self.screen:Find("Field/Runners/Mark" .. i)
    self.screen:Find("Field/Runners/Mark" .. i, "Picture").SpriteName = sign
  end
  StartRoutine(function()
    repeat
      local next, bearers, isAnySeen, isNewest = 1, {}, false, self.toldAt == word
      for i = 1, Marks do
        local bearer = nil
        while i <= most and list[next] and BattlePeace.Time() - from < Told and not bearer do
          bearer, next = BattleCalls.IsThere(list[next]) and place(marks, i, list[next], next == 1) and list[next].modelPoints, next + 1
        end
        bearers[#bearers + 1] = not areOurs and bearer or nil
        -- What is told of who leads since then is a matter of its own.
        local isSeen = bearer and marks[i].Transform.LocalPosition.Y <= highest() and (isNewest or not bearer.Actor.Leads) and not BattleCalls.IsLandFirst(list[1])
        marks[i].Active = isSeen or false
        isAnySeen = isAnySeen or isSeen
      end
      self:Seek(bearers)
      if isNewest and not (isAnyLeft(list) and (isAnySeen or not isOfMarks)) then
        self:Silence()
      end
      coroutine.yield()
    until self.sign.IsDestroyed or BattlePeace.Time() - from > Told + .1
  end)
end
