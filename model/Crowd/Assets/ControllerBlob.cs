using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>The layers in which bodies of one rig are moved.</summary>
public struct ControllerBlob
{
    public BlobArray<LayerBlob> layers;
    public BlobArray<AvatarMaskBlob> avatarMasks;
}
