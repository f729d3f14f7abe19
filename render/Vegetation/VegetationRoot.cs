namespace Halvor.Rendering;

/// <summary>Lets the small plants of a scene grow while it is there.</summary>
public sealed class VegetationRoot : VeltBehaviour
{
    [SerializeField] string sceneName = "";

    protected override void OnEnable() => ZVegetationMgr.Instance.Preload(sceneName, 0).Forget();

    protected override void OnDisable() => ZVegetationMgr.Instance.Unload(sceneName);
}
