using VeltEngine;
using VeltEngine.Timeline;

namespace Orvex.ZGame.Timeline;

/// <summary>Where the effect of a clip hangs.</summary>
[Serializable]
public sealed class ExtraBindingEffect : ExtraBindingItem
{
    public ControlTrackClip? BindingKey;

    /// <summary>For whoever edits the cutscene: what follows what. When it plays, the names of tracks and the references of clips say it.</summary>
    public EEffectFollowType FollowType;
    public Scenode? SourceObject;

    /// <summary>On the body, or on a weapon.</summary>
    public EMountPointType MountPointType;

    /// <summary>The bone or point that it follows; none for an effect that stays where it is.</summary>
    public string? ParentObject;

    public Vector3 OffsetPosition, OffsetRotation;

    /// <summary>The offset turns with what it follows.</summary>
    public bool IsLocal;

    public bool DisableRotate;
}
