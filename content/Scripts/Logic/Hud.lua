-- What the battle's HUD and its result screens ask for: numbers, names, thresholds, chests.

local units = { { 1e12, "T" }, { 1e9, "B" }, { 1e6, "M" }, { 1e4, "K", 1e3 } }

-- 12345 is 12.3K, and what would be rounded to 1000M is 1.0B.
function TransLateNumberToGString(number)
  -- After the last mark, the HUD passes double.MaxValue as the next one.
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

-- Adds the marks above the record, in rising order.
function getDamageLadderRankInfo(list, record)
  for _, mark in ipairs(Battles.Current().marks) do
    if mark > record then
      list:Add(mark)
    end
  end
end

-- The scores that pay on the guild's hunt: each quarter of what the hunt asks, up to four times as much, as no more animals come. Animals score tens.
function HuntMarks()
  local marks = {}
  for quarter = 1, 16 do
    marks[quarter] = math.ceil(GetTableData("GuildHuntConfig", GameData.huntID, "score") * quarter / 40) * 10
  end
  return marks
end

-- The marks from the full goal on: the screen names the prize from the start.
function getHuntRankInfo(list)
  for _, mark in ipairs { table.unpack(HuntMarks(), 4) } do
    list:Add(mark)
  end
end

-- Returns the stars of a land before the battle, from which the result counts up, and those of the stage; whether each of the three chests is open; and the
-- stars that open them.
function GetStageStarDatasBy3Id(difficulty, big, small)
  local function isClaimed(chest)
    return Player.chests[difficulty .. "-" .. big .. "-" .. chest] == true
  end
  return Battles.StarsOf(Player.starsBefore, difficulty, big), Player.starsBefore[difficulty .. "-" .. small] or 0, isClaimed(1), isClaimed(2), isClaimed(3), 10, 20, 30
end

function InBattleStageGetReward(difficulty, big, chest)
  Network.Send(ProtoMsgDefine.C2S_STAGE_EXPLORE_REWARD, { difficulty = difficulty, big = big, chest = chest })
end

-- Opens the card of the same mode, with the opponents of the next step.
function BattleGoOnClicked()
  Screen.Open("BattleCard", { battle = Battles.Now() })
end

-- The button for a book of monsters, which doesn't exist here.
function OpenManual()
end

-- Called after the lessons about fairies, of which there are none.
function HandleNextOpenActive(step)
end

-- The number of the chat in battles, which is hidden before this stage.
local Chat, ChatStage = 88, 11

function CheckIsHideFun(id)
  return id == Chat and not Player.HasReached(ChatStage)
end

-- Texts without a place on a screen rise over all screens, one after the other. A text that repeats the last one in the queue is dropped.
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
