using ZPhysx;

namespace VeltEngine.Physics;

/// <summary>Only kept: characters are moved by the client.</summary>
sealed class SceneController : SceneItem
{
    public Vector3 Position;
    public CCTDesc Description;
}
