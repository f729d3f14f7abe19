using VeltEngine;
using Weftwright.Logic;

namespace EPSerialize;

/// <summary>Flows and the flow debugger's messages as text. <c>replaceNS</c> is for the texts of the flow editor.</summary>
public interface ISerializeInterface
{
    /// <summary>Fills the instance, or makes one. False when the text holds none; unreadable text fails.</summary>
    bool Deserialize<T>(string json, ref T? instance, bool replaceNS);

    bool Serialize<T>(T? instance, out string? json, bool replaceNS);

    bool Serialize<T>(T? instance, out string? json, NamespaceRewrite bReplaceNs);

    bool Deserialize(Type type, string json, ref object? instance, bool replaceNS);

    /// <summary>Never finds anything: the client reads no flow at once.</summary>
    bool DeserializeByPath<T>(string path, ref T? instance, bool replaceNS);

    /// <summary>The flow at an address of the game's data, null when there is none.</summary>
    VeltTask<EPFlow?> DeserializeByPathAsync(string address, uint token, bool replaceNS);
}
