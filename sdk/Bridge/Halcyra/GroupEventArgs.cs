/*
 * Carries the result of a chat group operation to event handlers. The constructor copies its
 * arguments and, for a failure with a message, lets ReadReason search that message as JSON. A code
 * that TryFindRetCode finds there replaces Ret; otherwise Ret stays as it was passed.
 */
using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Halvor.Plugins.Halcyra.Group;

public sealed class GroupEventArgs : System.EventArgs
{
    public GroupEventArgs(int methodNameID, int retCode, string? retMsg, int ret, string? msg, string? extraJson, int status, string? groupId,
        string? groupName, string? groupOpenId, List<GroupInfo>? groupInfo)
    {
        (MethodNameID, RetCode, RetMsg, Ret, Msg, ExtraJson, Status) = (methodNameID, retCode, retMsg, ret, msg, extraJson, status);
        (GroupId, GroupName, GroupOpenId, GroupInfo) = (groupId, groupName, groupOpenId, groupInfo);
        // Runs after the assignments above, because Ret would otherwise overwrite the code found
        // in the message.
        if (retCode != 0 && !string.IsNullOrEmpty(msg))
            ReadReason(msg);
    }

    /// <summary>The operation that this is the result of.</summary>
    public int MethodNameID { get; }

    public int RetCode { get; }
    public string? RetMsg { get; }

    /// <summary>The chat program's own code. Of a failure it may stand in the message only.</summary>
    public int Ret { get; set; }

    public string? Msg { get; }
    public string? ExtraJson { get; }
    public int Status { get; }
    public string? GroupId { get; }
    public string? GroupName { get; }
    public string? GroupOpenId { get; }
    public List<GroupInfo>? GroupInfo { get; }

    /// <summary>The first member of that name at any depth, whatever its case.</summary>
    /// <exception cref="FormatException">It is no whole number.</exception>
    public static bool TryFindRetCode(JsonNode? container, out int retCode, string targetKey)
    {
        // Stays 0 when nothing is found, and for a container that is null or a single value.
        retCode = 0;
        if (container is JsonArray items)
        {
            foreach (var item in items)
                if (TryFindRetCode(item, out retCode, targetKey))
                    return true;
        }
        else if (container is JsonObject members)
        {
            foreach (var (name, value) in members)
            {
                if (name.Equals(targetKey, StringComparison.OrdinalIgnoreCase))
                {
                    // ToString gives a JSON string without its quotes, so 12 and "12" both yield
                    // 12. A null value becomes empty text, which int.Parse rejects with a
                    // FormatException; a number beyond int's range throws an OverflowException.
                    retCode = int.Parse(value?.ToString() ?? "", CultureInfo.InvariantCulture);
                    return true;
                }
                // Goes into each member before looking at the next, so depth does not matter but
                // order does: {"a":{"retcode":5},"retCode":7} yields 5.
                if (TryFindRetCode(value, out retCode, targetKey))
                    return true;
            }
        }
        return false;
    }

    /// <summary>
    /// A null GroupInfo prints as an empty list.
    /// </summary>
    public override string ToString() =>
        $"Status: {Status}, GroupId: {GroupId}, GroupName: {GroupName}, GroupOpenId: {GroupOpenId}, GroupInfo: {string.Join("; ", GroupInfo ?? [])}";

    void ReadReason(string msg)
    {
        // Failing to read the message must not keep the event from being built, so text that is
        // not JSON, or a code that is no int, leaves Ret unchanged.
        try
        {
            if (TryFindRetCode(JsonNode.Parse(msg), out var code, "retCode"))
                Ret = code;
        }
        catch (Exception e) when (e is JsonException or FormatException or OverflowException or ArgumentException)
        {
            // Chat programs also answer in plain words.
        }
    }
}
