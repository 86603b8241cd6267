-- A roll of the two dice over whatever is shown; the server has named the numbers already.

function RollDice(numbers, done)
  local panel, tray = LuaHelper.GetPanelManager():CreatePanel("DicePanel"), LuaHelper.GetResManager():LoadScenePrefab("DiceTable")
  local sender = Util.GetComponent(panel, "", "rollSender")
  sender.theM = Util.GetComponent(tray, "", "RollDiceManager")
  sender.thetexture.View = Util.GetComponent(Util.Child(tray, "Camera"), "", "Camera")
  sender:RollDice(numbers[1], numbers[2], function()
    panel:Destroy()
    tray:Destroy()
    done()
  end)
end
