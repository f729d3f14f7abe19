using ZResource;

namespace Halvor.Rendering;

public sealed partial class ZRenderPipelineAsset
{
    const string Address = "render/pipeline";

    /// <summary>Draws everything with the game's pipeline from now on. Without one in the resources the engine's plain one stays.</summary>
    public static async VeltTask Use()
    {
        if (await ZResLoader.Instance.LoadAssetAsync<ZRenderPipelineAsset>(Address, ZCancelSource.NeverCancelToken) is { } asset)
            Current = asset;
    }
}
