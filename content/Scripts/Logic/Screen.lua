-- What all screens share. Screen.Define makes a class; Screen.Open shows it, Screen.Close puts it back into its pool.

-- SecondTap: for these seconds after a screen or a button has changed, a tap was still meant for what was there before.
Screen = { open = {}, closedAt = 0, SecondTap = .6 }

-- Seconds for which a screen fades in or out, and how far its leaves rise meanwhile.
local FadeTime, Rise = .22, 70

-- A child by its path, and its component when a class is named.
function Screen.Part(thing, path, component)
  local child = Util.Child(thing, path)
  if not child then
    error(thing.Name .. " has no \"" .. path .. "\"", 2)
  end
  return component and Util.GetComponent(child, "", component) or child
end

-- Restarts the animations of an object, even while it is visible.
function Screen.Replay(thing)
  thing.Active = false
  thing.Active = true
end

-- Calls "look" again and again as long as the object exists: after a pause in seconds, or in every frame. It may return another pause until the next call.
function Screen.Watch(thing, pause, look)
  StartRoutine(function()
    while not thing.IsDestroyed do
      coroutine.yield(look() or pause)
    end
  end)
end

-- Shows an object at another width and height for a moment, from which it returns to its size. One number is both.
function Screen.Pop(thing, seconds, width, height)
  thing.Transform.LocalScale = Vector3(width, height or width, 1)
  return ScaleTween.Begin(thing, seconds, Vector3(1, 1, 1))
end

function Screen.Define(name)
  local class = { name = name }
  class.__index = class

  -- Called with the class by the game's panels, without it for objects of a template.
  function class.New(self)
    local instance = setmetatable({}, class)
    return self and { name = name, cpt = instance } or instance
  end

  function class:Awake(object)
    self.object = object
    if self.Wire then
      self:Wire()
    end
  end

  function class:Find(path, component)
    return Screen.Part(self.object, path, component)
  end

  function class:SetText(path, text)
    self:Find(path, "Label").Text = text
  end

  function class:OnClick(path, handler)
    LuaComponent.AddClick(self, self:Find(path), handler)
  end

  -- Closes the screen, and updates the one below it.
  function class:Close()
    Screen.Close(self)
    Screen.TellGrown()
  end

  _G[name] = class
  return class
end

function Screen.Open(name, args)
  if not _G[name] then
    require("UI/" .. name)
  end
  LuaHelper.GetPanelManager():CreatePanel2(nil, name, Screen.Opened, _G[name], args)
end

function Screen.Opened(name, screen, args)
  Screen.open[#Screen.open + 1] = screen
  screen.isClosing = false
  if screen.Show then
    screen:Show(args)
  end
  AlphaTween.Begin(screen.object, FadeTime, 1)
  Screen.Rise(screen)
end

-- Lets the screen's leaves rise into place.
function Screen.Rise(screen)
  local leaves = Util.Child(screen.object, "Leaves")
  if leaves then
    leaves.Transform.LocalPosition = Vector3(0, -Rise, 0)
    PositionTween.Begin(leaves, FadeTime, Vector3(0, 0, 0)).EasesInOut = true
  end
end

-- Takes a screen off the list of open ones. Its object stays.
function Screen.Forget(screen)
  for i = #Screen.open, 1, -1 do
    if Screen.open[i] == screen then
      table.remove(Screen.open, i)
    end
  end
end

function Screen.Close(screen)
  if screen.isClosing then
    return
  end
  screen.isClosing, Screen.closedAt = true, Clock.Now
  Screen.Forget(screen)
  -- A hidden object can't fade.
  screen.object.Active = true
  local fade = AlphaTween.Begin(screen.object, FadeTime, 0)
  fade.OnFinished:Set(function()
    fade.OnFinished:Clear()
    screen.object.Active = false
    LuaHelper.GetPanelManager():DisposePanel(screen.object)
  end)
end

-- Whether the player himself has ended a drag, and on a screen that is still open.
function Screen.IsPutDown(screen)
  return not Touch.CurrentTouch.IsLost and not screen.isClosing
end

function Screen.CloseAll()
  for i = #Screen.open, 1, -1 do
    Screen.Close(Screen.open[i])
  end
end

function Screen.Top()
  return Screen.open[#Screen.open]
end

-- Tells the top screen that the player has got something, or that a line-up has changed. "list" and "id" name the thing that was raised, if any.
function Screen.TellGrown(list, id)
  local top = Screen.Top()
  if top and top.Grown then
    top:Grown(list, id)
  end
end

-- The colours of a question's two buttons: green goes on with the game, red gives something up.
function Screen.ColourQuestion(yes, no)
  local buttons = Util.Child(GeneralPopUpPanel.Instance.SceneObject, "Two")
  Screen.Part(buttons, "Confirm", "Picture").SpriteName = "btn." .. yes
  Screen.Part(buttons, "Cancel", "Picture").SpriteName = "btn." .. no
end
