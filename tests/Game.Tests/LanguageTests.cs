namespace Quillmark.Game.Tests;

using System.Text;
using System.Text.RegularExpressions;

/// <summary>
/// Reads every screen, and the pages of everything that a player can own, in each language: no text may be too small, cut off, badly
/// wrapped or left in English.
/// </summary>
public sealed class LanguageTests
{
    const string Hud = "BattleUIManagerNew";

    /// <summary>
    /// Labels shrink their letters until the text fits: the least share of the intended size, and the least size in units, that can still
    /// be read.
    /// </summary>
    const float LeastShare = 0.65f, LeastSize = 17.5f;

    /// <summary>Texts that are the same in all languages: names, the names of two languages, and labels that aren't translated.</summary>
    static readonly string[] same = ["QUILLMARK", "Ada", "Quill", "English", "Türkçe", "简体中文", "Auto Click", "0 Click/s"];

    /// <summary>How the keys begin of texts that are called out during a fight.</summary>
    const string Shouts = "breath choked beam standsOpen dishWaits prey door ram gateF gateOpen mirrorUp ballMissed heroF heroD heroB bossS holeLocked wrongSeats runnersCome"
        + " wallB wallS wallM wallW life marks burstB skillCalled";

    /// <summary>Narrow punctuation after a letter: Chinese and Japanese have wide signs, such as ，！</summary>
    const string Narrow = @"\p{Lo}([,.;!?]|: )|\d: ";

    /// <summary>
    /// Mistakes by language: a plural after 1, decimal points, an abbreviation of seconds that reads as a word or is separated from its
    /// number, a percent sign on the wrong side, narrow punctuation, and Korean particles with both of their forms.
    /// </summary>
    static readonly Dictionary<string, string> foreign = new()
    {
        ["en"] = @"(?<![\d.])1 seconds", ["ru"] = @"\d\.\d|\d сек\.|сек\.[!:]|\d\s?с \p{L}", ["tr"] = @"\d\.\d|\d sn|\d%", ["ja"] = Narrow,
        ["ko"] = @"\([가는를으]\)", ["zh-Hans"] = Narrow, ["zh-Hant"] = Narrow,
    };

    /// <summary>Encodes the letters of the traditional script, and of the simplified one only those that both scripts have.</summary>
    static readonly Encoding traditional =
        CodePagesEncodingProvider.Instance.GetEncoding("big5", new EncoderReplacementFallback(""), DecoderFallback.ReplacementFallback)!;

    readonly SortedSet<string> faults = [];

