namespace Quillmark.Engine;

using Lua;

/// <summary>
/// Functions that scripts expect beside the interpreter's own libraries: older names, "require", "os" without files and processes, "print"
/// into the log, and checks whether an object still exists.
/// </summary>
static class StandardFunctions
{
    /// <summary>Functions that are shortest in the scripts' own language.</summary>
    const string olderNames = """
        local pairs, ipairs, pcall0, xpcall0, type, rep, set = pairs, ipairs, pcall, xpcall, type, string.rep, rawset
        function table.foreach(t, f) for k, v in pairs(t) do local r = f(k, v) if r ~= nil then return r end end end
        function table.foreachi(t, f) for i, v in ipairs(t) do local r = f(i, v) if r ~= nil then return r end end end
        function table.maxn(t)
            local most = 0
            for k in pairs(t) do if type(k) == 'number' and k > most then most = k end end
            return most
        end
        math.mod, string.gfind = math.fmod, string.gmatch
        function rawset(t, k, v) set(t, k, v) return t end
        function string.rep(s, n) return n > 0 and rep(s, n) or '' end

        -- A failure of the game caught by a script is its message, without the game's own stack.
        local function plain(e)
            if type(e) ~= 'string' then return e end
            return (e:gsub('\n %-%-%->.*', ''):gsub('\n   at .*', ''):gsub('[%w%.]+Exception: ', '', 1))
        end
        local function answer(ok, e, ...)
            if ok then return ok, e, ... end
            return false, plain(e)
        end
        function pcall(...) return answer(pcall0(...)) end
        function xpcall(f, handler, ...) return xpcall0(f, function(e) return handler(plain(e)) end, ...) end
        """;

    static readonly string[] withoutFiles = ["dofile", "loadfile", "io", "debug", "package"];

    public static void Open(ScriptHost host)
    {
        var globals = host.Globals;
        foreach (var name in withoutFiles)
            globals[name] = LuaValue.Nil;

        var table = globals["table"].Read<LuaTable>();
        globals["unpack"] = table["unpack"];
        table["getn"] = new LuaFunction("getn", static (c, _) => new(c.Return(c.GetArgument<LuaTable>(0).ArrayLength)));
        globals["math"].Read<LuaTable>()["log10"] = new LuaFunction("log10",
            static (c, _) => new(c.Return(Math.Log10(c.GetArgument<double>(0)))));
        globals["math"].Read<LuaTable>()["pow"] = new LuaFunction("pow",
            static (c, _) => new(c.Return(Math.Pow(c.GetArgument<double>(0), c.GetArgument<double>(1)))));
        // Only text: a compiled chunk could break out of the interpreter's checks.
        globals["load"] = globals["loadstring"] = new LuaFunction("loadstring", (c, _) =>
        {
            try
            {
                var name = ScriptCalls.Argument(c, 1).TryRead<string>(out var given) ? given : "text";
                return new(c.Return(host.Load(System.Text.Encoding.UTF8.GetBytes(c.GetArgument<string>(0)), name.TrimStart('@', '='))));
            }
            catch (ScriptException e)
            {
                return new(c.Return(LuaValue.Nil, e.Message));
            }
        });
        globals["require"] = new LuaFunction("require", (c, _) => new(c.Return(host.Require(c.GetArgument<string>(0)))));
        globals["print"] = new LuaFunction("print", static (c, _) =>
        {
            var words = new string[c.ArgumentCount];
            for (var i = 0; i < words.Length; i++)
                words[i] = c.GetArgument(i).ToString();
            Log.Info(string.Join("\t", words));
            return new(c.Return());
        });
        globals["collectgarbage"] = new LuaFunction("collectgarbage", (c, _) =>
        {
            var wish = ScriptCalls.Argument(c, 0).TryRead<string>(out var given) ? given : "collect";
            if (wish == "count")
                return new(c.Return(GC.GetTotalMemory(false) / 1024d));
            if (wish == "collect")
                host.CollectGarbage();
            return new(c.Return(0));
        });
        globals["string"].Read<LuaTable>()["format"] = TextFormat.Make(host);
        host.DoString(olderNames, "standard");
        globals["Exists"] = new LuaFunction("Exists", static (c, _) => new(c.Return(IsThere(ScriptCalls.Argument(c, 0)))));
        globals["IsNil"] = new LuaFunction("IsNil", static (c, _) => new(c.Return(!IsThere(ScriptCalls.Argument(c, 0)))));
        globals["os"] = new LuaTable
        {
            ["clock"] = new LuaFunction("clock", static (c, _) => new(c.Return(Clock.RealTime))),
            ["time"] = new LuaFunction("time", static (c, _) => new(c.Return(ScriptCalls.Argument(c, 0).TryRead<LuaTable>(out var date)
                ? TimeOf(date) : DateTimeOffset.UtcNow.ToUnixTimeSeconds()))),
            ["date"] = new LuaFunction("date", Date),
            ["difftime"] = new LuaFunction("difftime", static (c, _) => new(c.Return(c.GetArgument<double>(0) - c.GetArgument<double>(1)))),
        };
        // Common modules begin with "require" for the libraries that they use.
        foreach (var name in new[] { "string", "table", "math", "coroutine", "os" })
            host.AddModule(name, globals[name].Read<LuaTable>());
    }

