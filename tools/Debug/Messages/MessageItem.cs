using System.Text.Json.Serialization;

namespace Orvex.Development;

/// <summary>A message as it was sent or came.</summary>
public sealed class MessageItem
{
    public MessageTypeInspect MsgType { get; init; }
    public DateTime Time { get; init; }
    public ulong Uuid { get; init; }
    public uint MethodId { get; init; }

    /// <summary>Scripts told of it.</summary>
    public bool IsLua { get; init; }

    public string MethodName { get; init; } = "";
    public string MessageTitle { get; init; } = "";
    public string MessageContent { get; init; } = "";

    /// <summary>Null when the reply doesn't say whether it went well.</summary>
    [JsonIgnore] public bool? IsValid { get; set; }

    /// <summary>The reply was long in coming.</summary>
    [JsonIgnore] public bool IsSlow { get; set; }
}
