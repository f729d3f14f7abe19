/*
 * Turns the bridge's callbacks into MessageItems and judges the replies. Both callbacks go through
 * Insert, which drops what is not wanted and puts the rest in pending, from where TakePending
 * lists it. Replies also pass through Check, which sets their validity and slowness on the item
 * already queued.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using COM.Corvane.SDK;
using DAraz;

namespace Orvex.Development;

public sealed partial class ProtocolInspectShare
{
    const float SlowSeconds = 0.2f;

    /// <summary>The first of these that is a number tells whether a call went well: then it is 0.</summary>
    static readonly string[] returnFields = ["errcode", "code", "ret", "success", "retcode"];

    void OnSendMsg(ulong serviceId, uint methodId, string messageContent, byte[]? messageBytes, bool luaOrCs) =>
        Insert(MessageTypeInspect.Send, serviceId, methodId, messageContent, luaOrCs);

    void OnReceiveMsg(ulong serviceId, uint methodId, string messageContent, byte[]? messageBytes, bool luaOrCs) =>
        Insert(MessageTypeInspect.Receive, serviceId, methodId, messageContent, luaOrCs);

    void Insert(MessageTypeInspect type, ulong serviceId, uint methodId, string content, bool isLua)
    {
        // What is dropped here is not kept elsewhere: ticking a method later, or ending the pause,
        // shows only messages from then on.
        if (IsPaused || !methodNames.TryGetValue(serviceId, out var names) || !names.TryGetValue(methodId, out var name) || !IsShown(name))
            return;
        var time = DateTime.Now;
        var message = new MessageItem
        {
            MsgType = type,
            Time = time,
            Uuid = serviceId,
            MethodId = methodId,
            IsLua = isLua,
            MethodName = name,
            MessageTitle = $"{time:HH:mm:ss.ms}   [{name}]",
            MessageContent = content,
        };
        pending.Add(message);
        if (type == MessageTypeInspect.Receive)
            Check(message);
    }

    void Check(MessageItem reply)
    {
        if (ReadObject(reply.MessageContent) is not { } content)
            return;
        // The first usable field in the reply's own order decides: {"ret":0,"code":7} is valid and
        // {"code":5} is not. With no such field the default 0 makes it valid, so IsValid stays
        // null only when the content is not a JSON object.
        reply.IsValid = content.Select(ReturnValue).FirstOrDefault(value => value != null, 0) == 0;
        // Pairs by method name with the latest request already listed; with none found, the reply
        // is not slow.
        var request = messages.FindLast(message => message.MsgType == MessageTypeInspect.Send && message.MethodName == reply.MethodName);
        reply.IsSlow = request != null && (reply.Time - request.Time).TotalSeconds > SlowSeconds;
        ZDebug.LogInfo($"state:{reply.IsValid}{PublisherJson.Masked(reply.MessageContent)}");
    }

    /// <summary>True counts as 1.</summary>
    static double? ReturnValue(KeyValuePair<string, JsonNode?> member) => !returnFields.Contains(member.Key.ToLowerInvariant()) ? null : member.Value?.GetValueKind() switch
    {
        JsonValueKind.Number => member.Value.GetValue<double>(),
        JsonValueKind.True => 1,
        JsonValueKind.False => 0,
        _ => null,
    };
}
