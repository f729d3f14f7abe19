/*
 * Hands a scene's own cloud shadow settings to the global pass once, when the component starts.
 * The values are copied into the settings object that the pass shares, and the pass then uploads
 * the scene's own. Nothing happens while the pass is not active at runtime.
 */
namespace Halvor.Rendering;

/// <summary>Gives a scene its clouds' shadows. Their numbers follow the weather from then on.</summary>
public sealed class FarshoreCloudShadow : VeltBehaviour
{
    [SerializeField] ZGlobalCloudShadowSettings m_CloudShadowSettings = new();

    public ZGlobalCloudShadowSettings CloudShadowSettings => m_CloudShadowSettings;

    public void UpdateCloudShadowParams()
    {
        if (!ZGlobalParamsPass.IsRuntimeActive)
            return;
        // The shared object is filled, not replaced, because FarshoreEnvMgr writes the weather's
        // numbers into the same one.
        ZGlobalCloudShadowSettings own = m_CloudShadowSettings, shared = ZGlobalParamsPass.Instance!.CloudShadowSettings;
        (shared.cloudShadowTex, shared.enableCloudShadow, shared.speedX, shared.speedY, shared.scale, shared.intensity) =
            (own.cloudShadowTex, own.enableCloudShadow, own.speedX, own.speedY, own.scale, own.intensity);
        (shared.cloudContrast, shared.cloudBottomUp, shared.blendContrast, shared.blendDistance) = (own.cloudContrast, own.cloudBottomUp, own.blendContrast, own.blendDistance);
        ZGlobalParamsPass.UpdateCloudShadowParams(own);
    }

    protected override void Start() => UpdateCloudShadowParams();
}
