using Quillmark;
using Quillmark.Soak;
foreach (var mode in Enum.GetValues<BattleMode>())
{
    if (args.Length > 0 && args[0] != mode.ToString()) continue;
    System.Console.WriteLine($"== {mode}");
    var clock = System.Diagnostics.Stopwatch.StartNew();
    var lab = new BattleLab(new LabBattle(mode, 42));
    var over = lab.Run(8000);
    System.Console.WriteLine($"{mode}: over {over} {lab.Hud.ResultScreen} won {lab.Hud.Won} steps {lab.Battle.fixedNum} digest {BattleDigest.Of(lab.Battle):x} {clock.ElapsedMilliseconds} ms; units {lab.Battle.unitList.Count} {string.Join(", ", lab.Reports.TakeLast(3))}");
}
