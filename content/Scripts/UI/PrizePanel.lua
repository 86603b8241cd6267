-- Shows what was in a chest, what a closed chest holds, or a hero who has joined.

require "Logic/Parts"

local Panel = Screen.Define("PrizePanel")

-- The number of rows, the height of a row and of the panel around them; seconds until the first row comes, and between two.
local Rows, RowHeight, Around, Opens, RowPause = 5, 130, 306, .6, .35
local sounds = { heroes = "hero_won", cards = "card_won" }

-- The rows for a list of items. New things come first.
local function rowsOf(items)
  local rows = {}
  for _, item in ipairs(items) do
    local row = GetTableData("ItemConfig", item.id)
    table.insert(rows, row.list and 1 or #rows + 1, {
      icon = row.icon, rarity = row.rarity, sound = sounds[row.list] or "coins",
      name = row.list and row.name or row.name .. "  +" .. TransLateNumberToGString(item.num),
      text = row.list and row.description or Texts.Joined(row.description, Texts.Get("inAll", TransLateNumberToGString(Player.ItemCount(item.id)))),
    })
  end
  return rows
end

function Panel:Wire()
  self:OnClick("Leaves/Gains/Ways/Next", self.Close)
  self:OnClick("Shade", function()
    if self.areAllHere then
      self:Close()
    end
  end)
end

function Panel:Show(args)
  self:SetText("Leaves/Gains/Title", args.title)
  self:Find("Leaves/Top/Chest").Active = args.figure == nil
  self:Find("Leaves/Top/Hero").Active = args.figure ~= nil
  if args.figure then
    self:Find("Leaves/Top/Hero/Figure", "FigureRenderer").Figure = args.figure
    self:Find("Leaves/Top/Hero/Figure", "Animator"):SetTrigger("Win")
  end
  self:SetText("Leaves/Gains/Ways/Next/Label", args.isClosed and LocalizationText(721) or Texts.Get("thanks"))
  self:ShowChest(Parts.chests[args.chest or #Parts.chests], args.isClosed)
  self:FlyIn(rowsOf(args.items))
end

-- The rows fly in one after the other, each with its sound. The panel is as high as they need. Once all are here, a tap beside it closes it, too.
function Panel:FlyIn(rows)
  self.rows, self.areAllHere = rows, false
  self:Find("Leaves/Gains", "Widget").Height = Around + RowHeight * math.max(1, math.min(Rows, #rows))
  for i = 1, Rows do
    self:Find("Leaves/Gains/List/Rows/Row" .. i).Active = false
  end
  StartRoutine(function()
    coroutine.yield(Opens)
    for i = 1, math.min(Rows, #rows) do
      if self.rows ~= rows or self.isClosing then
        return
      end
      local path = "Leaves/Gains/List/Rows/Row" .. i
      local row = self:Find(path)
      Parts.Gain(self, path, rows[i])
      row.Active = true
      row.Transform.LocalPosition = Vector3(600, (1 - i) * RowHeight, 0)
      PositionTween.Begin(row, .22, Vector3(0, (1 - i) * RowHeight, 0)).EasesInOut = true
      SoundManager.Effect(rows[i].sound)
      coroutine.yield(RowPause)
    end
    self.areAllHere = true
  end)
end

function Panel:ShowChest(look, isClosed)
  local chest = self:Find("Leaves/Top/Chest")
  local picture = Util.GetComponent(chest, "", "Picture")
  picture.SpriteName = look .. "_close"
  if isClosed then
    return
  end
  StartRoutine(function()
    coroutine.yield(.35)
    SoundManager.Effect("prize")
    picture.SpriteName = look .. "_open"
    Screen.Pop(chest, .25, 1.3, .8)
  end)
end
