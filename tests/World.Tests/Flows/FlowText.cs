/*
 * Turns flow text into the bytes that the game reads and serves them from memory by address, in
 * place of the game's files.
 */
using System.Text.Json;
using System.Text.Json.Serialization;
using MemoryPack;
using Orvex.Utility;
using VeltEngine;
using Weftwright.Logic;

namespace World.Tests.Flows;

/// <summary>Flow files made from text as the content builder makes them, and read as the game reads them.</summary>
sealed class FlowText : Dictionary<string, byte[]>, IGameFiles
{
    /// <summary>
    /// Enum values must be written as names; a number is refused.
    /// </summary>
    static readonly JsonSerializerOptions options = new() { IncludeFields = true, Converters = { new FlowConverter(), new JsonStringEnumConverter(allowIntegerValues: false) } };

    /// <summary>
    /// Replaces the one global source, so the newest instance serves all loads.
    /// </summary>
    public FlowText() => GameFiles.Source = this;

    public static byte[] Build(string text) => MemoryPackSerializer.Serialize(JsonSerializer.Deserialize<IEPFlow>(text, options));

    public EPFlow Make(string text)
    {
        // The first flow gets bin/flow/0, the next bin/flow/1.
        var address = $"bin/flow/{Count}";
        Add(address, Build(text));
        return EPFlowCacheMgr.Instance.CreateFlowAsync(address, 1).GetAwaiter().GetResult()!;
    }

    public Stream? ReadStream(string fileName) => null;

    /// <summary>
    /// The task is already complete, so GetResult in Make need not wait.
    /// </summary>
    public VeltTask<LoadedText?> LoadTextAsync(string address, uint token, bool allowFail) =>
        VeltTask<LoadedText?>.FromResult(TryGetValue(address, out var bytes) ? new LoadedText(bytes) : null);

    public void ReleaseText(LoadedText text) { }
}
