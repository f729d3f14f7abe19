/*
 * Carries events, previews and input masks from clips to their listeners, as plain data without
 * any logic.
 */
using Orvex.ZGame;

namespace Magic;

// What clips tell of cues.

public sealed class EventStart
{
    public string? eventName;
    public int eventType;
    /// <summary>
    /// Starts empty, not null, so an event without parameters can be walked through as it is.
    /// </summary>
    public List<EventParam> paramList = [];
}

public sealed class SonvexStart
{
    public string? eventName;
}

public sealed class SkillPreviewEvent : ClipMessage;

public sealed class InputMaskChange
{
    public InputMaskData? data;
    public double localTime, duration;
}
