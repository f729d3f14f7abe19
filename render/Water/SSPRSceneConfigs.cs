/*
 * Plain serialized values with defaults, held by ZWaterSsprRenderPass as sceneConfigs.
 */
namespace Halvor.Rendering;

[Serializable]
public sealed class SSPRSceneConfigs
{
    public Mesh? skyMesh;
    public Material? skyMat;
    public float offsetScale = 2.5f, waterHeight, fade0, fade1 = 0.3f;
}
