/*
 * Turns objects into JSON text and back with Newtonsoft.Json, and loads whole flows from the
 * game's files. The generic methods lead to the untyped Deserialize and to the Serialize that
 * takes a mode, and both get a new serializer from Create, so calls share nothing but the contract
 * resolver. DeserializeByPathAsync chooses between MemoryPack and JSON by the address and gives
 * the asset back when it is done.
 */
using DAraz;
using MemoryPack;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;
using Orvex.Utility;
using VeltEngine;
using Weftwright.Logic;

namespace EPSerialize;

/// <summary>Any thread may use it: every call has a serializer of its own.</summary>
sealed class PlenaformImp : ISerializeInterface
{
    /// <summary>
    /// Addresses that begin with this, in exactly this case, hold MemoryPack data; others hold
    /// JSON.
    /// </summary>
    const string BinaryAddress = "bin";

    public bool Deserialize<T>(string json, ref T? instance, bool replaceNS)
    {
        // A struct is boxed here, so the caller's value changes only through the assignment below,
        // after success.
        object? filled = instance;
        if (!Deserialize(typeof(T), json, ref filled, replaceNS))
            return false;
        instance = (T?)filled;
        return true;
    }

    public bool Deserialize(Type type, string json, ref object? instance, bool replaceNS)
    {
        using var reader = new JsonTextReader(new StringReader(json));
        var serializer = Create(ModeOf(replaceNS));
        // An empty text has no token and the text null has a Null token: both answer false and
        // leave the instance as it was.
        if (!reader.Read() || reader.TokenType is JsonToken.Null)
            return false;
        // A boxed struct is made anew, while an existing object is filled in place and keeps the
        // members that the text does not mention.
        if (instance == null || type.IsValueType)
            instance = serializer.Deserialize(reader, type);
        else
            serializer.Populate(reader, instance);
        return instance != null;
    }

    public bool Serialize<T>(T? instance, out string? json, bool replaceNS) => Serialize(instance, out json, ModeOf(replaceNS));

    public bool Serialize<T>(T? instance, out string? json, NamespaceRewrite bReplaceNs)
    {
        json = null;
        if (instance == null)
            return false;
        try
        {
            using var writer = new StringWriter();
            // With TypeNameHandling.Auto, handing over T makes the root name its class only when
            // that differs from T.
            Create(bReplaceNs).Serialize(writer, instance, typeof(T));
            json = writer.ToString();
            return true;
        }
        catch (JsonException e)
        {
            // Failures of another kind than JsonException go on to the caller.
            ZDebug.LogError(e, e.Message);
            return false;
        }
    }

    public bool DeserializeByPath<T>(string path, ref T? instance, bool replaceNS) => false;

    public async VeltTask<EPFlow?> DeserializeByPathAsync(string address, uint token, bool replaceNS)
    {
        if (await GameFiles.Source.LoadTextAsync(address, token) is not { } asset)
        {
            ZDebug.LogError("PlenaformImp.DeserializeByPathAsync TextAsset is null\naddress:{0} token:{1}", address, token);
            return null;
        }
        try
        {
            if (address.StartsWith(BinaryAddress, StringComparison.Ordinal))
                return MemoryPackSerializer.Deserialize<IEPFlow>(asset.Bytes) as EPFlow;
            if (asset.Text.Length == 0)
                return null;
            var flow = new EPFlow();
            Deserialize(asset.Text, ref flow, replaceNS);
            return flow;
        }
        finally
        {
            // Runs on every way out, also when reading throws.
            GameFiles.Source.ReleaseText(asset);
        }
    }

    static NamespaceRewrite ModeOf(bool replaceNS) => replaceNS ? NamespaceRewrite.Editor : NamespaceRewrite.None;

    /// <summary>
    /// Shared because a resolver caches the contract of each type; a new one for each call would
    /// repeat the reflection.
    /// </summary>
    static readonly StoredMembers members = new();

    static JsonSerializer Create(NamespaceRewrite rewrite) => Create(new FlowTypeNames(rewrite));

    /// <summary>
    /// Replace makes lists anew, where the default would append to those that a constructor has
    /// already filled.
    /// </summary>
    internal static JsonSerializer Create(ISerializationBinder classes) => JsonSerializer.Create(new()
    {
        Formatting = Formatting.Indented,
        ContractResolver = members,
        TypeNameHandling = TypeNameHandling.Auto,
        SerializationBinder = classes,
        ObjectCreationHandling = ObjectCreationHandling.Replace,
    });
}