    [Theory]
    [InlineData("en")]
    [InlineData("zh-Hans")]
    [InlineData("zh-Hant")]
    [InlineData("ja")]
    [InlineData("ko")]
    [InlineData("ru")]
    [InlineData("tr")]
    public void EveryTextCanBeRead(string language)
    {
        using var game = new GameRun(language).StartServices().Start();
        game.UntilScreen("LoginPanel");
        Read("LoginPanel");
        game.LogIn("Ada");
        // Far enough in the campaign to see all battles.
        game.Script("Player.stage = { difficulty = 1, big = 3, small = 26 } Screen.Top():Show()");
        for (var group = 1; group <= 4; group++)
        {
            game.Click($"MainPanel/Leaves/Others/Groups/Group{group}");
            Read("MainPanel");
        }
        game.Script("Player.stage = { difficulty = 1, big = 20, small = 200 }");
        ReadTales("Battles.Choose({0}) Screen.Top():ShowStage()", "MainPanel/Leaves/Next/Sign");
        Open("BattleCard", "{ battle = 1 }",
            () => ReadTales("Battles.Choose({0}) Screen.Top():Show({ battle = 1 })", "BattleCard/Leaves/Foe"));
        game.Script("Player.stage = { difficulty = 1, big = 3, small = 26 } Battles.Choose(26)");
        Open("SettingPanel", "nil", static () => { });
        foreach (var battle in ModeRules.Modes)
            Open("BattleCard", $"{{ battle = {(int)battle + 1} }}", () => ReadDays((int)battle + 1));
        for (var way = 2; way <= 5; way++)
            Open("GrowPanel", $"{{ way = {way} }}", () => ReadThings(way));

        // With these lessons done, the player sees all signs of a battle.
        game.Script("for lesson = 31, 36 do Player.guide[lesson] = true end");
        game.Fight(BattleMode.Normal);
        game.UntilScreen(Hud);
        game.UntilBattle();
        ReadTales("GameData.normalBattleInfo.smallStageID = math.max({0}, 4) BattleHud.current:ShowTale() BattleHud.current:TellRule(\"Rule\")", Hud + "/Rule");
        ReadShouts();
        ReadHand();
        for (var tab = 1; tab <= 6; tab++)
        {
            game.Click($"{Hud}/Drawer/Base/Lists/Tabs/Tab{tab}");
            GameRun.Frames(20);
            Read(Hud);
        }
        foreach (var button in new[] { "Drawer/Base/Lists/Tabs/Tab5", "Drawer/Help" })
        {
            game.Click($"{Hud}/{button}");
            GameRun.Frames(30);
            Read(Hud);
        }
        // The narrowest window in which the result's parts stand side by side.
        Screen.Resize(1100, 900);
        BattleUIManager.Instance!.EndGameForNormalBattle(true, 2, new BattleGainData
        {
            exp = 60, items = [.. new[] { 1, 101, 102, 103, 104, 10001 }.Select(static id => new C_Item { id = id, num = 5 })],
        }, null);
        GameRun.Frames(300);
        Read(Hud);
        foreach (var section in GameRun.Child(Hud + "/Result/Content/Stack").Transform.Children
            .Where(static section => section.SceneObject.Active))
        {
            var (min, max) = Bounds.Of(section.SceneObject, UIRoot.Current!.Transform);
            if (MathF.Max(-min.X, max.X) > UIRoot.ScreenSize.X / 2f)
                faults.Add($"{section.SceneObject.Name} runs off the window");
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
        Assert.Empty(game.Errors);

        void Open(string screen, string args, Action look)
        {
            game.Script($"Screen.Open('{screen}', {args})");
            game.UntilScreen(screen);
            Read(screen);
            look();
            game.Script("Screen.Top():Close()");
            game.Until(() => !GameRun.IsOpen(screen), screen + " is closed");
        }

        // Reads the card with the rule of each day, if the battle has such rules.
        void ReadDays(int battle)
        {
            var rules = new HashSet<object?> { game.Script($"return Battles.Rule({battle})") };
            while (rules.Add(game.Script($"Rules.day = Rules.day + 1 return Battles.Rule({battle})")))
            {
                game.Script("Screen.Top():ShowRule()");
                Read("BattleCard");
            }
        }

        void ReadTales(string turnTo, string path)
        {
            for (var stage = 1; stage <= 200; stage++)
            {
                game.Script(turnTo.Replace("{0}", $"{stage}"));
                Read(path);
            }
        }

        void ReadThings(int way)
        {
            for (var tab = 1; tab <= Count($"Growth.tabs[{way}]"); tab++)
            {
                game.Script($"Screen.Top():Turn({tab})");
                Read("GrowPanel");
                var names = ((string)game.Script("local names = {} for i, one in ipairs(Screen.Top().things) do names[i] = one.name end return table.concat(names, '\\n')")!).Split('\n');
                faults.UnionWith(names.GroupBy(static name => name).Where(static same => same.Count() > 1)
                    .Select(static same => same.Key + " names two things"));
                for (var thing = 1; thing <= Count("Screen.Top().things"); thing++)
                {
                    game.Script($"Screen.Top():ShowOne(Screen.Top().things[{thing}])");
                    Read("GrowPanel/Leaves/One");
                }
            }
        }

        // Reads the texts that are called out, for which a player has only a second. Those of a land's fight and its bosses are in the
        // land's rule, the others in the table of texts.
        void ReadShouts()
        {
            var lines = (string)game.Script($$"""
                local all = {}
                for key in pairs(GetTableData("TextConfig")) do
                  for word in ("{{Shouts}}"):gmatch("%S+") do
                    all[#all + 1] = tostring(key):find("^" .. word) and Texts.Get(key, GetTableData("HeroConfig", 10010, "name"), 25) or nil
                  end
                end
                for _, rule in pairs(GetTableData("RuleConfig")) do
                  for _, part in ipairs { "boss", "breach" } do
                    all[#all + 1] = rule[part] and rule[part][Texts.Language()]
                  end
                end
                return table.concat(all, "\n")
                """)!;
            var sign = GameRun.Child($"{Hud}/Drawer/Alarm");
            sign.Active = true;
            foreach (var line in lines.Split('\n'))
            {
                GameRun.Child($"{Hud}/Drawer/Alarm/Text").Get<Label>()!.Text = line;
                Read($"{Hud}/Drawer/Alarm");
            }
            sign.Active = false;
        }

        // Reads every card's name in the hand.
        void ReadHand()
        {
            const string first = Hud + "/Drawer/Magic/Card1/Name";
            var label = GameRun.Child(first).Get<Label>()!;
            var name = label.Text;
            foreach (var other in ((string)game.Script("local all = {} for _, card in pairs(GetTableData('CardConfig')) do all[#all + 1] = card.name end return table.concat(all, '\\n')")!).Split('\n'))
            {
                label.Text = other;
                Read(first);
            }
            label.Text = name;
        }

        double Count(string list) => Convert.ToDouble(game.Script($"return #{list}"));

        void Read(string path)
        {
            foreach (var label in GameRun.Child(path).GetAllInChildren<Label>())
            {
                if (label.Text == "" || same.Contains(label.Text))
                    continue;
                if (label.ShownSize < MathF.Max(label.FontSize * LeastShare, LeastSize))
                    faults.Add($"{path}, {label.SceneObject.Name}: {label.Text} ({label.ShownSize:0} of {label.FontSize:0})");
                if (language is not ("en" or "tr") && Regex.IsMatch(label.Text.Replace('\u00A0', ' ').Replace("Auto Click", ""), "[A-Za-z]{3}"))
                    faults.Add($"{path}, {label.SceneObject.Name}: {label.Text} is English");
                if (foreign.TryGetValue(language, out var signs) && Regex.IsMatch(label.Text, signs))
                    faults.Add($"{path}, {label.SceneObject.Name}: {label.Text} has signs of another language");
                if (language == "zh-Hant" && Regex.Matches(label.Text, @"\p{IsCJKUnifiedIdeographs}")
                    .Any(static letter => traditional.GetByteCount(letter.Value) == 0))
                    faults.Add($"{path}, {label.SceneObject.Name}: {label.Text} has simplified letters");
                var lines = string.Join('\n', label.Glyphs.GroupBy(static glyph => glyph.Y)
                    .Select(static line => string.Concat(line.Select(static glyph => glyph.Letter))));
                if (language == "ja" && Regex.IsMatch(lines, @"[^\p{P}を]\n\p{IsHiragana}"))
                    faults.Add($"{path}, {label.SceneObject.Name}: {lines} ends a line within a word");
            }
        }
    }
}
