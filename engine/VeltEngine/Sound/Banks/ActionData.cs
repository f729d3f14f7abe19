using MemoryPack;

namespace Sonvex;

/// <summary>A step of an event: names the one sound that it starts, or those that it stops, pauses or resumes wherever they play.</summary>
[MemoryPackable]
sealed partial class ActionData
{
    public const string All = "*";

    public string? Play, Stop, Pause, Resume;
    /// <summary>Milliseconds that stopping takes.</summary>
    public int Fade;
}
