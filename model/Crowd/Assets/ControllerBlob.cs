using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>The layers in which bodies of one rig are moved.</summary>
public struct ControllerBlob
{
    public const int MostLayers = 32;

    public BlobArray<LayerBlob> layers;
    public BlobArray<AvatarMaskBlob> avatarMasks;

    /// <summary>Its layers name masks that there are.</summary>
    public bool IsSound()
    {
        foreach (var layer in layers.AsSpan())
            if (layer.avatarMaskIndex < -1 || layer.avatarMaskIndex >= avatarMasks.Length)
                return false;
        return layers.Length <= MostLayers;
    }
}
