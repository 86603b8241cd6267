namespace Quillmark;

/// <summary>
/// The script module that implements an ability: the table that its "New" returned, and the functions in it. A function that calls the
/// ability's method of the same name runs the C# behaviour, not itself again. If a function fails, the ability ends.
/// </summary>
sealed class ScriptBody
{
    static readonly string[] operations = ["InitOK", "StartUp", "update", "RemoveSelf", "CanUse"];

    readonly string module;
    readonly Ability self;
    readonly Dictionary<string, ScriptFunction> functions = [];
    readonly HashSet<string> running = [];

    ScriptBody(string module, Ability self, ScriptTable table)
    {
        (this.module, this.self, Table) = (module, self, table);
        foreach (var name in operations)
            if (table.GetFunction(name) is { } function)
                functions[name] = function;
    }

    public ScriptTable Table { get; }

    /// <summary>Returns null if the module gives no table; the C# class is used then.</summary>
    public static ScriptBody? Make(string module, Ability self)
    {
        if (Scripts.Ask<object, ScriptTable>(module + ".New", self) is { } table)
            return new ScriptBody(module, self, table);
        Scripts.Report($"The script module {module} gave no table");
        return null;
    }

    /// <summary>Calls a function of the module. Returns null if the C# behaviour has to run instead.</summary>
    public bool? Run(string name, Func<ScriptFunction, bool> call)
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
            if (self is SkillEffect { master: { } caster })
                caster.ComeOver();
            self.RemoveSelf();
            return false;
        }
        finally
        {
            running.Remove(name);
        }
    }
}

// The members by which a script module can replace an ability.
public abstract partial class Ability : IDisposable
{
    internal ScriptBody? Script { get; set; }

    /// <summary>The module's table; null without a module, or after <see cref="Dispose"/>.</summary>
    public ScriptTable? luaFix => Script?.Table;

    /// <summary>Releases the module: from now on only the C# behaviour is left.</summary>
    public void Dispose() => Script = null;

    /// <summary>Calls a function of the module. Returns false if the C# behaviour has to run instead.</summary>
    private protected bool IsScripted(string operation) => Script?.Run(operation, function =>
    {
        function.Call(luaFix);
        return true;
    }) != null;
}

// SMEffect already calls the module's StartUp, update and RemoveSelf.

public sealed class SkillEffectHotFix : SkillEffect
{
    /// <summary>Scripts store scene objects here, not particles.</summary>
    public new List<SceneObject>? actionParticles = [], hitParticles = [];

    public override void InitOK()
    {
        if (!IsScripted("InitOK"))
            base.InitOK();
    }

    public override void update()
    {
        if (!IsScripted("update"))
            base.update();
    }

    public override void RemoveSelf()
    {
        if (IsScripted("RemoveSelf"))
            return;
        foreach (var particle in actionParticles ?? [])
            Battle.DeleteParticle(particle);
        if (!conjured)
            foreach (var particle in hitParticles ?? [])
                Battle.DeleteParticle(particle);
        base.RemoveSelf();
    }

    public override bool CanUse() =>
        Script?.Run("CanUse", function => function.Invoke<ScriptTable?, bool>(luaFix)) ?? base.CanUse();
}

public sealed class UnitSkillHotFix : UnitSkill
{
    public override void InitOK()
    {
        if (!IsScripted("InitOK"))
            base.InitOK();
    }

    public override void RemoveSelf()
    {
        if (!IsScripted("RemoveSelf"))
            base.RemoveSelf();
    }
}

public sealed class MagicEffectHotFix : MagicEffect;
public sealed class CannonEffectHotFix : CannonEffect;
