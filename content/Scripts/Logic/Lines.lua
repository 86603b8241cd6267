-- Data files write many rows as text: a line is a row, its cells stand between "|". A skill is a word and its numbers. What the player reads
-- stands in English and Chinese, with "/" between.

local lpeg = require "lpeg"
local P, S, C, Ct = lpeg.P, lpeg.S, lpeg.C, lpeg.Ct

Lines = {}

-- The six elements: their names by number, and their numbers by name.
Lines.elements = { "earth", "water", "fire", "wind", "light", "dark" }
for number, name in ipairs(Lines.elements) do
  Lines.elements[name] = number
end

local space, line = S" \t", P"\n"
local word = C((1 - space)^1)

-- The end of a cell. Spaces around the words don't belong to it.
local ending = space^0 * ("|" + line + -1)
local cell = space^0 * C((1 - ending)^0) * space^0
local row = #(1 - line) * Ct(cell * ("|" * cell)^0)
local rows = Ct(line^0 * (row * line^1)^0 * row^-1)
local words = Ct((space^0 * (word / function(text) return tonumber(text) or text end))^0)
local text = C((1 - P"/")^0) * "/" * C(P(1)^0)
local named = word * " " * text

-- Calls "make" with the cells of each line. An error names the line with the mistake.
function Lines.Each(lines, make)
  for _, cells in ipairs(rows:match(lines)) do
    local isRight, problem = pcall(make, table.unpack(cells))
    if not isRight then
      error(problem .. ", in the line " .. table.concat(cells, " | "), 0)
    end
  end
end

-- Makes a table of known words, which raises an error for any other word.
function Lines.Known(meanings)
  return setmetatable(meanings, { __index = function(_, word) error(("there is no %q"):format(tostring(word)), 2) end })
end

function Lines.Words(cell)
  return words:match(cell)
end

-- The text of a cell in the player's language.
function Lines.Text(cell)
  return Texts.Either(text:match(cell))
end

-- "Pack Leader" is the figure "pack_leader".
function Lines.Figure(english)
  return (english:lower():gsub("%A+", "_"))
end

-- "12 Name/名字" gives 12, the name in the player's language, and its figure.
function Lines.Named(cell)
  local id, english, chinese = named:match(cell)
  return tonumber(id) or id, Texts.Either(english, chinese), Lines.Figure(english)
end
