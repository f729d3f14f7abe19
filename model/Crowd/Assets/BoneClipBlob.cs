using System.Runtime.InteropServices;
using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>What a clip does to one bone.</summary>
[StructLayout(LayoutKind.Sequential, Pack = 4)]
public struct BoneClipBlob
{
    public Hash128 hash;
    public bool isHumanMuscleClip;
    public BlobArray<AnimationCurve> animationCurves;
}
