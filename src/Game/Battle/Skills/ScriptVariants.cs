namespace Quillmark;

/// <summary>
/// The script module behind an ability: what its "New" gave, and the functions found in it. A function that calls the ability's own
/// operation gets the usual behaviour, not itself again. One that fails ends the ability.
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

    /// <summary>Null when the module gives no table; the compiled class serves then.</summary>
    public static ScriptBody? Make(string module, Ability self)
    {
        if (Scripts.Ask<object, ScriptTable>(module + ".New", self) is { } table)
            return new ScriptBody(module, self, table);
        Scripts.Report($"The script module {module} gave no table");
        return null;
    }

    /// <summary>Null when the usual behaviour, or the usual answer, is due.</summary>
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

// What all of them have that a script module can stand for.
public abstract partial class Ability : IDisposable
{
    internal ScriptBody? Script { get; set; }

    /// <summary>The module's table, until it has been let go.</summary>
    public ScriptTable? luaFix => Script?.Table;

    /// <summary>Lets go of the module: from now on only the usual behaviour is left.</summary>
    public void Dispose() => Script = null;

    /// <summary>False when the usual behaviour is due.</summary>
    private protected bool IsScripted(string operation) => Script?.Run(operation, function =>
    {
        function.Call(luaFix);
        return true;
    }) != null;
}

// What every effect asks its module first stands in SMEffect.

public sealed class SkillEffectHotFix : SkillEffect
{
    /// <summary>Scripts hold the objects themselves.</summary>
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
