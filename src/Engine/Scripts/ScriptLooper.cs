namespace Quillmark.Engine;

using System.Collections;
using Lua;

/// <summary>Functions of scripts that run again and again: OnFrame:Add(function, self), OnFrame:Remove(function, self).</summary>
public sealed class ScriptEvent
{
    readonly List<(ScriptFunction Function, object? Self)> handlers = [];

    public void Add(ScriptFunction function, object? self = null) => handlers.Add((function, self));

    public void Remove(ScriptFunction function, object? self = null)
    {
        var index = handlers.FindIndex(h => h.Function.Equals(function) && Equals(h.Self, self));
        if (index >= 0)
            handlers.RemoveAt(index);
    }

    internal void Run()
    {
        // A handler that removes itself shifts the rest, and the next one must not be skipped. New handlers wait for the next frame.
        for (int i = 0, due = handlers.Count; i < handlers.Count && due > 0; i++, due--)
        {
            var handler = handlers[i];
            try
            {
                if (handler.Self == null)
                    handler.Function.Call();
                else
                    handler.Function.Call(handler.Self);
            }
            catch (ScriptException e)
            {
                Log.Error(e.Message, e);
                handlers.Remove(handler);
            }
            if (i < handlers.Count && handlers[i] != handler)
                i--;
        }
    }
}

/// <summary>
/// Gives scripts their place in the frame: the events OnFrame, OnLateFrame and OnStep, and routines. A function that StartRoutine runs may
/// call coroutine.yield(): without a value it waits a frame, with a number so many seconds, with a routine or request for its end.
/// </summary>
public sealed class ScriptLooper : Component
{
    readonly ScriptEvent frame = new();
    readonly ScriptEvent late = new();
    readonly ScriptEvent step = new();
    ScriptHost? host;

    public void Run(ScriptHost scripts)
    {
        host = scripts;
        host.Classes.Bind<ScriptEvent>();
        host.Classes.Bind<Routine>();
        host.SetGlobal("OnFrame", frame);
        host.SetGlobal("OnLateFrame", late);
        host.SetGlobal("OnStep", step);
        host.Globals["StartRoutine"] = new LuaFunction("StartRoutine", (c, _) =>
        {
            var arguments = c.Arguments[1..].ToArray();
            var routine = StartRoutine(Steps(c.GetArgument<LuaFunction>(0), arguments));
            return new(c.Return(ScriptConvert.FromObject(host, routine)));
        });
    }

    protected internal override void OnFrame() => frame.Run();

    protected internal override void OnLateFrame() => late.Run();

    protected internal override void OnPhysicsStep() => step.Run();

    IEnumerator Steps(LuaFunction function, LuaValue[] arguments)
    {
        var thread = host!.State.CreateCoroutine(function, false);
        var stack = new Lua.Runtime.LuaStack(8);
        foreach (var argument in arguments)
            stack.Push(argument);
        while (!host.IsClosed)
        {
            var count = host.Resume(thread, stack);
            if (count > 0 && !stack.AsSpan()[0].ToBoolean())
                throw new ScriptException(stack.AsSpan()[1].ToString());
            if (thread.GetStatus() == LuaThreadStatus.Dead)
                yield break;
            var wait = count > 1 ? stack.AsSpan()[1] : LuaValue.Nil;
            stack.Clear();
            yield return wait.TryRead<double>(out var seconds) ? Wait.Seconds((float)seconds) : ScriptConvert.ToObject(host, wait);
        }
    }
}
