namespace Quillmark;

/// <summary>
/// The script module behind an ability: what its "New" gave, and the functions found in it. A function that calls the ability's own
/// operation gets the usual behaviour, not itself again. One that fails ends the ability.
/// </summary>
sealed class ScriptBody
{
    readonly string module;
    readonly Dictionary<string, ScriptFunction> functions = [];
    readonly HashSet<string> running = [];

    ScriptBody(string module, ScriptTable table, string[] names)
    {
        (this.module, Table) = (module, table);
        foreach (var name in names)
            if (table.GetFunction(name) is { } function)
                functions[name] = function;
    }

    /// <summary>Null once it has been let go.</summary>
    public ScriptTable? Table { get; private set; }

    /// <summary>Null when the module gives no table; the compiled class serves then.</summary>
    public static ScriptBody? Make(string kind, int id, object self, params string[] names)
    {
        var module = kind + id;
        if (Scripts.Ask<object, ScriptTable>(module + ".New", self) is { } table)
            return new ScriptBody(module, table, names);
        Scripts.Report($"The script module {module} gave no table");
        return null;
    }

    /// <summary>False when the usual behaviour is due.</summary>
    public bool Call(string name, Action fail) => Run(name, fail, function =>
    {
        function.Call(Table);
        return true;
    }) != null;

    /// <summary>Null when the usual answer is due.</summary>
    public bool? Ask(string name, Action fail) => Run(name, fail, function => function.Invoke<ScriptTable?, bool>(Table));

    /// <summary>From now on only the usual behaviour is left.</summary>
    public void Dispose()
    {
        functions.Clear();
        Table = null;
    }

    bool? Run(string name, Action fail, Func<ScriptFunction, bool> call)
    {
        if (!functions.TryGetValue(name, out var function) || !running.Add(name))
            return null;
        try
        {
            return call(function);
        }
        catch (ScriptException e)
        {
            Scripts.Report($"{module}.{name} failed and was ended: {e.Message}");
            functions.Clear();
            fail();
            return false;
        }
        finally
        {
            running.Remove(name);
        }
    }
}

public sealed class SkillEffectHotFix : SkillEffect, IDisposable
{
    /// <summary>Scripts hold the objects themselves.</summary>
    public new List<SceneObject>? actionParticles = [], hitParticles = [];
    ScriptBody body;

    public ScriptTable? luaFix => body?.Table;

    public void Dispose() => body.Dispose();

    internal static SkillEffect? Make(int id)
    {
        var effect = new SkillEffectHotFix { id = id };
        effect.body = ScriptBody.Make("SkillEffect", id, effect, "InitOK", "StartUp", "update", "RemoveSelf", "CanUse")!;
        return effect.body != null ? effect : null;
    }

    public override void InitOK()
    {
        if (!body.Call("InitOK", End))
            base.InitOK();
    }

    public override void StartUp()
    {
        if (!body.Call("StartUp", End))
            base.StartUp();
    }

    public override void update()
    {
        if (!body.Call("update", End))
            base.update();
    }

    public override void RemoveSelf()
    {
        if (!body.Call("RemoveSelf", End))
            Leave();
    }

    public override bool CanUse() => body.Ask("CanUse", End) ?? base.CanUse();

    void Leave()
    {
        foreach (var particle in actionParticles ?? [])
            Battle.DeleteParticle(particle);
        if (!conjured)
            foreach (var particle in hitParticles ?? [])
                Battle.DeleteParticle(particle);
        base.RemoveSelf();
    }

    void End()
    {
        master?.ComeOver();
        Leave();
    }
}

public sealed class UnitSkillHotFix : UnitSkill, IDisposable
{
    ScriptBody body;

    public ScriptTable? luaFix => body?.Table;

    public void Dispose() => body.Dispose();

    internal static UnitSkill? Make(int id)
    {
        var skill = new UnitSkillHotFix { id = id };
        skill.body = ScriptBody.Make("UnitSkill", id, skill, "InitOK", "RemoveSelf")!;
        return skill.body != null ? skill : null;
    }

    public override void InitOK()
    {
        if (!body.Call("InitOK", base.RemoveSelf))
            base.InitOK();
    }

    public override void RemoveSelf()
    {
        if (!body.Call("RemoveSelf", base.RemoveSelf))
            base.RemoveSelf();
    }
}

public sealed class MagicEffectHotFix : MagicEffect, IDisposable
{
    ScriptBody body;

    public ScriptTable? luaFix => body?.Table;

    public void Dispose() => body.Dispose();

    internal static MagicEffect? Make(int id)
    {
        var effect = new MagicEffectHotFix { id = id };
        effect.body = ScriptBody.Make("MagicEffect", id, effect, "StartUp", "update", "RemoveSelf")!;
        return effect.body != null ? effect : null;
    }

    public override void StartUp()
    {
        if (!body.Call("StartUp", base.RemoveSelf))
            base.StartUp();
    }

    public override void update()
    {
        if (!body.Call("update", base.RemoveSelf))
            base.update();
    }

    public override void RemoveSelf()
    {
        if (!body.Call("RemoveSelf", base.RemoveSelf))
            base.RemoveSelf();
    }
}

public sealed class CannonEffectHotFix : CannonEffect, IDisposable
{
    ScriptBody body;

    public ScriptTable? luaFix => body?.Table;

    public void Dispose() => body.Dispose();

    internal static CannonEffect? Make(int id)
    {
        var effect = new CannonEffectHotFix { id = id };
        effect.body = ScriptBody.Make("CannonEffect", id, effect, "StartUp", "update", "RemoveSelf")!;
        return effect.body != null ? effect : null;
    }

    public override void StartUp()
    {
        if (!body.Call("StartUp", base.RemoveSelf))
            base.StartUp();
    }

    public override void update()
    {
        if (!body.Call("update", base.RemoveSelf))
            base.update();
    }

    public override void RemoveSelf()
    {
        if (!body.Call("RemoveSelf", base.RemoveSelf))
            base.RemoveSelf();
    }
}
