using Orvex.ZGame;
using VeltEngine;

namespace Magic;

// What clips tell of the poses of bodies, hair and weapons.

public sealed class ActionChange
{
    public float progress;
    /// <summary>Seconds into the clip.</summary>
    public float simpleTime;
    public AnimationClip? clip, hairClip;
    public bool hasHairAction;
    public EModelBelongFlags modelBelongFlags;
}

/// <summary>Where a clip stands that poses one thing.</summary>
public abstract class PoseChange
{
    public float progress;
    public AnimationClip? clip;
}

public sealed class HairActionChange : PoseChange;

public sealed class HurtActionStart
{
    public float progress;
}

public sealed class HurtAction : PoseChange;

public abstract class TurnablePoseChange : PoseChange
{
    /// <summary>Played backwards.</summary>
    public bool upend;
}

public sealed class WeaponActionChange : TurnablePoseChange;

public sealed class ShowModelActionChange : TurnablePoseChange;

public sealed class ModelReplaceChange
{
    public ModelReplaceShowData? data;
    public bool reset;
}

public sealed class FreeModelChange
{
    public FreeModelShowData? data;
    public bool reset;
}

public sealed class WeaponCtrlData
{
    public bool isSecond;
    public string? weaponAttach;
    public Vector3 offset, eulerAngle, scale = Vector3.One;
    public AnimationClip? weaponIdle;
}
