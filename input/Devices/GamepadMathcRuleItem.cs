namespace Orvex.ZInput;

/// <summary>How gamepads of one kind are recognized.</summary>
[Serializable]
public sealed class GamepadMathcRuleItem
{
    public EGamepadType gamepadType;

    /// <summary>One of them is part of the name. An empty one is part of all.</summary>
    public List<string> nameKeywords = [];

    public int vendorId, productId;
    public bool useVidPidMatch;
}
