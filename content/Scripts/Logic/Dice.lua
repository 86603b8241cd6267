-- A throw of the two dice over whatever is shown, one at a time. The tray comes with the tap; the server names the numbers.

-- What the tray's camera sees: no dice as long as they are thrown out of sight. Seconds for which the tray waits for numbers, and in which it goes.
local Tray, All, Patience, FadeTime = 4096, 12288, 5, .22

local panel, tray, sender, isRolling

local function isOpen()
  return panel ~= nil and not panel.IsDestroyed
end

local function eye()
  return Screen.Part(tray, "Camera", "Camera")
end

-- The empty tray fades while the prize comes.
local function close()
  local leaving, emptied = panel, tray
  panel = nil
  eye().LayerMask, sender.thetexture.SceneObject.Active = Tray, true
  AlphaTween.Begin(leaving, FadeTime, 0).OnFinished:Set(function()
    leaving:Destroy()
    emptied:Destroy()
  end)
end

-- False while there is a throw already.
function OpenDice()
  if isOpen() then
    return false
  end
  panel, tray, isRolling = LuaHelper.GetPanelManager():CreatePanel("DicePanel"), LuaHelper.GetResManager():LoadScenePrefab("DiceTable"), false
  sender = Util.GetComponent(panel, "", "rollSender")
  sender.theM = Util.GetComponent(tray, "", "RollDiceManager")
  sender.thetexture.View, eye().LayerMask = eye(), Tray
  Util.AddClick(Util.Child(panel, "Shade"), function() sender.theM:Hurry() end)
  local opened = panel
  StartRoutine(function()
    -- In its first frame the sender hides the picture.
    coroutine.yield(.05)
    if panel == opened and isOpen() then
      sender.thetexture.SceneObject.Active = true
    end
    coroutine.yield(Patience)
    if panel == opened and isOpen() and not isRolling then
      close()
    end
  end)
  return true
end

function RollDice(numbers, done)
  OpenDice()
  isRolling = true
  sender:RollDice(numbers[1], numbers[2], function()
    close()
    done()
  end)
  StartRoutine(function()
    while isOpen() and not sender.theM.CanRoll do
      coroutine.yield(0)
    end
    if isOpen() then
      eye().LayerMask = All
    end
  end)
end
