using MemoryPack;
using VeltEngine;

namespace Sonvex;

/// <summary>One sound. Its file is a fixed one, one of several, one that a switch chooses, or one that the caller brings.</summary>
[MemoryPackable]
sealed partial class SoundData
{
    [WholeText] public string Bus = "";
    [WholeText] public string? File;
    public string[] Random = [];
    [WholeText] public string? Switch;
    /// <summary>Files by values of the switch; the empty one is for all others.</summary>
    public Dictionary<string, string> Cases = [];
    [WholeText] public string? External;
    public bool Loop;
    /// <summary>Read while it plays.</summary>
    public bool Stream;
    /// <summary>In decibels.</summary>
    public float Gain;
    /// <summary>Each play is higher by a random number of hundredths of a half-tone between the two.</summary>
    public float[] Pitch = [];
    /// <summary>Metres to the place where it is no longer heard. 0: it has no place.</summary>
    public float Range;
    /// <summary>How many may sound at once before the oldest gives way. 0: any number.</summary>
    public int Limit;
    /// <summary>Who asks for it while it sounds takes it over.</summary>
    public bool Once;
    /// <summary>Seconds between two rounds of a loop, which then ends softly. For as long it also goes on unheard after an event has stopped it.</summary>
    public float Rest;
    public CurveData[] Curves = [];

    /// <summary>One of several files.</summary>
    internal string? Choose(SoundObject on) => Random.Length == 0 ? File : Random[on.Turns.Next(this, Random.Length)];

    public IEnumerable<string> Files() => Random.Concat(Cases.Values).Concat(File == null ? [] : [File]);
}
