namespace Halvor.Rendering;

/// <summary>Hands the dome that it stands on to the pass that draws the sky.</summary>
public sealed class ZEnvSkyboxExt : VeltBehaviour
{
    [SerializeField] bool renderSkybox = true;
    [SerializeField] float angleY;
    [SerializeField] FarshoreEnvMgr? dependencyEnvMgr_;
    ZSkyBoxPass? pass;

    protected override void OnEnable() => HandOver();

    /// <summary>The pass may come later than the scene, and anew.</summary>
    protected override void Update()
    {
        if (!ReferenceEquals(pass, ZSkyBoxPass.Instance))
            HandOver();
    }

    protected override void OnDisable()
    {
        if (pass is not null)
            (pass.SkyMesh, pass.SkyMaterial, pass.AngleY) = (null, null, 0);
        pass = null;
    }

    void HandOver()
    {
        pass = ZSkyBoxPass.Instance;
        if (pass is null)
            return;
        if (!renderSkybox)
        {
            pass.SkyMesh = null;
            return;
        }
        dependencyEnvMgr_ ??= GetComponentInParent<FarshoreEnvMgr>();
        (pass.SkyMesh, pass.SkyMaterial, pass.AngleY) = (GetComponent<MeshFilter>()?.SharedMesh, dependencyEnvMgr_?.GetCurrentSkyboxMaterial, angleY);
        if (GetComponent<MeshRenderer>() is { } renderer)
            renderer.Enabled = false;
    }
}
