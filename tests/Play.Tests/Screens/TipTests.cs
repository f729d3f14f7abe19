/*
 * Sends two tips in one go and waits for the first text, the second and then none, so they must
 * queue and not replace each other.
 */
using static Play.Tests.Scripts;

namespace Play.Tests.Screens;

[Collection(nameof(RunningGame))]
public sealed class TipTests
{
    const int NoWay = 10, NothingToEat = 901;

    /// <summary>
    /// Empty while the view is closed or not ready, so the last wait means that the tips are over.
    /// </summary>
    static string Shown => Eval<string>("local tips = Z.UIMgr.open.tips return tips and tips.isReady and tips.ui.lab_text.text or ''")!;

    [Fact]
    public void Tips_of_one_moment_show_one_after_the_other()
    {
        using var stage = new Stage(withServer: true).Player();
        // Taken from the game's own texts, so the test holds in any language.
        string first = Text("TipNoWay"), second = Text("TipNothingToEat");
        Run($"Z.Events.Send('SHOW_TIPS', {NoWay}) Z.Events.Send('SHOW_TIPS', {NothingToEat})");
        stage.Until(() => Shown == first);
        stage.Until(() => Shown == second);
        stage.Until(() => Shown == "");
    }

    static string Text(string name) => Eval<string>($"return Orvex.Module.StringPoolManager.Lang('{name}')")!;
}
