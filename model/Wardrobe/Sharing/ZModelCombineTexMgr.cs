using DAraz;
using DAraz.Interface;
using Orvex.Utility;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>The textures that were joined from those of single garments.</summary>
public sealed class ZModelCombineTexMgr : ZSingleton<ZModelCombineTexMgr>, ILifecycle, IUpdate
{
    const int MODEL_CACHE_CAPACITY = 4, Smallest = 512;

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

    /// <param name="isPlayer">seen from near</param>
    /// <param name="isUpId">for parts that need one level more</param>
    public static EquipTextureSizeData GetTextureSize(bool isPlayer, bool isUpId = false) => new(Smallest << (isPlayer ? 1 : 0) << (isUpId ? 1 : 0));
}
