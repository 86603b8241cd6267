-- Texts in the player's language. A row without that language shows English.

local function inLanguage(row)
  if not row then
    return nil
  end
  return row[Texts.Language()] or row.EN
end

Texts = {}

local names = { [1] = "CH", [2] = "CT", [4] = "EN", [8] = "KO", [16] = "JA", [32] = "RU", [64] = "TR" }

function Texts.Language()
  return names[AppConst.lang]
end

-- With {1}, {2} ... replaced by what follows.
function Texts.Get(key, ...)
  local text = inLanguage(GetTableData("TextConfig", key)) or key
  local values = { ... }
  return (text:gsub("{(%d)}", function(i) return tostring(values[tonumber(i)]) end))
end

function LocalizationLabel(key)
  return inLanguage(GetTableData("TextConfig", key))
end

function LocalizationText(id)
  return inLanguage(GetTableData("TextConfig", id))
end

-- For names and descriptions, which are written in English and Chinese only.
function Texts.Either(english, chinese)
  local language = Texts.Language()
  return (language == "CH" or language == "CT") and chinese or english
end
