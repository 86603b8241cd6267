// Gallery [folder] [kind...]: writes sheets of everything that content draws, to be checked by eye. Kinds: figures people leaders houses icons pictures
// effects maps widgets; all of them when none is named. Needs a display, a virtual one will do.
// Gallery folder moments 1|2|3|4: a boss comes, he falls, the wall falls, it falls and rises, in steps of a tenth of a second.
// Gallery folder cards|cannons|skills|monsters [number...]: what casting them looks like, five pictures each; all of them when no number is given.
// Gallery folder maps [name...]: grounds; all of them when none is named.
// Gallery folder figures [name...]: all that they can do; everybody when no name is given.
// Gallery folder leaders [name...]: how they fight at the head of a team; all heroes when none is named.
// Gallery folder struck [name...]: the same and large enemies, just struck by another leader, as a fight shows them, and at a third of the size.
// Gallery folder crowned [name...]: whoever may lead the enemies, with the crown on and as a blow lifts it off.
// Gallery folder props [name...]: what stands about, or any figures that are named.
// Gallery folder giants [name...]: large enemies as a fight shows them in its great moments, struck, and as small as on a phone.
// Gallery folder hardest [mode...]: each mode when most happens at once, as a player sees it.
// Gallery folder results [mode...]: how a battle's end is told, won and lost.
// Gallery folder film mode second every count [stage]: how a fight of that mode goes on from that second of its count-down, or from its boss on (-1), his
// fall (-2) or his entrance (-3), in so many pictures, so far apart; the campaign (1) in that stage, by somebody who understands its land.
// Gallery folder stages [stage...]: the same for stages of the campaign, 1 to 200.
// Gallery folder things land...: what the player breaks on that land's field, as it comes, waits and breaks.
// Gallery folder stories stage...: each from its beginning to its boss, in five pictures.
// Gallery folder entrances stage...: how its boss comes.
// Gallery folder ripe stage...: when a tap on something of its land counts.
// Gallery folder places [mode...]: writes nothing; tells whether cards and bullets strike whom the picture shows there, and whether one sees everybody
// where he is. When no mode is named: one fight of each scene, and a failure if that isn't so any more.
// Gallery folder fights [name...]: one battle of each kind that is drawn in its own way, in four pictures; the same ones each time.
// Gallery same before after: which pictures of two folders differ, and how much. After a change that shall change nothing, none of "fights" does.
using System.Globalization;
using Quillmark.Gallery;
using Quillmark.Desktop;

if (args is ["same", var before, var after])
    return Same.Compare(before, after);
var folder = args.ElementAtOrDefault(0) ?? "out/gallery";
var kinds = args.Length > 1 ? args[1..] : ["figures", "people", "leaders", "houses", "icons", "pictures", "effects", "maps", "widgets"];
Directory.CreateDirectory(folder);
if (OperatingSystem.IsLinux() && Environment.GetEnvironmentVariable("DISPLAY") == null
    && Environment.GetEnvironmentVariable("WAYLAND_DISPLAY") == null)
{
    Log.Error("There is no display here. A virtual one will do: xvfb-run -a dotnet run --project tools/Gallery");
    return 1;
}
using var window = new GameWindow((64, 64), isHidden: true);
var isRight = true;
using (var sheets = new Sheets(folder))
{
    // Some kinds take numbers, some take names, and all others take neither.
    var (first, rest) = (kinds[0], kinds[1..]);
    Action<int[]>? drawNumbers = first switch
    {
        "cards" or "cannons" or "skills" or "monsters" or "moments" => numbers => sheets.DrawCasts(first, numbers),
        "hardest" or "stages" => numbers => sheets.DrawHardest(first == "stages", numbers),
        "results" => sheets.DrawResults,
        "stories" => sheets.DrawStories,
        "entrances" => sheets.DrawEntrances,
        "ripe" => sheets.DrawRipe,
        "things" => sheets.DrawThings,
        "places" => numbers => isRight = sheets.ComparePlaces(numbers),
        _ => null,
    };
    Action<string[]>? drawNames = first switch
    {
        "maps" when rest.Length > 0 => sheets.DrawMaps,
        "figures" when rest.Length > 0 => sheets.DrawFigures,
        "leaders" => sheets.DrawLeaders,
        "fights" => sheets.DrawFights,
        "struck" => sheets.DrawStruck,
        "crowned" => sheets.DrawCrowned,
        "props" => sheets.DrawProps,
        "giants" => sheets.DrawGiants,
        _ => null,
    };
    if (drawNumbers != null)
    {
        drawNumbers([.. rest.Select(int.Parse)]);
        kinds = [];
    }
    else if (drawNames != null)
    {
        drawNames(rest);
        kinds = [];
    }
    else if (first == "film")
    {
        var numbers = rest.Select(static number => float.Parse(number, CultureInfo.InvariantCulture)).ToArray();
        sheets.DrawFilm((int)numbers[0], numbers[1], numbers[2], (int)numbers[3], numbers.Length > 4 ? (int)numbers[4] : 60);
        kinds = [];
    }
    foreach (var kind in kinds)
        switch (kind)
        {
            case "figures": sheets.DrawFigures([]); break;
            case "people": sheets.DrawPeople(); break;
            case "leaders": sheets.DrawLeaders([]); break;
            case "houses": sheets.DrawHouses(); break;
            case "icons": sheets.DrawIcons(); break;
            case "pictures": sheets.DrawPictures(); break;
            case "effects": sheets.DrawEffects(); break;
            case "maps": sheets.DrawMaps([]); break;
            case "widgets": sheets.DrawWidgets(); break;
            default: Log.Error($"There are no sheets of \"{kind}\""); break;
        }
}
return isRight ? 0 : 1;
