namespace Quillmark.Game.Tests;

/// <summary>What the player hears from the title to the end of a battle, recorded by a fake speaker.</summary>
public sealed class SoundTests : IDisposable
{
    sealed class Ear : ISpeaker
    {
        public List<string> Heard { get; } = [];
        public void Play(AudioSource source) => Heard.Add((source.Loop ? "music " : "voice ") + source.Clip!.Name);
        public void Stop(AudioSource source) => Heard.Add("stop");
        public void PlayOnce(AudioClip clip, float volume, float side) =>
            Heard.Add(FormattableString.Invariant($"{clip.Name} {volume:0.##}"));
        public void Prepare(AudioClip clip) { }

        public string[] Take()
        {
            string[] all = [.. Heard];
            Heard.Clear();
            return all;
        }
    }

    readonly GameRun game = new GameRun().StartServices();
    readonly Ear ear = new();

    public SoundTests() => Audio.Speaker = ear;

    public void Dispose() => game.Dispose();

    SoundManager Sounds => Managers.Sound!;

    [Fact]
    public void EveryMomentHasItsSound()
    {
        game.Start().LogIn("Ada");
        Assert.Equal(["music title", "button 1", "stop", "music town"], ear.Take());
        string[] Of(string call)
        {
            game.Script($"SoundManager.{call}");
            return ear.Take();
        }
        game.Script("GameData.battleSceneName = 'Land05'");
        Assert.Equal(["stop", "music battle_snow"], Of("PlaySmallBattle()"));
        Assert.Equal(["warning 1"], Of("PlayBattleWarn()"));
        Assert.Equal(["stop", "music boss"], Of("PlayBossBattle()"));
        Assert.Equal(["card_fire 1"], Of("PlayUseCard(3)"));
        Assert.Equal(["voice call_islands"], Of("PlayUseSkill(104012)"));
        Assert.Empty(Of("PlayUseSkill(100012)"));
        Assert.Equal(["stage_won 1"], Of("PlayBattleWin()"));
        GameData.BattleMode = BattleMode.Hero;
        Assert.Equal(["victory 1"], Of("PlayBattleWin()"));
        Assert.Equal(["star1 1"], Of("PlayerMusic('Winstar')"));
        Assert.Equal(["star2 1"], Of("PlayerMusic('Winstar')"));
        Assert.Equal(["defeat 1"], Of("PlayBattleFail()"));
        game.Script("for id in pairs(GetTableData('HeroConfig')) do SoundManager.Effect(SoundManager.CallOf(id)) end");
        Assert.Equal(8, ear.Take().Distinct().Count());
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData("PlayBattleWin()", "stage_won 1")]
    [InlineData("PlayBattleFail()", "defeat 1")]
    public void WhoStaysToReadTheResultHearsMusicAgain(string end, string piece)
    {
        game.Start().LogIn("Ada");
        game.Script("SoundManager.Music('boss')");
        ear.Take();
        game.Script($"SoundManager.{end}");
        GameRun.Frames((int)(13f / Clock.Step));
        Assert.Equal([piece, "stop", "music town"], ear.Take());

        game.Script($"SoundManager.{end}");
        game.Script("SoundManager.Music('battle')");
        GameRun.Frames((int)(13f / Clock.Step));
        Assert.Equal([piece, "stop", "music battle"], ear.Take());
    }

    [Fact]
    public void TheFieldIsSilentBehindAResult()
    {
        game.Start().LogIn("Ada").Fight(BattleMode.Normal);
        game.UntilBattle();
        var field = new Vector3(5f, 0f, 0f);
        ear.Take();
        Audio.PlayNamed!("heal", field);
        Assert.Single(ear.Take());
        Hud.OfBattle!.resultRoot.SceneObject.Active = true;
        ear.Take();
        Audio.PlayNamed("heal", field);
        Assert.Empty(ear.Take());
        Audio.PlayNamed("button", Vector3.Zero);
        Assert.Single(ear.Take());
    }

    [Fact]
    public void SettingsAreKeptAndHeardAtOnce()
    {
        game.Start().LogIn("Ada");
        Assert.True(Sounds.CanPlayBackSound() && Sounds.CanPlaySoundEffect());
        ear.Take();
        game.Script("SoundManager.SetVolumes(0, .5)");
        Assert.Equal(["stop", "coins 0.5"], ear.Take());
        Assert.Equal(0f, Preferences.GetFloat(AppConst.AppPrefix + "BackSound", 1f));
        Assert.Equal(0.5f, Preferences.GetFloat(AppConst.AppPrefix + "SoundEffect", 1f));
        Sounds.SetBackSound(0f);
        game.Script("SoundManager.Music('battle')");
        Assert.Empty(ear.Take());
        Sounds.EnterLogin();
        game.Script("SoundManager.Music('battle')");
        Assert.Equal(["music battle"], ear.Take());
        game.Script("SoundManager.SetVolumes(1, 0)");
        game.Script("SoundManager.Effect('button')");
        Assert.Empty(ear.Take());
    }

    [Fact]
    public void ManagerRepeatsFadesAndKeepsWhatPlays()
    {
        game.Start().LogIn("Ada");
        ear.Take();
        Sounds.PlaySound("button", "", 0.5f, 0, 3);
        Sounds.PlaySound("coins", "", 1f, 0, 1);
        GameRun.Frames(60);
        Assert.Equal(["button 0.5", "coins 1", "button 0.5", "button 0.5"], ear.Take());

        Sounds.PlayBacksound("Music/town", true);
        Assert.Empty(ear.Take());
        Sounds.PlayBacksound("Music/town", false);
        Sounds.PlayBacksound("Music/boss", true);
        Assert.Equal(["stop", "music boss"], ear.Take());

        Sounds.PlayHeroSound("call_north", "", 1f);
        Sounds.StopHeroMusic();
        Sounds.PlayHeroSound("call_east", "", 1f);
        Assert.Equal(["voice call_north", "stop", "voice call_east"], ear.Take());
    }
}
