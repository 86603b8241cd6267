-- Calls things out over a fight: a line at the wall with its badge and a sound, and marks over the units that it is about. BattlePeace says whether there is
-- room for a line.

require "UI/BattlePeace"

BattleCalls = {}
BattleCalls.__index = BattleCalls

local Told, Now = BattlePeace.Told, BattlePeace.Now

-- The most units that are marked at once; and the seconds for which a boss's trick is shown.
local Marks, TrickTold = 3, 6

-- In units of the interface: the least distance between marks, from a mark to the head with its life bar, and from a mark to the texts at the top.
local Apart, OverHead, BelowNews = 96, 76, 24

BattleCalls.Marks = Marks

-- The calls of a battle's screen.
function BattleCalls.New(screen)
  local sign, trick, rise = screen:Find("Drawer/Alarm"), screen:Find("Moments/Trick"), screen:Find("Moments/Level")
  return setmetatable({ screen = screen, sign = sign, trick = trick, rise = rise, toldAt = 0, marked = {} }, BattleCalls)
end

function BattleCalls:Say(line, sound, colour, badge, stake)
  self.screen:Find("Drawer/Alarm", "Picture").SpriteName = "tag." .. colour
  self.screen:Find("Drawer/Alarm/Sign", "Picture").SpriteName = "badge." .. badge
  self:Correct(line)
  -- What can't wait takes the place of everything else there.
  self.trick.Active, self.rise.Active = false, false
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

-- Calls out a line if there is room for it. Needless or known lines aren't written, as their marks say enough. Returns whether there was room.
function BattleCalls:Ask(stake, isNeedless, text, sound, colour, badge, ...)
  local hasRoom = BattlePeace.HasRoom(stake)
  if hasRoom and not isNeedless and not BattlePeace.Knows(text) then
    BattlePeace.Remember(text)
    self:Say(Texts.Get(text, ...), sound, colour, badge, stake)
  end
  return hasRoom
end

-- Updates the line that is shown.
function BattleCalls:Correct(line)
  self.screen:SetText("Drawer/Alarm/Text", line)
end

function BattleCalls:Line()
  return self.sign.Active and self.screen:Find("Drawer/Alarm/Text", "Label").Text or nil
end

function BattleCalls:Silence()
  self.sign.Active = false
end

-- Whether a line is shown that nobody can have read yet.
function BattleCalls:IsUnread()
  return (self.sign.Active or self.trick.Active) and self:Age() < BattlePeace.Read
end

-- Hides a line that has been shown long enough.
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

-- Shows how this land's bosses are fought, until there is newer news. The land's chip says it from then on, too.
function BattleCalls:TellTrick()
  local line = Rules.OfBoss("boss")
  if line and not BattlePeace.Knows(line) then
    BattlePeace.Remember(line)
    BattlePeace.Speak(Now)
    SoundManager.Effect("wall_alarm")
    self:Silence()
    self.rise.Active = false
    self.toldAt = BattlePeace.Time()
    self.screen:SetText("Moments/Trick/Band/Text", line)
    self.screen:SetText("Land/Line/Text", line)
    self.trick.Active = true
  end
end

-- Whether the land waits for a tap, which matters more than shooting this unit. Only the boss himself matters as much.
function BattleCalls.IsLandFirst(unit)
  local battle = BattleManager.Instance
  return battle ~= nil and unit ~= battle.boss and battle.Land ~= nil and battle.Land.IsRipe
end

local function highest()
  return Hud.Free.Called - BelowNews
end

-- Puts a mark over a unit's visible head, below the strip at the top. Returns false where a mark isn't needed: over a leader who isn't the first in the list,
-- as the line names him, and where it would overlap another one.
local function place(marks, number, unit, isFirst)
  if unit.modelPoints.Actor.Leads and not isFirst then
    return false
  end
  local mark = marks[number].Transform
  UIFollow.Place(mark, unit.modelPoints.OverHat, Vector3(0, OverHead, 0))
  local at = mark.LocalPosition
  mark.LocalPosition = Vector3(at.X, unit.modelPoints.Actor.Leads and at.Y or math.min(at.Y, highest()), 0)
  for i = 1, number - 1 do
    local apart = marks[i].Transform.LocalPosition - mark.LocalPosition
    if marks[i].Active and math.abs(apart.X) + math.abs(apart.Y) < Apart then
      return false
    end
  end
  return true
end

-- Tells the stage which enemies bear a mark: nothing may hide them, as the player has to stop them.
function BattleCalls:Seek(bearers)
  for _, model in ipairs(self.marked) do
    model.Actor.IsSought = false
  end
  for _, model in ipairs(bearers) do
    model.Actor.IsSought = true
  end
  self.marked = bearers
end

-- Whether a unit may bear a mark now: it's alive, and the land neither hides it nor turns shots at it against the player.
function BattleCalls.CanBeMarked(unit)
  local land = BattleManager.Instance.Land
  return not unit.IsDead and not (land and land:IsNoTarget(unit))
end

local function isAnyLeft(list)
  for _, unit in ipairs(list) do
    if BattleCalls.CanBeMarked(unit) then
      return true
    end
  end
end

-- Marks units of a list, beside a boss only one unless "most" says more. When a marked unit falls, the next one of the list gets the mark; with the last one
-- the line goes. With isOfMarks, the line is about the marks, and goes when none of them is visible.
function BattleCalls:Mark(list, most, isOfMarks)
  most = most or BattleManager.Instance.boss and 1 or Marks
  if self:Age() > 0 then
    -- Marks without a line: only danger is told in that time.
    self:Silence()
    self.toldAt = BattlePeace.Time()
    BattlePeace.Speak(BattlePeace.News)
  end
  local marks, areOurs, from, word = {}, list[1] and list[1].isMyCamp, BattlePeace.Time(), self.toldAt
  -- Enemies, who shall be shot, have a warning badge; the player's own heroes have the icon of the card that saves them.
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
          bearer, next = BattleCalls.CanBeMarked(list[next]) and place(marks, i, list[next], next == 1) and list[next].modelPoints, next + 1
        end
        bearers[#bearers + 1] = not areOurs and bearer or nil
        -- When a newer line is shown, a leader loses the mark.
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
