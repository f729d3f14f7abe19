namespace Halvor.Rendering;

/// <summary>What passes know of the camera that is drawn.</summary>
public struct ZCameraData
{
    Matrix4x4 m_ViewMatrix, m_ProjectionMatrix;

    public Camera camera;
    public ZCameraRenderType renderType;
    public RenderTexture? targetTexture;
    /// <summary>Size and format of the inner picture; once that was enlarged, of the large one.</summary>
    public RenderTextureDescriptor cameraTargetDescriptor;
    /// <summary>Size and format in which the scene and its depth are drawn.</summary>
    public RenderTextureDescriptor sceneDescriptor;
    public Rect pixelRect;
    public int pixelWidth, pixelHeight;
    public float aspectRatio, renderScale;
    public CameraKind cameraType;
    /// <summary>The viewport covers the whole target.</summary>
    public bool isDefaultViewport;
    public bool isHdrEnabled;
    /// <summary>An upscaler that collects several frames brings the picture to its size.</summary>
    public bool isSuperSample;
    public SortFlags defaultOpaqueSortFlags;
    public ZScriptableRenderer renderer;

    public readonly bool isSceneViewCamera => cameraType == CameraKind.SceneView;
    public readonly bool isPreviewCamera => cameraType == CameraKind.Preview;
    public readonly bool requireSrgbConversion => GraphicsDevice.DisplayRequiresSrgbConversion;

    public void SetViewAndProjectionMatrix(in Matrix4x4 view, in Matrix4x4 projection) => (m_ViewMatrix, m_ProjectionMatrix) = (view, projection);
    public readonly Matrix4x4 GetViewMatrix(int viewIndex = 0) => m_ViewMatrix;
    public readonly Matrix4x4 GetProjectionMatrix(int viewIndex = 0) => m_ProjectionMatrix;
    public readonly Matrix4x4 GetGPUProjectionMatrix(int viewIndex = 0) => GraphicsDevice.GpuProjection(m_ProjectionMatrix, IsCameraProjectionMatrixFlipped());

    /// <summary>Pictures in textures stand on their head where rows are counted from the top.</summary>
    public readonly bool IsCameraProjectionMatrixFlipped() =>
        GraphicsDevice.TextureOriginTop && (targetTexture is not null || ZScriptableRenderer.current is { } now && now.cameraColorTarget != RenderTargetId.CameraTarget);
}
