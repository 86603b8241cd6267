-- All configuration by name: GetTableData(table), (table, key), (table, key, field) and so on.

Tables = {}

local all = {}

-- Adds the tables that a data file returns, by name.
function Tables.Add(tables)
  for name, rows in pairs(tables) do
    all[name] = rows
  end
end

-- Follows the given keys; nil as soon as one of them is missing.
function GetTableData(name, key, field, inner)
  local found = all[name]
  if key ~= nil and found then
    found = found[key]
  end
  if field ~= nil and found then
    found = found[field]
  end
  if inner ~= nil and found then
    found = found[inner]
  end
  return found
end
