/*
 * Brings up the resource loader with this singleton and hands it each frame's time once InitAsync,
 * which Init starts without waiting for it, has set IsReady.
 */
using ZResource;

namespace Orvex.ZGame;

/// <summary>Loads files in scenes that start without the game.</summary>
public sealed class ECSModelResloader : ZMonoSingleton<ECSModelResloader>
{
    /// <summary>Files can be asked for.</summary>
    public bool IsReady { get; private set; }

    public override bool Init()
    {
        EngineConsole.Log("Resloader Init");
        ZResLoader.Instance.Init();
        InitAsync().Forget();
        return base.Init();
    }

    public override void UnInit()
    {
        EngineConsole.Log("Resloader UnInit");
        // Cleared before the loader goes down, so that Update no longer reaches it.
        IsReady = false;
        ZResLoader.Instance.UnInit();
        base.UnInit();
    }

    protected override void Update()
    {
        if (IsReady)
            ZResLoader.Instance.Update(Time.DeltaTime);
    }

    async VeltTask InitAsync()
    {
        await ZResLoader.Instance.InitAsync();
        IsReady = true;
        EngineConsole.Log("Resloader Init Finished");
    }
}
