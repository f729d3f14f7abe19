namespace Orvex.ZInput;

/// <summary>The new key has something to do already.</summary>
public sealed class ConflictInfo
{
    public int SchemeId;
    public int TargetActionId { get; set; }
    public List<ConflictBindingInfo> ConflictingInfos { get; set; } = [];
    public EInputDeviceType DeviceType { get; set; }
    public int ElementId { get; set; }
}
