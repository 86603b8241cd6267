-- Which rule holds in a battle: the tower has one for each floor, some battles have another one every day, and the world's boss always the
-- same.

Rules = {}

-- What lands bring themselves: the lessons that belong to them, what lets these begin anew in each fight, and a trick against each boss.
Rules.lands = { require "Lands/Doors" }

-- The rules of the days on which no hero fights, and on which all of them are as strong as the weakest; the one that ends the battle; and
-- the one that helps against a boss of a higher level.
Rules.EmptyWalls, Rules.Equals, Rules.Sundown, Rules.Underdog = 20301, 20319, 20326, 20329

-- The day's, out of a list of Data/Rules. Two battles with the same list begin it at different places. What a card has told holds in its battle, also past
-- midnight.
function Rules.OfDay(list, offset)
  local rules = GetTableData(list)
  return rules[((Rules.day or Player.day) + offset) % #rules + 1]
end

-- In the battle that runs, or is being made; nil when there is none.
function Rules.Now()
  local rule = Battles.Current().rule
  return rule and rule(GameData.godTowerRoomId)
end

-- After how many seconds a rule ends the battle that runs; nil when none does.
function Rules.Dusk()
  return Rules.Now() == Rules.Sundown and GetTableData("RuleConfig", Rules.Sundown, "args")[1] or nil
end

-- What the floor of a tower does by itself, or nil.
function Rules.LawNow()
  local law = Battles.Current().law
  return law and law(GameData.godTowerRoomId)
end

-- Whether the player should read of it: not of help that he doesn't need.
function Rules.IsTold(rule)
  return rule ~= nil and (rule ~= Rules.Underdog or Battles.Foe(Battles.numbers.worldPVE).level > Player.level)
end

-- The way to grow that is of no use under it, or nil.
function Rules.Sleeping()
  return GetTableData("SleepingWays")[Rules.Now() or 0]
end

-- What a stage's land has on its field.
function Rules.OfLand(stage)
  local land = 4000 + math.ceil(stage / 10)
  return GetTableData("RuleConfig", land) and land or nil
end

-- The same of the battle that runs. Outside of the campaign some have their own.
function Rules.OfField()
  return ModeRules.Current.IsCampaign and Rules.OfLand(GameData.normalBattleInfo.smallStageID) or Battles.Current().field
end

-- The wall carries it. A battle may go on into the next land.
local settled

function Rules.SettleLand()
  local wall = BattleManager.Instance and BattleManager.Instance.wall
  if wall then
    wall:RemoveSkill(settled or 0)
    settled = Rules.OfField()
    if settled then
      wall:AddSkill(settled, 1)
    end
  end
end

-- Life and damage mean something else at every level.
local function numbersOf(row)
  local numbers = {}
  for i, number in ipairs(row.args) do
    numbers[i] = row.grows and math.floor(number * Balance.Growth(Player.DueLevel())) or number
  end
  return numbers
end

-- What it means, in a sentence.
function Rules.Line(id)
  local row = GetTableData("RuleConfig", id)
  local numbers = numbersOf(row)
  return (row.text[Texts.Language()]:gsub("{(%d)}", function(i) return TransLateNumberToGString(math.abs(numbers[tonumber(i)])) end))
end

-- With its name.
function Rules.Told(id)
  return Texts.Get("told", GetTableData("RuleConfig", id, "name"), Rules.Line(id))
end

-- Of its bosses: "boss" for how one fights them, "feat" for when one has done it, "breach" for what they did to the wall, "won" for
-- what their fall means. Nil where the land itself tells, or has none.
function Rules.OfBoss(part)
  local land = Rules.OfField()
  local line = land and GetTableData("RuleConfig", land)[part]
  return line and line[Texts.Language()]
end

-- How one beats the boss of a stage, in words for who hasn't met him yet.
function Rules.TrickOf(stage)
  local land, own = Rules.OfLand(stage), Rules.lands[math.ceil(stage / 10)]
  local line = land and GetTableData("RuleConfig", land).boss
  return own and Texts.Get(own.tricks[(stage - 1) % 10 + 1]) or line and line[Texts.Language()]
end

-- What a hero gains by it more than others in that row, as a share of his strength.
function Rules.GainOf(id, hero, row)
  local gains, kind = id and GetTableData("RuleConfig", id).gains, GetTableData("HeroConfig", hero)
  return gains and (not gains.row or gains.row == row) and (gains[kind.role] or gains[Lines.elements[kind.element]]) or 0
end

-- Whether it makes those of an element stronger, not those of a part in the team.
function Rules.AsksForElement(id)
  local gains = id and GetTableData("RuleConfig", id).gains
  for _, name in ipairs(gains and Lines.elements or {}) do
    if gains[name] then
      return true
    end
  end
  return false
end

-- By this tag those are known whom a rule honours for their row.
local Honoured = 4

-- To one of the player's heroes, who stands in that list. The first one carries it.
function Rules.Give(unit, id, list)
  local place = id and Player.PlaceIn(list, unit.id)
  if place and Rules.GainOf(id, unit.id, Plans.RowOf(place)) > 0 then
    unit.unitTags:Add(Honoured)
  end
  Rules.Carry(unit, id, list)
end

function Rules.Carry(unit, id, list)
  if id and Player.PlaceIn(list, unit.id) == 1 then
    local skill = getSkillDataByIDAndLV(id, 1)
    skill.args = numbersOf(GetTableData("RuleConfig", id))
    unit.skills:Add(skill)
  end
end
