/*
 * Warms up the listed shader collections and remembers the resource version for which that was
 * done. InitAsync compares the stored version with the present one and goes on only if they
 * differ; Compile then takes the collections in turn, giving the screen a frame whenever the work
 * has taken too long.
 */
using System.Diagnostics;
using DAraz;
using DAraz.Interface;
using Halvor.Plugins;
using VeltEngine;
using ZResource;

namespace Orvex.Core;

/// <summary>Compiles all listed shaders once for each version of the resources, so that play never waits for one.</summary>
public sealed class SVCWarmupProcess : ZSingleton<SVCWarmupProcess>, ILifecycle, IInitAsync
{
    const string RecordKey = "SHADER_VARIANT_WARM_UP", ListAddress = "svcwarmup/shader_warmup_list";
    const int AtOnce = 30, Pause = 100;

    static readonly TimeSpan LongestFrame = TimeSpan.FromMilliseconds(100);

    /// <summary>Resources that came with the program have its version.</summary>
    static string Version => GameContext.ResVersion ?? GameContext.AppVersion;

    public void Init() { }

    public void UnInit() { }

    public async VeltTask InitAsync()
    {
        if (Preferences.GetString(RecordKey) == Version)
            return;
        var list = await ZResLoader.Instance.LoadAssetAsync<ShaderWarmupListAsset>(ListAddress, ZCancelSource.NeverCancelToken);
        // Where the processor draws, programs are made so quickly that nobody waits.
        if (list is { VariantCount: > 0 } && !GraphicsDevice.DrawsWithProcessor)
            await Compile(list);
        // Stored only after the work: a start that is broken off before this begins again next
        // time.
        Preferences.SetString(RecordKey, Version);
        GC.Collect();
    }

    static async VeltTask Compile(ShaderWarmupListAsset list)
    {
        var text = Language.GetText("SVC_WARMUP", "warmup");
        void Show(int done) => UpdaterUI.ShowProgressBar(true, text, (float)done / list.VariantCount, "");

        var done = 0;
        foreach (var collection in list.Collections)
        {
            if (collection)
            {
                var frame = Stopwatch.GetTimestamp();
                // WarmUp tells whether the collection is finished; until then each call counts as
                // 30, an estimate for the bar.
                for (var compiled = 0; !collection!.WarmUp(AtOnce);)
                {
                    Show(done + (compiled += AtOnce));
                    // Goes on within the same frame until over 100 ms have passed: with calls of
                    // 40 ms, the third one ends it.
                    if (Stopwatch.GetElapsedTime(frame) <= LongestFrame)
                        continue;
                    await VeltTask.NextFrame();
                    frame = Stopwatch.GetTimestamp();
                }
                // The true count replaces the estimate, so errors don't add up over collections.
                done += collection.Count;
            }
            Show(done);
            await VeltTask.Delay(Pause);
        }
        UpdaterUI.ShowProgressBar(false, "", 0, "");
    }
}
