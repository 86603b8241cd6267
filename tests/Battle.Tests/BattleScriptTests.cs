namespace Quillmark.Battle.Tests;

/// <summary>Scripts in a battle: event handlers, and modules that replace classes.</summary>
public sealed class BattleScriptTests : IDisposable
{
    readonly TestField field = new();
    readonly ScriptHost host = new(static _ => null);
    readonly Heard heard = new(Engine.LogLevel.Warning);
    readonly BattleUnit unit;

    public BattleScriptTests()
    {
        ScriptBindings.Register(host);
        unit = field.Add(1);
    }

    public void Dispose()
    {
        heard.Dispose();
        host.Dispose();
    }

    /// <summary>Has a script module replace the class with this id.</summary>
    void Replace(string kind, int id, string module)
    {
        host.DoString($"{kind}{id} = {module}");
        field.Scripts["IsSkillNeedHotFix"] = (int _, int asked) => asked == id;
        field.Scripts[$"{kind}{id}.New"] = (object self) => host.Invoke<object, ScriptTable>($"{kind}{id}.New", self);
    }

    [Fact]
    public void EventHandlersOfScriptsCountLikeCompiledOnes()
    {
        host.DoString("""
            function hook(unit)
                handler = BattleFunc_BattleUnit_double(function(u) return u.camp * 0.5 end)
                unit.events:Add(BattleUnit.E_ATKPct, handler)
                unit.events:Add("ATKPct", BattleFunc_BattleUnit_double(function(u) return u.nothing.more end))
                unit.events:Add(BattleUnit.E_CantUseMagic, BattleFunc_BattleUnit_bool(function(u) return true end))
            end
            function unhook(unit) unit.events:Remove("ATKPct", handler) end
            """);
        host.Call("hook", unit);
        field.Ticks(3);
        Assert.Equal((150, true), (unit.ATK, unit.CantUseMaigc));
        Assert.Single(heard.Lines);
        host.Call("unhook", unit);
        field.Ticks(1);
        Assert.Equal(100, unit.ATK);
    }

    [Fact]
    public void ScriptsRotateInDegreesAndLinkBuffEffects()
    {
        var (place, buff) = (new TransformPRS(), new SingleBuff());
        host.DoString("function turn(place) place:Rotate(Vector3(0, 1, 0), 90) end function link(buff) buff.effectLinks:Add({ 0, 1 }) end");
        host.Call("turn", place);
        host.Call("link", buff);
        Assert.Equal(90f, Space.Angle(Vector3.UnitZ, place.forward), 2f);
        Assert.Equal([(0, 1)], buff.effectLinks);
    }

    [Theory]
    [InlineData("SingleBuff.Get(2001, unit, 3).duration", 3d)]
    [InlineData("SingleBuff.Get(2001, unit, 2, 3).layer", 2d)]
    [InlineData("SingleBuff.Get(2001, unit, 3, { 50 }).effects[0].value1", 50d)]
    [InlineData("BattleManager.instance:RandomRange(0, 1) ~= 0", true)]
    [InlineData("BattleManager.instance:RandomRange(5, 6)", 5d)]
    [InlineData("BattleManager.instance.waitingChest", false)]
    [InlineData("unit.destination == unit.Destination", true)]
    [InlineData("unit.unitType == UnitType.unit and UnitTag['弓兵'] == UnitTag.Archer", true)]
    [InlineData("AppFacade.Instance:GetManager('nobody')", null)]
    public void ScriptsReachBuffsUnitsAndTheirValues(string expression, object? expected)
    {
        field.Scripts["GetSingleBuffByIdAndUnit"] = SingleBuff? (int id, BattleUnit? source) =>
        {
            var buff = new SingleBuff { buffID = id, source = source, duration = 9f, maxLayer = 5 };
            buff.effects.Add(new SingleBuffEffect(buff, "num", 0, 0, 0));
            return buff;
        };
        host.SetGlobal("unit", unit);
        Assert.Equal(expected, host.DoString("return " + expression)[0]);
    }

    [Fact]
    public void ScriptsCanRenameTheAnimatorsStates()
    {
        host.DoString("BattleConst.AnimAtorParamName.Dead = 'Fall'");
        Assert.Equal("Fall", BattleConst.AnimAtorParamName.Dead);
    }

    [Fact]
    public void AScriptModuleCanReplaceASkillEffect()
    {
        Replace("SkillEffect", 100022, """
            {
                New = function(effect)
                    local self = { effect = effect, ticks = 0 }
                    function self:StartUp()
                        self.effect.master:ChangeCurrentState(UnitState.Conjure, 1, false)
                        local glow = BattleCore.AttachParticleToWorldPos("Glow", self.effect.master.position, self.effect.master.transform.rotation, -1)
                        self.effect.actionParticles:Add(glow)
                    end
                    function self:update()
                        self.ticks = self.ticks + 1
                        if self.ticks == 3 then
                            self.effect.master.HP = self.effect.args[0]
                            self.effect.master:ComeOver()
                            self.effect:RemoveSelf()
                        end
                    end
                    function self:RemoveSelf() self.effect:RemoveSelf() end
                    return self
                end
            }
            """);
        unit.ConjureSkillMandatory(SkillEffect.Create(new SkillData { effectID = 100022, args = [321] }, unit)!);
        Assert.Equal(UnitState.Conjure, unit.currentState);
        field.Ticks(4);
        Assert.Equal((321, UnitState.Idle, 0), (unit.HP, unit.currentState, field.Battle.smEffectList.Count));
        Assert.Empty(heard.Lines);
    }

    [Fact]
    public void AFailingScriptModuleEndsOnlyItsOwnEffect()
    {
        Replace("SkillEffect", 7, """
            { New = function(effect) return { update = function(self) local x = nil; x.y = 1 end } end }
            """);
        var other = field.Add(1, 5f);
        var beats = 0;
        other.events.On(Ev.TimeUpdate, () => beats++);
        unit.ConjureSkillMandatory(SkillEffect.Create(new SkillData { effectID = 7, args = [] }, unit)!);
        field.Ticks(5);
        Assert.Equal((5, 0), (beats, field.Battle.smEffectList.Count));
        Assert.Contains("SkillEffect7.update", Assert.Single(heard.Lines));
    }

    [Fact]
    public void AScriptModuleThatCreatesNothingLeavesTheCompiledEffect()
    {
        Replace("CannonEffect", 15, "{ New = function() end }");
        Assert.IsType<CannonEffect15>(Behaviours.CreateCannonEffect(15));
        Assert.Single(heard.Lines);
    }
}
