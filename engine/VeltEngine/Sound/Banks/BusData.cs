using MemoryPack;
using VeltEngine;

namespace Sonvex;

[MemoryPackable]
sealed partial class BusData
{
    [WholeText] public string? Parent;
    /// <summary>In decibels.</summary>
    public float Gain;
    public CurveData[] Curves = [];
    /// <summary>Further decibels while a group is in a state: by group, then by state.</summary>
    public Dictionary<string, Dictionary<string, float>> States = [];
    /// <summary>Seconds from silence to full sound and back. 0: it changes at once.</summary>
    public float Fade;
    /// <summary>Seconds that a room's echo takes to fade. Such a bus gives its echo only.</summary>
    public float Reverb;
}
