using Orvex;

namespace Play.Tests;

/// <summary>What the screens and the card of the quest know, and what only they can do.</summary>
static class Scripts
{
    /// <summary>Step of the sample quest that the player is shown; 0 without it.</summary>
    public static uint ShownStep => ShownStepOf(1);

    public static uint ShownStepOf(uint quest) => (uint)Eval<int>($"return require('data.quest_data').steps[{quest}] or 0");

    /// <summary>A talk waits for an answer.</summary>
    public static bool IsAsked => Eval<int>("local talk = Z.UIMgr.open.talk return talk and talk.isReady and talk.ui.list_answers.Scenode.ActiveSelf and #talk.rows.items or 0") > 0;

    public static void Run(string script) => LuaClient.GetMainState().Run(script, "@test");

    public static T? Eval<T>(string script)
    {
        Run($"function eval() {script} end");
        using var eval = LuaClient.GetMainState().GetFunction("eval")!;
        return eval.Invoke<T>();
    }
}
