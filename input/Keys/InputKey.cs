namespace Orvex.ZInput;

/// <summary>One key, button or axis of a kind of device.</summary>
public readonly record struct InputKey(EInputDeviceType DeviceType, int ElementId)
{
    public static readonly InputKey Empty;

    public override int GetHashCode() => ElementId | (int)DeviceType << 16;
}
