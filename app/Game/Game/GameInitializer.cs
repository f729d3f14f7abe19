using System.Diagnostics;
using DAraz;
using DAraz.Interface;
using Halvor.Plugins;
using VeltEngine;

namespace Orvex.Core;

/// <summary>
/// Runs what starts slowly: one after another and at most one a frame, so that the screen of the start keeps moving.
/// An initializer that fails ends the start at its place.
/// </summary>
/// <param name="failed">Tells the player why the start ends.</param>
public sealed class GameInitializer(IReadOnlyList<IInitAsync> initializers, Func<VeltTask> failed)
{
    bool onInitGame_;
    bool allowTriggerNew_;
    int initStep_;

    /// <summary>Needs a call of <see cref="Update"/> in every frame.</summary>
    public async VeltTask Run()
    {
        initStep_ = 0;
        allowTriggerNew_ = onInitGame_ = true;
        while (onInitGame_)
            await VeltTask.NextFrame();
    }

    public void Update()
    {
        if (!onInitGame_ || !allowTriggerNew_)
            return;
        allowTriggerNew_ = false;
        // Behind the last one the bar is full.
        UpdaterUI.ShowProgressBar(true, Language.GetText("SYSTEM_INITIALIZE", ""), initStep_ < initializers.Count ? (float)initStep_ / initializers.Count : 1, "");
        if (initStep_ < initializers.Count)
        {
            // Where it would not pay, it would only hold up the start.
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Optimized, blocking: false);
            Start(initializers[initStep_++]).Forget();
        }
        else
        {
            GlobalParameters.ForceCollectGarbage();
            onInitGame_ = false;
        }
    }

    async VeltTask Start(IInitAsync initializer)
    {
        var name = initializer.GetType().Name;
        ZDebug.LogProduct($"begin init {name}");
        var start = Stopwatch.GetTimestamp();
        try
        {
            await initializer.InitAsync();
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, e.Message);
            await failed();
            return;
        }
        ZDebug.LogProduct($"end init {name}: {Stopwatch.GetElapsedTime(start).TotalMilliseconds:0} ms");
        allowTriggerNew_ = true;
    }
}
