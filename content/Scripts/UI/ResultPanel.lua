-- The end of a battle: how it went and why; then, one after the other, what it gave, or what would help. The player decides when it goes on.

require "Logic/Growth"
require "Logic/Parts"

local Panel = Screen.Define("ResultPanel")

local Rows, FirstRow = 5, .9

function Panel:Wire()
  local function way(path, go)
    self:OnClick("Leaves/Gains/Ways/" .. path, function()
      self:Close()
      go(self)
    end)
  end
  way("Next", self.Next)
  way("Again", self.Again)
  way("Town", function() self.hud:BackToMainScene(2) end)
  way("Watch", function() self.hud:ReStart() end)
  self:OnClick("Leaves/Gains/Ways/Report", function() self.hud.resultRoot:OnBattleReportBtnClick() end)
  for i = 1, Rows do
    self:OnClick("Leaves/Gains/List/Rows/Row" .. i .. "/Go", function() self.rows[i].go() end)
  end
end

function Panel:Show(result)
  self.hud, self.battle, self.win = result.hud, GameData.BattleMode + 1, result.win
  self.last = Network.last and Network.last.battle == BattleManager.Instance and Network.last or nil
  local win = result.win
  self:Find("Leaves/Story/Rays").Active, self:Find("Leaves/Story/Win").Active, self:Find("Leaves/Story/Lose").Active = win, win, not win
  self:ShowWhy()
  self:ShowStars()
  self.rows = win and self:Gains() or self:Advice()
  self:SetText("Leaves/Gains/Title", Texts.Get(not win and "whatHelps" or self.last and "youGot" or "recording"))
  self:SetText("Leaves/Gains/Ways/Next/Label", Texts.Get(win and "next" or "tryAgain"))
  self:Find("Leaves/Gains/Ways/Again").Active = win
  Parts.FlyIn(self, "Leaves/Gains", self.rows, FirstRow)
end

local function unitName(unit)
  return unit and unit.unitName or ""
end

-- Who decided it, in one sentence; below, what would make it better.
function Panel:ShowWhy()
  local battle = BattleManager.Instance
  local boss, best = battle.boss, battle:GetDamageMaker(self.win)
  local text, tip, face = "", "", best and best.icon or "portrait:commander"
  local function damage(unit)
    return unit and Texts.Get("dealt", unitName(unit), TransLateNumberToGString(unit.record.causeDamageTotal)) or ""
  end
  if self.battle == 1 and self.win then
    text = Texts.Get("bossFell", unitName(boss), math.ceil(battle.bossSummonedTime)) .. " " .. damage(best)
    local stars = self.last and self.last.report.stars or 3
    tip = stars < 3 and Texts.Get("starWithin", stars + 1, math.floor(BattleConst.starsFallTime[stars])) or Texts.Get("allStars")
  elseif self.win then
    text = damage(best)
  else
    local breaker = battle:GetWallDestroyer()
    face = breaker and breaker.icon or face
    text = breaker and Texts.Get("wallFell", unitName(breaker)) or battle.battleRestTime <= 0 and Texts.Get("timeOver") or damage(best)
    tip = Texts.Get("raiseTip")
  end
  self:Find("Leaves/Story/Face", "Picture").SpriteName = face
  self:SetText("Leaves/Story/Why", text)
  self:SetText("Leaves/Story/Tip", tip)
end

-- A win shows its stars, one after the other; a defeat how little was missing.
function Panel:ShowStars()
  local boss, report = BattleManager.Instance.boss, self.last and self.last.report or {}
  local stars = self.win and report.stars
  self:Find("Leaves/Story/Stars").Active = stars ~= nil and stars ~= false
  self:Find("Leaves/Story/Left").Active = not self.win and (boss ~= nil or (report.percent or 0) >= 1)
  if stars then
    Parts.Stars(self, "Leaves/Story/Stars", 0)
    StartRoutine(function()
      for i = 1, stars do
        coroutine.yield(.3)
        local star = self:Find("Leaves/Story/Stars/Star" .. i)
        Parts.Stars(self, "Leaves/Story/Stars", i)
        star.Transform.LocalScale = Vector3(1.8, 1.8, 1)
        ScaleTween.Begin(star, .2, Vector3(1, 1, 1))
      end
    end)
  elseif boss then
    self:Find("Leaves/Story/Left", "Slider").Value = boss.HPPct
    self:SetText("Leaves/Story/Left/Text", Texts.Get("bossLeft", unitName(boss), math.ceil(boss.HPPct * 100)))
  elseif report.percent then
    self:Find("Leaves/Story/Left", "Slider").Value = report.percent / 100
    self:SetText("Leaves/Story/Left/Text", Texts.Get("wayToBoss", math.floor(report.percent)))
  end
end

function Panel:Gains()
  local last = self.last or { report = {} }
  return Parts.Gains(last.report.gains and last.report.gains.items or last.answer and last.answer.items or {})
end

-- After a defeat: the steps that help most, each with what it changes.
function Panel:Advice()
  local rows = {}
  for i, one in ipairs(Growth.Advice(4)) do
    local kind = Growth.kinds[one.way]
    local fact = kind.Facts(one)[1]
    rows[i] = {
      icon = one.icon, rarity = one.rarity, name = ("%s  %s > %d"):format(one.name, Texts.Get("lv", one.thing.level), one.thing.level + 1),
      text = ("%s %s > %s"):format(fact.name, TransLateNumberToGString(fact.now), TransLateNumberToGString(fact.next)),
      button = Texts.Get("raise"), go = function() Growth.Raise(one.way, one.id) end,
    }
  end
  return rows
end

-- Something was raised from here: the next advice takes its place.
function Panel:Grown()
  if not self.win then
    self.rows = self:Advice()
    for i = 1, Rows do
      self:Find("Leaves/Gains/List/Rows/Row" .. i).Active = self.rows[i] ~= nil
      if self.rows[i] then
        Parts.Gain(self, "Leaves/Gains/List/Rows/Row" .. i, self.rows[i])
      end
    end
  end
end

-- The campaign goes on where it stands; other battles show first who comes next.
function Panel:Next()
  if not self.win then
    self:Again()
  elseif self.battle == 1 then
    self.hud:ResultPanelClicked()
  else
    self.hud:BackToMainScene(2)
    Game.nextCard = self.battle
  end
end

-- A new fight, not a recording of the old one.
function Panel:Again()
  if self.battle == 1 then
    local stage = GameData.normalBattleInfo
    LoadingManager.Instance:StartNormalBattle(NewStage { difficulty = stage.difficulty, big = stage.bigStageID, small = stage.smallStageID }, nil)
  else
    Battles[self.battle].start()
  end
end

-- Escape leads home.
function Panel:Back()
  self:Close()
  self.hud:BackToMainScene(2)
end
