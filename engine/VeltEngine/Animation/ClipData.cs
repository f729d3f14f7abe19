using MemoryPack;

namespace VeltEngine;

/// <summary>A clip as bundles store it.</summary>
[MemoryPackable]
sealed partial class ClipData
{
    public float Length, FrameRate = 30, ReferenceTime;
    public bool IsLooping;
    public ClipTrack[] Tracks = [];
}
