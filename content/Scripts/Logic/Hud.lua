-- What the battle's HUD and its result screens ask for: numbers, names, thresholds, chests.

local units = { { 1e12, "T" }, { 1e9, "B" }, { 1e6, "M" }, { 1e4, "K", 1e3 } }

-- 12345 is 12.3K, and what would be rounded to 1000M is 1.0B.
function TransLateNumberToGString(number)
  -- There is nothing beyond the last mark.
  if number >= 1e300 then
    return "-"
  end
  for _, unit in ipairs(units) do
    if math.abs(number) >= unit[1] * .99995 then
      return Texts.Number("%.1f", number / (unit[3] or unit[1])) .. unit[2]
    end
  end
  return ("%d"):format(number < 0 and math.ceil(number) or math.floor(number))
end

function GetSkyPVEStageName(stage)
  return Texts.Joined(Battles.Name(Battles.Now()), stage.smallStageID)
end

-- Rising marks.
function getDamageLadderRankInfo(list, record)
  for _, mark in ipairs(Battles.Current().marks) do
    if mark > record then
      list:Add(mark)
    end
  end
end

-- Every quarter of what the hunt asks pays, up to four times as much: more animals don't come. All of them give tens.
function HuntMarks()
  local marks = {}
  for quarter = 1, 16 do
    marks[quarter] = math.ceil(GetTableData("GuildHuntConfig", GameData.huntID, "score") * quarter / 40) * 10
  end
  return marks
end

-- The screen names the prize from the start.
function getHuntRankInfo(list)
  for _, mark in ipairs { table.unpack(HuntMarks(), 4) } do
    list:Add(mark)
  end
end

-- Stars of a chapter: its three chests open at 10, 20 and 30. A result counts up from those that there were before the battle.
function GetStageStarDatasBy3Id(difficulty, big, small)
  local function isClaimed(chest)
    return Player.chests[difficulty .. "-" .. big .. "-" .. chest] == true
  end
  return Battles.StarsOf(Player.starsBefore, difficulty, big), Player.starsBefore[difficulty .. "-" .. small] or 0, isClaimed(1), isClaimed(2), isClaimed(3), 10, 20, 30
end

function InBattleStageGetReward(difficulty, big, chest)
  Network.Send(ProtoMsgDefine.C2S_STAGE_EXPLORE_REWARD, { difficulty = difficulty, big = big, chest = chest })
end

-- On to the next step of the same kind: first who waits there.
function BattleGoOnClicked()
  Screen.Open("BattleCard", { battle = Battles.Now() })
end

-- The book of monsters.
function OpenManual()
end

-- Fairies have no lessons of their own.
function HandleNextOpenActive(step)
end

-- The chat in battles: others write to who has seen something of the world.
local Chat, ChatStage = 88, 11

function CheckIsHideFun(id)
  return id == Chat and not Player.HasReached(ChatStage)
end

-- What has no place of its own on a screen rises over all of them, one line after the other. Who asks again while it is there has read it.
local Risen = 2.2
local lines = {}

LabelPopUpManager = {}

function LabelPopUpManager.RegisterText(text)
  if lines[#lines] == text then
    return
  end
  lines[#lines + 1] = text
  if #lines > 1 then
    return
  end
  StartRoutine(function()
    local line = UIRoot.Current.Transform:Find("Line/Text").SceneObject
    while lines[1] do
      Util.GetComponent(line, "", "Label").Text = lines[1]
      Screen.Replay(line)
      coroutine.yield(Risen)
      table.remove(lines, 1)
    end
    line.Active = false
  end)
end
