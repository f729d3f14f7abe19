namespace Orvex.ZInput;

/// <summary>What the player pressed to bind it.</summary>
public record struct DetectedInputData(EInputDeviceType DeviceType, int ElementId)
{
    public static readonly DetectedInputData Empty = new(EInputDeviceType.None, -1);
}
