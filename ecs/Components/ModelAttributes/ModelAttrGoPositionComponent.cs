using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct ModelAttrGoPositionComponent
{
    public Vector3 Value;

    /// <summary>Where the model stands on the ground.</summary>
    public Vector3 StickPos;
}
