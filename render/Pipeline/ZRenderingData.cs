namespace Halvor.Rendering;

/// <summary>Everything that passes get for one camera of one frame.</summary>
public struct ZRenderingData
{
    public CullingResults cullResults;
    public ZCameraData cameraData;
    public ZLightData lightData;
    public PerObjectData perObjectData;
    public bool supportsDynamicBatching;
}
