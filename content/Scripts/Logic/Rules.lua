-- The rules that hold in battles: the tower has one for each floor, some modes have another one every day, and the world's boss always has the same.

Rules = {}

-- The scripts of the lands: the lessons about them, a function that resets these for each fight, and a trick against each boss.
Rules.lands = { require "Lands/Doors" }

-- Rules that scripts treat in a special way: no hero fights; all heroes are as strong as the weakest; the battle ends after a time; help against a boss of a
-- higher level; all heroes are of light; the gun is silent.
Rules.EmptyWalls, Rules.Equals, Rules.Sundown, Rules.Underdog, Rules.AllInLight, Rules.WetPowder = 20301, 20319, 20326, 20329, 30104, 20302

-- The rule of the day, from a list in Data/Rules. Modes that share a list start at different offsets. Rules.day is the day for which a card has shown a rule:
-- that rule holds in the battle, even after midnight.
function Rules.OfDay(list, offset)
  local rules = GetTableData(list)
  return rules[((Rules.day or Player.day) + offset) % #rules + 1]
end

-- The rule of the battle that runs or is loading; nil if it has none.
function Rules.Now()
  local rule = Battles.Current().rule
  return rule and rule(GameData.godTowerRoomId)
end

-- After how many seconds a rule ends the battle that runs; nil when none does.
function Rules.Dusk()
  return Rules.Now() == Rules.Sundown and GetTableData("RuleConfig", Rules.Sundown, "args")[1] or nil
end

-- The law of the current tower floor, which holds beside the rule; nil elsewhere.
function Rules.LawNow()
  local law = Battles.Current().law
  return law and law(GameData.godTowerRoomId)
end

-- Whether the player is told about a rule. Help against a stronger boss is told only if he needs it.
function Rules.IsTold(rule)
  return rule ~= nil and (rule ~= Rules.Underdog or Battles.Foe(Battles.numbers.worldPVE).level > Player.level)
end

-- The way of Growth that is of no use under the current rule, or nil.
function Rules.Sleeping()
  return GetTableData("SleepingWays")[Rules.Now() or 0]
end

-- The rule of the land to which a campaign stage belongs, or nil.
function Rules.OfLand(stage)
  local land = 4000 + math.ceil(stage / 10)
  return GetTableData("RuleConfig", land) and land or nil
end

-- The rule of the field in the battle that runs. Outside the campaign, some modes have one of their own.
function Rules.OfField()
  return ModeRules.Current.IsCampaign and Rules.OfLand(GameData.normalBattleInfo.smallStageID) or Battles.Current().field
end

-- The land's rule that the wall carries as a skill. Each stage starts it anew.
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

-- The numbers of a rule. Those that stand for life and damage grow with the player.
local function numbersOf(row)
  local numbers = {}
  for i, number in ipairs(row.args) do
    numbers[i] = row.grows and math.floor(number * Balance.Growth(Player.DueLevel())) or number
  end
  return numbers
end

-- The sentence that explains a rule, with its numbers.
function Rules.Line(id)
  local row = GetTableData("RuleConfig", id)
  local numbers = numbersOf(row)
  return (row.text[Texts.Language()]:gsub("{(%d)}", function(i) return TransLateNumberToGString(math.abs(numbers[tonumber(i)])) end))
end

-- The rule's name and its sentence.
function Rules.Told(id)
  return Texts.Get("told", GetTableData("RuleConfig", id, "name"), Rules.Line(id))
end

-- What a land's rule says about its bosses. part: "boss" is how to fight them, "feat" that the player has done it, "breach" what they did to the wall,
-- "won" what their fall means. Nil if the rule has no such text.
function Rules.OfBoss(part)
  local land = Rules.OfField()
  local line = land and GetTableData("RuleConfig", land)[part]
  return line and line[Texts.Language()]
end

-- How to beat the boss of a stage, for players who haven't met it yet.
function Rules.TrickOf(stage)
  local land, own = Rules.OfLand(stage), Rules.lands[math.ceil(stage / 10)]
  local line = land and GetTableData("RuleConfig", land).boss
  return own and Texts.Get(own.tricks[(stage - 1) % 10 + 1]) or line and line[Texts.Language()]
end

-- What a rule adds to a hero's strength in a row, as a share of it.
function Rules.GainOf(id, hero, row)
  local gains, kind = id and GetTableData("RuleConfig", id).gains, GetTableData("HeroConfig", hero)
  return gains and (not gains.row or gains.row == row) and (gains[kind.role] or gains[Lines.elements[kind.element]]) or 0
end

-- Whether a rule favours heroes by element, not by role.
function Rules.AsksForElement(id)
  local gains = id and GetTableData("RuleConfig", id).gains
  for _, name in ipairs(gains and Lines.elements or {}) do
    if gains[name] then
      return true
    end
  end
  return false
end

-- The tag of units that a rule favours in their row.
local Honoured = 4

-- Applies a rule to a hero in one of the player's lists. The first hero of the list carries it as a skill.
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
