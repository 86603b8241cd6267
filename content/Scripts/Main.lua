-- Where the scripts begin. The game runs this file, then Main, then hands over the names of the data files.

require "Logic/Tables"
require "Logic/Texts"
require "Logic/Lines"
require "Logic/Screen"

local waiting, loaded = {}, 0

function Main()
end

-- Queues data files for GetRequireFilesInfo.
function LoadConfigData(prefix, names)
  for _, name in pairs(names) do
    if name ~= "" then
      waiting[#waiting + 1] = prefix .. name
    end
  end
end

-- Loads the next few data files, so that the progress can be seen. Returns the share that is loaded; at 1 the game goes on.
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
