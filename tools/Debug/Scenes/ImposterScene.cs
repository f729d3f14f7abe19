using DAraz;
using Halvor.Rendering;
using VeltEngine;
using ZResource;

namespace Orvex.Development;

/// <summary>Captures a tree, and shows beside it what stands for it far away.</summary>
static class ImposterScene
{
    const string Address = "scenes/imposter";

    public static void OpenScene() => Open().Forget();

    static async VeltTask Open()
    {
        await DevelopmentScene.Prepare();
        await ZResLoader.Instance.LoadSceneAsync(Address, ZCancelSource.NeverCancelToken);
        DevelopmentScene.AddLight();
        ZImposterBakePass.s_genMesh = true;
    }
}
