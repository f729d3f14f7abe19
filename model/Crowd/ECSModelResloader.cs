using DAraz;
using VeltEngine;
using ZResource;

namespace Orvex.ZGame;

/// <summary>Loads files in scenes that start without the game.</summary>
public sealed class ECSModelResloader : ZMonoSingleton<ECSModelResloader>
{
    bool inited_;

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
        inited_ = false;
        ZResLoader.Instance.UnInit();
        base.UnInit();
    }

    protected override void Update()
    {
        if (inited_)
            ZResLoader.Instance.Update(Time.DeltaTime);
    }

    async VeltTask InitAsync()
    {
        await ZResLoader.Instance.InitAsync();
        inited_ = true;
        EngineConsole.Log("Resloader Init Finished");
    }
}
