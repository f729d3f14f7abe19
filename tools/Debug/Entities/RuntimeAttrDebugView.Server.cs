/*
 * Connects the view to an InspectDataServer. Messages coming in carry a uuid and change the
 * selection. Going out, LateUpdate calls SendEntities and SendAttributes, which build JSON and
 * pass it on when it differs from the text sent last. Both builders share one buffer and one
 * writer, so each Begin must be followed by its End before the next Begin.
 */
using System.Buffers;
using System.Globalization;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;
using DAraz;
using Orvex.ContainerTool;
using Orvex.ZGame;

namespace Orvex.Development;

// Bound to a server the window doesn't show: a tool sees entities and attributes in its place, and chooses one.
partial class RuntimeAttrDebugView
{
    const string Entities = "entities", Attributes = "attributes";

    readonly ArrayBufferWriter<byte> buffer = new(4096);
    Utf8JsonWriter? writer;
    string lastSendEntTreeCache = "", lastSendAttrCache = "";

    public InspectDataServer? Server { get; private set; }

    protected override bool DrawBaseGUI => !Server;

    public void SetServer(InspectDataServer server)
    {
        Server = server;
        server.SetMessageReceiver(message =>
        {
            // Text that is no whole number, or a uuid that EntityDict doesn't hold, is dropped and
            // the selection stays as it was.
            if (!long.TryParse(message, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var uuid) || ZEntityMgr.Instance.EntityDict.GetValueOrDefault(uuid) is not { } entity)
                return;
            ZDebug.LogInfo("Select target change:{0}", uuid);
            Select(entity);
        });
        server.OnClientConnectedAction = _ =>
        {
            // A new client has seen nothing yet. Forgetting the last texts makes the next
            // LateUpdate send both topics again, to all clients.
            lastSendEntTreeCache = lastSendAttrCache = "";
            ZDebug.LogInfo("new connect");
        };
    }

    /// <summary>By type: the ids in the scene's configuration by uuid.</summary>
    public string GetEntityListJsonStr()
    {
        var json = Begin();
        json.WriteStartObject();
        json.WriteString("entity_list", "");
        foreach (var (type, entities) in Groups)
        {
            json.WriteStartObject(type.ToString());
            foreach (var entity in entities)
                json.WriteString(entity.Uuid.ToString(CultureInfo.InvariantCulture), entity.EntId.ToString(CultureInfo.InvariantCulture));
            json.WriteEndObject();
        }
        json.WriteEndObject();
        return End(json);
    }

    /// <summary>The lines as the window would show them.</summary>
    public string GetEntityAttrsJsonStr()
    {
        var json = Begin();
        json.WriteStartArray();
        // Reads what LateUpdate last put into cache_. Each string keeps its closing line break,
        // which JSON escapes.
        foreach (var line in cache_.Values)
            json.WriteStringValue(line.ToString());
        json.WriteEndArray();
        return End(json);
    }

    void SendEntities() => Send(Entities, GetEntityListJsonStr(), ref lastSendEntTreeCache);
    void SendAttributes() => Send(Attributes, GetEntityAttrsJsonStr(), ref lastSendAttrCache);

    /// <summary>
    /// Callers check Server first, as it is used here without a check.
    /// </summary>
    void Send(string topic, string text, ref string last)
    {
        if (text != last)
            Server!.SendAllMessage(topic, last = text);
    }

    Utf8JsonWriter Begin()
    {
        // Buffer and writer are both reset: the first forgets the old bytes, the second its old
        // nesting, without which a new root value would be refused.
        buffer.ResetWrittenCount();
        writer ??= new(buffer, new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping });
        writer.Reset();
        return writer;
    }

    string End(Utf8JsonWriter json)
    {
        // The writer holds back bytes until it is flushed, so WrittenSpan would lack the end of
        // the text.
        json.Flush();
        return Encoding.UTF8.GetString(buffer.WrittenSpan);
    }
}
