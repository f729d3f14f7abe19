using Sonvex;

namespace Orvex.ZUi;

/// <summary>A sound that an element has of its own.</summary>
[Serializable]
public sealed class UIAudioData
{
    /// <summary>Without an event clicks sound as usual.</summary>
    public EventRef data = new();
    public UIAudioTrigger trigger;
}
