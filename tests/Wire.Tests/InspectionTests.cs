/*
 * Checks the JSON that MessageInspectBridge makes of messages and when it passes them to its
 * handlers. The first two tests call the renderer directly with rented messages; the last one goes
 * through the static handlers, which outlive a test and have to be cleared.
 */
using System.Text.Json;
using Zproto;

namespace Wire.Tests;

public class InspectionTests
{
    [Fact]
    public void Messages_render_without_session_secrets()
    {
        var message = Zproto.World.Types.ConnectWorld.Rent();
        message.VRequest = RequestConnectWorld.Rent();
        // Each text contains its field's name, so a token would be found by its key as well as by
        // its value.
        foreach (var field in typeof(RequestConnectWorld).GetFields().Where(f => f.FieldType == typeof(string)))
            field.SetValue(message.VRequest, "text of " + field.Name);
        var text = MessageInspectBridge.GetMessageJsonString(message);
        Assert.DoesNotContain("Token", text);
        // Without this the test would also pass if the whole request were left out.
        Assert.Equal(JsonValueKind.Object, JsonDocument.Parse(text).RootElement.GetProperty("VRequest").ValueKind);
        message.Recycle();
    }

    [Fact]
    public void Members_of_every_kind_render()
    {
        var slot = Item.Rent();
        slot.Uuid = 5;
        slot.GeneSequence[1] = 2;
        slot.ExtendAttr[3] = new() { Id = 4 };
        var json = JsonDocument.Parse(MessageInspectBridge.GetMessageJsonString(slot)).RootElement;
        // Map keys become JSON property names, so the number 1 is looked up as text.
        Assert.Equal((5, 2, 4), (json.GetProperty("Uuid").GetInt32(), json.GetProperty("GeneSequence").GetProperty("1").GetInt32(),
            json.GetProperty("ExtendAttr").GetProperty("3").GetProperty("Id").GetInt32()));
        slot.Recycle();

        var attr = Attr.Rent();
        attr.RawData = ByteString.CopyFrom([1, 2, 3]);
        // Bytes are rendered as base64: 1, 2, 3 gives AQID.
        Assert.Contains("\"AQID\"", MessageInspectBridge.GetMessageJsonString(attr));
        attr.Recycle();

        var hit = ClientHitInfo.Rent();
        hit.DamagePos = new(1, 2, 3);
        Assert.Contains("{\"X\":1,\"Y\":2,\"Z\":3}", MessageInspectBridge.GetMessageJsonString(hit));
        hit.Recycle();

        // Null gives an empty text, and an object that cannot be rendered gives an error text
        // rather than an exception.
        Assert.Equal("", MessageInspectBridge.GetMessageJsonString(null));
        Assert.Equal("""{"error":"parse to json exception"}""", MessageInspectBridge.GetMessageJsonString(typeof(int)));
    }

    [Fact]
    public void Nothing_is_rendered_until_both_handlers_are_there()
    {
        var seen = new List<string>();
        MessageInspectBridge.OnSendMessage = (_, method, content, _, _) => seen.Add($"{method} {content}");
        var message = ActionInfo.Rent();
        MessageInspectBridge.HandleSendMessage(1, 2, message, false);
        // With only the send handler set, even a sent message is not passed on; the empty receive
        // handler below is enough to change that.
        Assert.Empty(seen);
        MessageInspectBridge.OnReceiveMessage = (_, _, _, _, _) => { };
        MessageInspectBridge.HandleSendMessage(1, 2, message, false);
        Assert.StartsWith("2 {", Assert.Single(seen));
        // Left in place, the handlers would go on hearing messages of later tests.
        MessageInspectBridge.OnSendMessage = MessageInspectBridge.OnReceiveMessage = null;
        message.Recycle();
    }
}
