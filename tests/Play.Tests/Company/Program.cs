/*
 * Runs a whole client in a process of its own, led by lines on standard input. Main signs in, then
 * takes one frame for each line it reads and writes one answer, so the two processes stay in step.
 * Witness gathers what happens to the monster between the questions. The loop ends when the input
 * is closed.
 */
using Client.Tests;
using Orvex;
using Orvex.Core;
using Orvex.Utility;
using VeltEngine;

namespace Play.Tests.Company;

/// <summary>The other side of <see cref="SecondClient"/>.</summary>
static class Program
{
    const float Frame = 0.01f, DrawnFrame = 0.04f;

    static int Main(string[] args)
    {
        // Account and drawing options may follow these four; anything else ends with code 2.
        if (args is not [SecondClient.Argument, var address, var monster, var data, ..])
            return 2;
        // Has to come before the game starts, which may read its files from there.
        if (data != "")
            Application.PersistentDataPath = data;
        // The real output is kept for answers alone. Anything else printed there would be taken by
        // the other side as the answer to a deed.
        var answers = Console.Out;
        Console.SetOut(TextWriter.Null);
        var isDrawn = args.Contains(SecondClient.Drawn);
        using IDisposable game = isDrawn ? new ShownClient() : new RunningGame();
        GameContext.ServerAddr = address;
        LuaClient.GetMainState().Run("Z.UIMgr:Close('sign_in') StartCoroutine(function() require('login.session').Start('', 1, 1) end)", "@test");
        using var witness = new Witness(long.Parse(monster));
        KeyCode[] held = [];
        for (var frame = 0; Console.ReadLine() is { } deed; frame++)
        {
            ZServerTime.Instance.ForceSyncServerTime();
            // Pressed at frames 0, 20, 40 and released at 10, 30, 50, so each click lasts ten
            // frames.
            if (deed == SecondClient.Fight && frame % 10 == 0)
                Input.Push(new(frame % 20 == 0 ? InputKind.MouseDown : InputKind.MouseUp, 0, 0, 0, 0));
            // A deed without keys gives an empty list, which releases whatever the last one held.
            // Only differences are pushed, so a key held over many frames goes down once.
            KeyCode[] keys = deed.StartsWith(SecondClient.Keys) ? [.. deed[SecondClient.Keys.Length..].Split(' ').Select(Enum.Parse<KeyCode>)] : [];
            foreach (var key in keys.Except(held))
                Push(key, true);
            foreach (var key in held.Except(keys))
                Push(key, false);
            held = keys;
            Line.Settle();
            EngineHost.Step(isDrawn ? DrawnFrame : Frame);
            Line.Settle();
            witness.Look();
            // A deed that matches no prefix reaches Tell as an item id. An empty answer to rest,
            // fight or keys means that the monster is not there yet.
            answers.WriteLine(deed.StartsWith(SecondClient.Script) ? Scripts.Eval<string>(deed[1..]) : deed is SecondClient.Rest or SecondClient.Fight || keys.Length > 0 ? witness.IsThere ? SecondClient.Ready : ""
                : deed.StartsWith(SecondClient.Trace) ? Traces.Of(long.Parse(deed[SecondClient.Trace.Length..]))
                : deed.StartsWith(SecondClient.Look) ? Witness.Describe(long.Parse(deed[SecondClient.Look.Length..])) : witness.Tell(deed));
        }
        return 0;
    }

    static void Push(KeyCode key, bool isDown) => Input.Push(key >= KeyCode.Mouse0
        ? new(isDown ? InputKind.MouseDown : InputKind.MouseUp, 0, key - KeyCode.Mouse0, 0, 0) : new(isDown ? InputKind.KeyDown : InputKind.KeyUp, 0, (int)key, 0, 0));
}
