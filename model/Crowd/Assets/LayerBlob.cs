namespace Orvex.ZGame;

public struct LayerBlob
{
    /// <summary>-1 for the whole body.</summary>
    public int avatarMaskIndex;
    public AnimationBlendingMode blendingMode;
}
