-- Data files write many rows as text: a line is a row, its cells stand between "|". A skill is a word and its numbers.

Lines = {}

-- Calls back with the cells of each line.
function Lines.Each(text, row)
  for line in text:gmatch("[^\n]+") do
    local cells = {}
    for cell in line:gmatch("[^|]+") do
      cells[#cells + 1] = cell:match("^%s*(.-)%s*$")
    end
    row(table.unpack(cells))
  end
end

function Lines.Words(cell)
  local words = {}
  for word in cell:gmatch("%S+") do
    words[#words + 1] = tonumber(word) or word
  end
  return words
end

-- "12 Name/名字" gives 12 and the name in the player's language.
function Lines.Named(cell)
  local id, en, ch = cell:match("^(%S+) (.-)/(.+)$")
  return tonumber(id) or id, Texts.Either(en, ch)
end
