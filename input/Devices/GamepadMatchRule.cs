using VeltEngine;

namespace Orvex.ZInput;

/// <summary>Knows the kind of a gamepad by its name; the first rule that fits holds.</summary>
public sealed class GamepadMatchRule : VeltBehaviour
{
    [SerializeField] List<GamepadMathcRuleItem> rules = [];

    public EGamepadType Match(string? deviceName, int vid, int pid) =>
        rules.Find(rule => rule.useVidPidMatch && rule.vendorId == vid && rule.productId == pid
            || !string.IsNullOrEmpty(deviceName) && rule.nameKeywords.Exists(keyword => deviceName.Contains(keyword, StringComparison.OrdinalIgnoreCase)))?.gamepadType
        ?? EGamepadType.None;
}
