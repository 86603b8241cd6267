-- Who did what in a battle: damage dealt, damage taken, healing, each beside the greatest of its kind.

local Panel = Screen.Define("BattleReportPanel")

local Friends, Foes = Vector4(.72, .84, 1, 1), Vector4(1, .72, .68, 1)

function Panel:Wire()
  self:OnClick("Window/Close", self.Close)
  self.rows = {}
end

-- The most that a unit has healed: the value in the report also counts shields.
local function mostHealed(units)
  local most = 0
  for _, unit in pairs(units) do
    most = math.max(most, unit.record.causeRecoverTotal)
  end
  return most
end

function Panel:Show(report)
  self:SetText("Window/Ribbon/Title", Texts.Get("report"))
  for _, row in ipairs(self.rows) do
    row.Active = false
    row:Destroy()
  end
  self.rows = {}
  local healed = math.max(mostHealed(report.own), mostHealed(report.enemies))
  self:Add(report.own, report, Friends, healed)
  self:Add(report.enemies, report, Foes, healed)
  self:Find("List/Rows", "Grid"):Reposition()
  self:Find("List", "ScrollView"):ResetPosition()
end

-- Adds a row for each unit of a side, in the side's colour.
function Panel:Add(units, report, colour, healed)
  local master, list = self:Find("Row"), self:Find("List/Rows").Transform
  for _, unit in pairs(units) do
    local row = master:Copy(list)
    row.Active = true
    Util.GetComponent(row, "", "Picture").Color = colour
    self.rows[#self.rows + 1] = row
    local function part(path, class)
      return Screen.Part(row, path, class)
    end
    local function amount(name, value, most)
      part(name .. "/Bar", "Slider").Value = most > 0 and value / most or 0
      part(name .. "/Number", "Label").Text = TransLateNumberToGString(value)
    end
    part("Face", "Picture").SpriteName = unit.Face
    part("Name", "Label").Text = unit.unitName
    amount("Dealt", unit.record.causeDamageTotal, report.dealt)
    amount("Taken", unit.record.getDamageTotal, report.taken)
    amount("Healed", unit.record.causeRecoverTotal, healed)
  end
end
