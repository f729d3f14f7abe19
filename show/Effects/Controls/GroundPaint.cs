using Halvor.Rendering;
using VeltEngine;

namespace Orvex.ZEffect;

/// <summary>For effects that are painted on the ground: while they show there is a copy of the depth, which tells them where it is.</summary>
public sealed class GroundPaint : VeltBehaviour
{
    protected override void OnEnable() => ZCopyDepthPass.Retain();
    protected override void OnDisable() => ZCopyDepthPass.Release();
}
