namespace COM.Corvane.SDK;

/// <summary>The publisher tells nothing of the device so far.</summary>
public sealed class CorvaneDeviceInfoModel;
