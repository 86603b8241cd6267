-- Throws the two dice over the current screen, one throw at a time. The tray opens with the tap; the server sends the numbers.

-- The layers that the tray's camera draws: without and with the dice. Seconds for which the tray waits for the numbers, and in which it fades.
local Tray, All, Patience, FadeTime = 4096, 12288, 5, .22

local panel, tray, sender, isRolling

local function isOpen()
  return panel ~= nil and not panel.IsDestroyed
end

local function eye()
  return Screen.Part(tray, "Camera", "Camera")
end

-- Fades the tray while the prize appears. The dice, which would go back to the start of their throw, stay where they lie.
local function close()
  local leaving, emptied = panel, tray
  panel = nil
  sender.thetexture.SceneObject.Active = true
  for _, die in pairs(sender.theM.dices) do
    die.recordPosition, die.recordEulerAngle = die.Transform.LocalPosition, die.Transform.LocalEulerAngles
  end
  AlphaTween.Begin(leaving, FadeTime, 0).OnFinished:Set(function()
    leaving:Destroy()
    emptied:Destroy()
  end)
end

-- Opens the tray. Returns false while another throw is under way.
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
    -- The sender hides the picture in its first frame.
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
