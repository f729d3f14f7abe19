namespace Halvor.Rendering;

/// <summary>One square of a shadow map and the light's view in it.</summary>
public struct ZShadowSliceData
{
    const int DefaultResolution = 1024;

    public Matrix4x4 viewMatrix, projectionMatrix;
    /// <summary>From the world to the texture: x and y from 0 to 1, z the depth to compare with.</summary>
    public Matrix4x4 shadowTransform;
    public int offsetX, offsetY, resolution;
    public ShadowSplitData splitData;

    public void Clear()
    {
        viewMatrix = projectionMatrix = shadowTransform = Matrix4x4.Identity;
        (offsetX, offsetY, resolution) = (0, 0, DefaultResolution);
    }
}
