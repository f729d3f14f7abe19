/*
 * Passes sent and received messages as JSON text to two handlers, and renders any object as such
 * text. The overloads that take a message do nothing unless both handlers are set; otherwise they
 * serialize it and go through the text overloads to the handler. Secret members are left out in
 * two ways: for objects when the JSON contract of their type is built, for script texts by editing
 * the parsed tree.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;
using Zproto;

/// <summary>Hands sent and received messages to the protocol viewer while one is attached, and renders messages as text.</summary>
public static class MessageInspectBridge
{
    /// <summary>
    /// luaOrCs is true for text that a script supplied; messageBytes is null when the caller has
    /// only the text.
    /// </summary>
    public delegate void Handler(ulong serviceId, uint methodId, string messageContent, byte[]? messageBytes, bool luaOrCs);

    // Whoever reads a log or a dump must not be able to sign in with it.
    static readonly HashSet<string> secrets = ["Token", "SessionToken", "Ticket"];

    /// <summary>
    /// Shared by all calls because the options cache the contract of each type: LeaveOutSecrets
    /// need not run again for each message.
    /// </summary>
    static readonly JsonSerializerOptions settings = new()
    {
        IncludeFields = true,
        // What a vector reckons from itself are vectors again, without end.
        IgnoreReadOnlyProperties = true,
        NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals,
        Converters = { new ByteStringConverter() },
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { LeaveOutSecrets } },
    };

    public static Handler? OnSendMessage { get; set; }

    public static Handler? OnReceiveMessage { get; set; }

    /// <summary>
    /// With only one handler set, the message overloads pass on neither direction.
    /// </summary>
    public static bool InInspectState => OnSendMessage != null && OnReceiveMessage != null;

    public static void HandleSendMessage(ulong serviceId, uint methodId, string messageContent, bool luaOrCs) =>
        HandleSendMessage(serviceId, methodId, messageContent, null, luaOrCs);

    /// <summary>
    /// OnSendMessage must be set; the message overload makes sure of that through InInspectState.
    /// Text from GetMessageJsonString has been through the secrets filter, so only script text is
    /// filtered here.
    /// </summary>
    public static void HandleSendMessage(ulong serviceId, uint methodId, string messageContent, byte[]? messageBytes, bool luaOrCs) =>
        OnSendMessage!(serviceId, methodId, luaOrCs ? WithoutSecrets(messageContent) : messageContent, messageBytes, luaOrCs);

    public static void HandleSendMessage(ulong serviceId, uint methodId, IBufferMessage pbMsg, bool luaOrCs)
    {
        if (InInspectState)
            HandleSendMessage(serviceId, methodId, GetMessageJsonString(pbMsg), luaOrCs);
    }

    public static void HandleReceiveMessage(ulong serviceId, uint methodId, string messageContent, bool luaOrCs) =>
        HandleReceiveMessage(serviceId, methodId, messageContent, null, luaOrCs);

    /// <summary>
    /// OnReceiveMessage must be set, as with sending.
    /// </summary>
    public static void HandleReceiveMessage(ulong serviceId, uint methodId, string messageContent, byte[]? messageBytes, bool luaOrCs) =>
        OnReceiveMessage!(serviceId, methodId, luaOrCs ? WithoutSecrets(messageContent) : messageContent, messageBytes, luaOrCs);

    public static void HandleReceiveMessage(ulong serviceId, uint methodId, IBufferMessage pbMsg, bool luaOrCs)
    {
        if (InInspectState)
            HandleReceiveMessage(serviceId, methodId, GetMessageJsonString(pbMsg), luaOrCs);
    }

    /// <summary>The public members as JSON, without session secrets. Never fails.</summary>
    public static string GetMessageJsonString(object? obj)
    {
        if (obj == null)
            return "";
        try
        {
            // The declared type is object, so the serializer goes by the runtime type and finds
            // the members of the actual message.
            return JsonSerializer.Serialize(obj, settings);
        }
        catch (Exception)
        {
            // Rendering runs in the midst of sending and receiving, so a getter that throws costs
            // the text and not the call.
            return """{"error":"parse to json exception"}""";
        }
    }

    /// <summary>Scripts bring texts of their own.</summary>
    static string WithoutSecrets(string text)
    {
        try
        {
            // The text is written anew only if something was removed: {"Token":"x","Id":1} becomes
            // {"Id":1}, while a text without secrets comes back as it was, spacing included.
            return JsonNode.Parse(text) is { } node && LeaveOutSecrets(node) ? node.ToJsonString() : text;
        }
        catch (JsonException)
        {
            return text;
        }
    }

    /// <summary>
    /// Walks the whole tree and tells whether it removed anything. The |= does not short-circuit,
    /// so the walk goes on after a first hit.
    /// </summary>
    static bool LeaveOutSecrets(JsonNode? node)
    {
        var found = false;
        if (node is JsonArray list)
            foreach (var element in list)
                found |= LeaveOutSecrets(element);
        if (node is JsonObject members)
        {
            // Done before the loop below, since an object must not change while it is enumerated.
            // Names must match exactly, case included.
            foreach (var secret in secrets)
                found |= members.Remove(secret);
            foreach (var (_, member) in members)
                found |= LeaveOutSecrets(member);
        }
        return found;
    }

    static void LeaveOutSecrets(JsonTypeInfo type)
    {
        // Backwards, because RemoveAt moves up what follows: with Token at 1 and Ticket at 2, a
        // forward loop would remove Token and then step over Ticket.
        for (var i = type.Properties.Count - 1; i >= 0; i--)
            if (secrets.Contains(type.Properties[i].Name))
                type.Properties.RemoveAt(i);
    }

    /// <summary>
    /// Renders bytes as one base64 string instead of the members of ByteString. The settings are
    /// only used for writing, so Read has no work to do.
    /// </summary>
    sealed class ByteStringConverter : JsonConverter<ByteString>
    {
        public override void Write(Utf8JsonWriter writer, ByteString value, JsonSerializerOptions options) => writer.WriteBase64StringValue(value.Span);

        public override ByteString Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) => throw new NotSupportedException();
    }
}
