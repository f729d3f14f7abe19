using VeltEngine;

namespace Orvex.ZGame;

/// <summary>How an impulse runs through the camera.</summary>
public sealed class ZShowDataCamera : DataAsset
{
    public ImpulseDefinition? impulseDefinition;
}
