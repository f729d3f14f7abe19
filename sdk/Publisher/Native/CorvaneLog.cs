using VeltEngine;

namespace COM.Corvane.SDK;

/// <summary>What passes between the game and the publisher's library. Messages go through <see cref="PublisherJson.Masked(string)"/> before.</summary>
static class CorvaneLog
{
    public static void Print(string msg) =>
        EngineConsole.Write(LogKind.Log, false, $"---------CorvaneVelt Start Log ---------\n{msg}\n---------Corvane Velt End Log---------");

    public static void Error(string msg) =>
        EngineConsole.LogError($"---------CorvaneVelt Start Error ---------\n{msg}\n---------Corvane Velt End Error---------");
}
