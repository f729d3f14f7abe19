using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>A limb that is led.</summary>
public struct TwoBoneIKComponent : IBufferElement, IEnableable
{
    public TwoBoneIKTag tag;

    /// <summary>Its bones: the end, the joint and the beginning.</summary>
    public int hint, mid, upper;

    /// <summary>Feet lie on slopes.</summary>
    public bool hasToe;

    /// <summary>Where the end goes in the world, zero for nowhere, and the slope there.</summary>
    public Vector3 hintPos, hintNormal;

    /// <summary>To where the joint bends, as the bone above it has it; zero for as the clips bend it.</summary>
    public Vector3 midPos;

    /// <summary>Where the clips had the end and the joint.</summary>
    public Vector3 hintOrgPos, midOrgPos;
    public float weight, bodyWeight;

    /// <summary>From the end to the sole.</summary>
    public float bottomOffset;
}
