namespace Quillmark;

/// <summary>What is left of a card's effect: its time, the number of affected enemies, and the heroes whom it helps.</summary>
public sealed class MagicBuffUI : Component
{
    public Picture magicIcon;
    public Label timeLabel, enemyNumLabel;

    /// <summary>Template of a portrait.</summary>
    public SceneObject heroIcon;
    public Table table1, table2;
    public SceneObject enemyRoot;

    [RunTime] public List<Picture> heros = [];
    (float Seconds, int Enemies, int Heroes) shown = (0f, -1, -1);

    public void ApplyInfo(Card? magic)
    {
        if (magic is not { buffRecord: { finalTime: not 0f } record })
        {
            SceneObject.Active = false;
            return;
        }
        SceneObject.Active = true;
        magicIcon.SpriteName = $"{magic.id}";
        var seconds = record.finalTime == -1f ? -1f : MathF.Ceiling(record.finalTime);
        if (seconds != shown.Seconds)
            timeLabel.Text = seconds == -1f ? "NA" : $"{seconds}S";
        enemyRoot.Active = record.enemyCount > 0;
        if (record.enemyCount > 0 && record.enemyCount != shown.Enemies)
            enemyNumLabel.Text = $"X{record.enemyCount}";

        var helped = record.heros ?? [];
        heroIcon.Fill(table2.Transform, heros, helped, static (portrait, hero) => portrait.SpriteName = hero.icon ?? "");
        // Called every frame: lay out the tables only when something has changed.
        if ((helped.Count, record.enemyCount > 0) != (shown.Heroes, shown.Enemies > 0))
        {
            table2.Reposition();
            table1.Reposition();
        }
        shown = (seconds, record.enemyCount, helped.Count);
    }
}
