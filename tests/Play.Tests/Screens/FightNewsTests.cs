/*
 * Sends fight events through Lua and checks what the screen makes of them. Each test sends the
 * event that shows something, waits until it is there, then sends the one that ends it and waits
 * until it is gone.
 */
using static Play.Tests.Scripts;

namespace Play.Tests.Screens;

/// <summary>What skills and buffs tell the player on the screen.</summary>
[Collection(nameof(RunningGame))]
public sealed class FightNewsTests
{
    const int Slam = 1203;

    /// <summary>
    /// Gives an empty text while the view is closed or not ready, so a wait for a text goes on
    /// instead of failing.
    /// </summary>
    static string Warning => Eval<string>("local danger = Z.UIMgr.open.danger return danger and danger.isReady and danger.ui.lab_name.text or ''")!;

    [Fact]
    public void Who_is_about_to_be_struck_reads_by_what()
    {
        using var stage = new Stage(withServer: true).Player();
        Run($"Z.Events.Send('ShowSkillWarning', 1, 1, true, {Slam})");
        // Compared with the text from the same language pool, so the test doesn't depend on the
        // wording.
        stage.Until(() => Warning == Eval<string>("return Orvex.Module.StringPoolManager.Lang('SkillSlam')"));
        Run("Z.Events.Send('HideSkillWarning')");
        stage.Until(() => Warning == "");
    }

    [Theory]
    [InlineData("combat.ui.attack.eff_deed", "'OnUIPlayEffect', 0, 1, 'ui/effects/ready'")]
    [InlineData("character.ui.eff_profession", "'OnUIPlayProfessionBuffEffect', 'ui/effects/protected'")]
    public void An_effect_plays_on_its_part_until_it_is_over(string part, string news)
    {
        using var stage = new Stage(withServer: true).Player();
        // The first piece of the path names the view to open: combat.ui.attack.eff_deed gives
        // combat.
        var view = part.Split('.')[0];
        Run($"Z.UIMgr:Open('{view}')");
        stage.Until(() => Eval<bool>($"local view = Z.UIMgr.open.{view} return view ~= nil and view.isReady == true"));
        // The news is the start of an argument list; the last argument added here switches the
        // effect on or off.
        Run($"Z.Events.Send({news}, true)");
        stage.Until(() => IsPlaying());
        Run($"Z.Events.Send({news}, false)");
        stage.Until(() => !IsPlaying());
        Run($"Z.UIMgr:Close('{view}')");

        bool IsPlaying() => Eval<bool>($"return Z.UIMgr.open.{part}.HasActiveEffectGo");
    }
}
