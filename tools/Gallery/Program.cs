// Draws sheets of the game's content, to be checked by eye. Needs a display; a virtual one is enough.
//
// Gallery [folder] [kind...]: sheets of everything that content draws. Kinds: figures people leaders houses icons pictures effects maps
// widgets; without a kind, all of them.
// Gallery folder moments 1|2|3|4: a boss's entrance, his death, the wall's fall, its fall and revival, in steps of a tenth of a second.
// Gallery folder cards|cannons|skills|monsters [number...]: what casting them looks like, in five pictures each, or all of them.
// Gallery folder maps [name...]: these grounds, or all of them.
// Gallery folder figures [name...]: all movements of these figures, or of all figures.
// Gallery folder leaders [name...]: how these heroes, or all of them, fight at the head of a team.
// Gallery folder struck [name...]: leaders and large enemies, just struck by another leader, at full size and at a third of it.
// Gallery folder crowned [name...]: all who may lead the enemies, with their crown on, and when a blow lifts it off.
// Gallery folder props [name...]: the things that stand on the maps, or any figures.
// Gallery folder giants [name...]: large enemies in the great moments of a fight, struck, and as small as on a phone.
// Gallery folder hardest [mode...]: each mode at its busiest moment, as a player sees it.
// Gallery folder results [mode...]: the result of each mode, won and lost.
// Gallery folder film mode second every count [stage]: a battle in so many pictures, so many seconds apart. It begins at this second of the
// countdown, or when the boss fights (-1), falls (-2) or enters (-3). The campaign (mode 1) is filmed in the given stage, with a player who
// understands its land.
// Gallery folder stages [stage...]: the same as hardest, for stages 1 to 200 of the campaign.
// Gallery folder things land...: the thing that the player breaks on a land's field: when it appears, a while later, and when it breaks.
// Gallery folder stories stage...: each stage from its beginning to its boss, in five pictures.
// Gallery folder entrances stage...: the entrance of each stage's boss.
// Gallery folder ripe stage...: the moments when a tap on something of the land counts.
// Gallery folder places [mode...]: draws nothing, but measures whether cards and bullets hit the units that the picture shows there, and
// whether all units are drawn where they are. Without a mode, it checks one fight of each scene, and fails if a value is out of bounds.
// Gallery folder fights [name...]: a battle of each scene in four pictures, which are the same each time.
// Gallery same before after: which pictures of two folders differ, and how much. After a change that mustn't change any picture, no picture
// of "fights" may differ.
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
