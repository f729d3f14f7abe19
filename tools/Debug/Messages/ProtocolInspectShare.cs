/*
 * Holds the inspector's state and its link to the message bridge. The constructor sets the styles,
 * puts its callbacks on the static bridge and starts loading the method tables without waiting.
 * Callbacks add to pending, TakePending moves that into messages, and drawing, selecting and
 * saving work on messages alone. Detach has to be called when the inspector is no longer wanted,
 * as the bridge holds on to it until then.
 */
using DAraz;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;
using VeltEngine;
using VeltEngine.UI.Immediate;

namespace Orvex.Development;

/// <summary>Keeps what scripts and code tell of messages while it is attached to the bridge, and lets the developer choose the methods.</summary>
public sealed partial class ProtocolInspectShare
{
    const int MostMessages = 10_000;

    static readonly JsonSerializerOptions readable = new() { WriteIndented = true, Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    readonly List<MessageItem> pending = [];
    readonly List<MessageItem> messages = [];
    int showCount = 50;

    public ProtocolInspectShare(float fontSize)
    {
        plain = new() { FontSize = fontSize };
        heading = plain with { Alignment = TextAnchor.MiddleCenter };
        button = new GuiSkin().Button with { FontSize = fontSize };
        (sent, slow, failed) = (plain with { TextColor = new(0, 1, 0) }, plain with { TextColor = new(1, 0.92f, 0.016f) }, plain with { TextColor = new(1, 0, 0) });
        // Assigned, not added, so a newer inspector takes the bridge over from an older one.
        MessageInspectBridge.OnSendMessage = OnSendMsg;
        MessageInspectBridge.OnReceiveMessage = OnReceiveMsg;
        LoadMethods().Forget();
    }

    public IReadOnlyList<MessageItem> Messages => messages;
    public MessageItem? Selected { get; private set; }

    /// <summary>The chosen message, if it is JSON.</summary>
    public string Detail { get; private set; } = "";

    public bool IsPaused { get; set; }

    /// <summary>How many of the latest are listed.</summary>
    public int ShowCount { get => showCount; set => showCount = value < 1 ? 1 : Math.Min(value, messages.Count - 1); }

    /// <summary>Where the messages were saved last.</summary>
    public string SavedFile { get; private set; } = "";

    public static void Detach() => MessageInspectBridge.OnSendMessage = MessageInspectBridge.OnReceiveMessage = null;

    /// <summary>Lists what came since the last picture.</summary>
    public void TakePending()
    {
        messages.AddRange(pending);
        pending.Clear();
        // Drops the oldest first: at 10,050 messages the first 50 go.
        if (messages.Count > MostMessages)
            messages.RemoveRange(0, messages.Count - MostMessages);
    }

    /// <summary>
    /// Leaves pending alone, so messages waiting there are listed at the next TakePending.
    /// </summary>
    public void Clear() => messages.Clear();

    public void Select(MessageItem message)
    {
        Selected = message;
        if (ReadObject(message.MessageContent) is { } content)
            Detail = content.ToJsonString(readable);
    }

    /// <summary>The messages hold what players said: only this user can read the file.</summary>
    public void Save()
    {
        SavedFile = Path.Combine(Application.PersistentDataPath, $"message_{DateTime.Now:yyyy_MM_dd_HH_mm_ss}.json");
        try
        {
            // The mode below applies only when a file is created, so one of the same name, from a
            // save in the same second, has to go first. Deleting a missing file is no error.
            File.Delete(SavedFile);
            var options = new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write };
            // Setting UnixCreateMode throws on Windows.
            if (!OperatingSystem.IsWindows())
                options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
            using var file = new FileStream(SavedFile, options);
            // Writes the listed messages only; IsValid and IsSlow are left out by their
            // JsonIgnore.
            JsonSerializer.Serialize(file, messages, readable);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            ZDebug.LogError(e, "{0} cannot be written", SavedFile);
        }
    }

    /// <summary>
    /// Null for text that is not JSON, empty text included, and also for valid JSON that is an
    /// array or a single value.
    /// </summary>
    static JsonObject? ReadObject(string text)
    {
        try
        {
            return JsonNode.Parse(text) as JsonObject;
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
