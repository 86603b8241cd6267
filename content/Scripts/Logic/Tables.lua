-- All configuration by name: GetTableData(table), (table, key) or (table, key, field).

Tables = {}

local all = {}

-- A data file answers its tables by name.
function Tables.Add(tables)
  for name, rows in pairs(tables) do
    all[name] = rows
  end
end

function GetTableData(name, key, field)
  local found = all[name]
  if key ~= nil and found then
    found = found[key]
  end
  if field ~= nil and found then
    found = found[field]
  end
  return found
end
