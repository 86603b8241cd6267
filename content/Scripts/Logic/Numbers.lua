-- How numbers are written: whole ones up to 9999, then with K, M, B and so on.

local steps = { "K", "M", "B", "T", "aa", "bb", "cc", "dd", "ee", "ff" }

function TransLateNumberToGString(number, isExact, style)
  if isExact or math.abs(number) < 10000 then
    return ("%d"):format(math.floor(number + .5))
  end
  local step = 0
  while math.abs(number) >= 1000 and step < #steps do
    number, step = number / 1000, step + 1
  end
  -- Three digits tell enough: 1.23M, 12.3M, 123M.
  local digits = math.abs(number) < 10 and 2 or math.abs(number) < 100 and 1 or 0
  return ("%." .. digits .. "f%s"):format(number, steps[step])
end
