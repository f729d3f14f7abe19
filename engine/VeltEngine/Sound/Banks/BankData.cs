using System.Text.Json.Serialization;
using MemoryPack;

namespace Sonvex;

/// <summary>What authors write about the sounds of a bank, and what the build adds.</summary>
[MemoryPackable]
sealed partial class BankData
{
    public Dictionary<string, BusData> Buses = [];
    public Dictionary<string, SoundData> Sounds = [];
    public Dictionary<string, ActionData[]> Events = [];
    /// <summary>Their values until somebody sets others.</summary>
    public Dictionary<string, float> Parameters = [];

    /// <summary>There is one of it for each language.</summary>
    [JsonIgnore] public bool IsOfLanguage;
    /// <summary>Sounds in the bank, by the names of their files.</summary>
    [JsonIgnore] public Dictionary<string, byte[]> Media = [];
    /// <summary>Sounds that are read while they play: numbers of the files.</summary>
    [JsonIgnore] public Dictionary<string, uint> Streams = [];
    /// <summary>Only in the first bank: which bank has an event.</summary>
    [JsonIgnore] public Dictionary<string, string> Index = [];

    readonly Dictionary<string, MemoryMedia> opened = [];

    /// <summary>A sound in the bank, one for all who play it.</summary>
    internal MemoryMedia Open(string file) => opened.TryGetValue(file, out var media) ? media : opened[file] = new(new(Media[file]));
}
