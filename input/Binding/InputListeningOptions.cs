namespace Orvex.ZInput;

/// <summary>What counts as a new key.</summary>
public sealed class InputListeningOptions
{
    /// <summary>Seconds after which nothing was pressed; 0 to wait for ever.</summary>
    public float Timeout { get; set; } = 10;

    public bool IgnoreMouseXAxis { get; set; } = true;
    public bool IgnoreMouseYAxis { get; set; } = true;

    /// <summary>Pixels a frame that count as a movement.</summary>
    public float MouseAxisSensitivity { get; set; } = 0.1f;

    /// <summary>Seconds that a modifier has to be held to be bound itself. Keyboards do not know that: above 0 nothing of them is found.</summary>
    public float HoldDurationToMapKeyboardModifierKeyAsPrimary { get; set; }

    /// <summary>Escape ends it and cannot be bound.</summary>
    public bool AllowEscapeToCancel { get; set; } = true;

    public void ResetToDefaults()
    {
        (Timeout, MouseAxisSensitivity, HoldDurationToMapKeyboardModifierKeyAsPrimary) = (10, 0.1f, 0);
        IgnoreMouseXAxis = IgnoreMouseYAxis = AllowEscapeToCancel = true;
    }
}
