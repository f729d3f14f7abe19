using MemoryPack;
using VeltEngine;

namespace Sonvex;

/// <summary>A step of an event: names the one sound that it starts, or those that it stops, pauses or resumes wherever they play.</summary>
[MemoryPackable]
sealed partial class ActionData
{
    public const string All = "*";

    [WholeText] public string? Play, Stop, Pause, Resume;
    /// <summary>Starts one of these, and never the same twice in a row.</summary>
    public string[] Random = [];
    /// <summary>Milliseconds that stopping takes.</summary>
    public int Fade;

    /// <summary>The sound that it starts this time, if any.</summary>
    internal string? Choose(SoundObject on) => Random.Length == 0 ? Play : Random[on.Turns.Next(this, Random.Length)];
}
