using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct LocalAttrVirtualPosComponent
{
    public Vector3 Value;

    /// <summary>The player moved since the character was last checked for being near.</summary>
    public bool IsDirty;
}
