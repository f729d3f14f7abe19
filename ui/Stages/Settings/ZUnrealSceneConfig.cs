using VeltEngine;

namespace Orvex.ZUi;

/// <summary>How the stage's camera looks at a scene.</summary>
public sealed class ZUnrealSceneConfig : DataAsset
{
    /// <summary>The camera's way round the figure in degrees, and its height from 0 to 1.</summary>
    public float XAxis, YAxis = 0.5f;
    public float fov = 30;
    public Vector3 lookAtPos;
    public float CameraZoom = 4;
    /// <summary>The last two numbers are the heights looked at from near and from afar.</summary>
    public List<Vector4> ZoomAutoChangeLookAtParams = [];
    /// <summary>By models: what they add to these heights.</summary>
    public LookHeights ZoomAutoChangeLookAtDict = [];
    /// <summary>Moves of the camera by the names that scripts give them.</summary>
    public CameraMoves LookAtCameraList = [];

    public sealed class LookHeights : StoredDictionary<int, Vector2, LookHeight>;
    public sealed class LookHeight : ValueStorage<Vector2>;
    public sealed class CameraMoves : StoredDictionary<string, CameraConfigIds, CameraMove>;
    public sealed class CameraMove : ValueStorage<CameraConfigIds>;
}
