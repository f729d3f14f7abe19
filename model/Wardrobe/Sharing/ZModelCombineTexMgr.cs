using DAraz;
using DAraz.Interface;
using Orvex.Utility;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>The textures that were joined from those of single garments.</summary>
public sealed class ZModelCombineTexMgr : ZSingleton<ZModelCombineTexMgr>, ILifecycle, IUpdate
{
    const int MODEL_CACHE_CAPACITY = 4;

    int lastBuildFrame = -1;

    public SharedResults<ModelCombineTexData> Textures { get; } = new(MODEL_CACHE_CAPACITY);

    public void Init() => Textures.Init();

    public void Update(float deltaTime) => Textures.Update();

    public void UnInit() => Textures.UnInit();

    /// <summary>Joining takes time: only one model does so in a frame.</summary>
    public async VeltTask WaitForApply(ZCancelSource cancelSource)
    {
        while (lastBuildFrame == Time.FrameCount)
            await ZTaskUtils.Yield(cancelSource.CreateToken());
        lastBuildFrame = Time.FrameCount;
    }

    /// <summary>The side of joined textures.</summary>
    /// <param name="isPlayer">seen from near</param>
    public static int GetTextureSize(bool isPlayer) => isPlayer ? 1024 : 512;
}
