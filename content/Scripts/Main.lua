-- Where the scripts begin. The game runs this file, then Main, then hands over the names of the data files.

require "Logic/Tables"
require "Logic/Texts"
require "Logic/Lines"
require "Logic/Screen"

local waiting, loaded = {}, 0

function Main()
end

-- One file per frame, so that the progress can be seen.
function LoadConfigData(prefix, names)
  for _, name in pairs(names) do
    if name ~= "" then
      waiting[#waiting + 1] = prefix .. name
    end
  end
end

-- The share of data files that are loaded; 1 lets the game go on.
function GetRequireFilesInfo()
  for _ = 1, 8 do
    if loaded >= #waiting then
      return 1
    end
    loaded = loaded + 1
    Tables.Add(require(waiting[loaded]))
  end
  return loaded / #waiting
end