    static bool IsThere(LuaValue value) => value.Type != LuaValueType.Nil
        && !(value.TryRead<ILuaUserData>(out var data) && data is ScriptObject { Target: EngineObject { IsDestroyed: true } });

    static double TimeOf(LuaTable date)
    {
        int Field(string name, int otherwise) => date[name].TryRead<double>(out var number) ? (int)number : otherwise;
        var time = new DateTime(Field("year", 1970), 1, 1, 0, 0, 0, DateTimeKind.Local).AddMonths(Field("month", 1) - 1)
            .AddDays(Field("day", 1) - 1).AddHours(Field("hour", 12)).AddMinutes(Field("min", 0)).AddSeconds(Field("sec", 0));
        return new DateTimeOffset(time).ToUnixTimeSeconds();
    }

    static ValueTask<int> Date(LuaFunctionExecutionContext c, CancellationToken _)
    {
        var format = ScriptCalls.Argument(c, 0).TryRead<string>(out var given) ? given : "%c";
        var moment = ScriptCalls.Argument(c, 1).TryRead<double>(out var seconds) ? DateTimeOffset.FromUnixTimeSeconds((long)seconds)
            : DateTimeOffset.UtcNow;
        var time = format.StartsWith('!') ? moment.UtcDateTime : moment.LocalDateTime;
        format = format.TrimStart('!');
        if (format.StartsWith("*t"))
            return new(c.Return(new LuaTable
            {
                ["year"] = time.Year, ["month"] = time.Month, ["day"] = time.Day, ["hour"] = time.Hour, ["min"] = time.Minute,
                ["sec"] = time.Second, ["wday"] = (int)time.DayOfWeek + 1, ["yday"] = time.DayOfYear,
                ["isdst"] = time.IsDaylightSavingTime(),
            }));
        var text = new System.Text.StringBuilder();
        for (var i = 0; i < format.Length; i++)
        {
            if (format[i] != '%' || ++i == format.Length)
            {
                text.Append(format[Math.Min(i, format.Length - 1)]);
                continue;
            }
            var part = format[i] switch
            {
                'Y' => "yyyy", 'y' => "yy", 'm' => "MM", 'd' => "dd", 'H' => "HH", 'I' => "hh", 'M' => "mm", 'S' => "ss", 'p' => "tt",
                'A' => "dddd", 'a' => "ddd", 'B' => "MMMM", 'b' => "MMM", 'x' => "MM/dd/yy", 'X' => "HH:mm:ss",
                'c' => "ddd MMM dd HH:mm:ss yyyy", _ => "",
            };
            text.Append(part == "" ? format[i] == 'j' ? time.DayOfYear.ToString("000") : format[i].ToString()
                : time.ToString(part, System.Globalization.CultureInfo.InvariantCulture));
        }
        return new(c.Return(text.ToString()));
    }
}
