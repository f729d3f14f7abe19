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
    /// <summary>The slice's number among the views that ground is chosen for, -1 without any.</summary>
    public int terrainView;

    public void Clear()
    {
        viewMatrix = projectionMatrix = shadowTransform = Matrix4x4.Identity;
        (offsetX, offsetY, resolution, terrainView) = (0, 0, DefaultResolution, -1);
    }
}
