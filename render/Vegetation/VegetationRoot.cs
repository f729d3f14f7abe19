namespace Halvor.Rendering;

/// <summary>The small plants of a scene, which came with it, go with it.</summary>
public sealed class VegetationRoot : VeltBehaviour
{
    [SerializeField] string sceneName = "";

    protected override void OnDisable() => ZVegetationMgr.Instance.Unload(sceneName);
}
