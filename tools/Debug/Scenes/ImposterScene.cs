using DAraz;
using Halvor.Rendering;
using VeltEngine;
using ZResource;

namespace Orvex.Development;

/// <summary>A tree, and the pictures of it that stand for it far away.</summary>
static class ImposterScene
{
    public static void OpenScene() => Open().Forget();

    static async VeltTask Open()
    {
        await DevelopmentScene.Prepare();
        await ZResLoader.Instance.LoadSceneAsync("scenes/imposter", ZCancelSource.NeverCancelToken);
        ZImposterBakePass.s_genMesh = true;
    }
}
