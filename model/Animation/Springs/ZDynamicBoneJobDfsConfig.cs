using VeltEngine;

namespace Orvex.ZGame;

/// <summary>The particles of several chains one after the other, each parent before its children.</summary>
public sealed class ZDynamicBoneJobDfsConfig : DataAsset
{
    public List<ParticleInfo> particles = [];
    public List<string> particleTransformArr = [];
}
