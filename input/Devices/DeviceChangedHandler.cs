/*
 * Shape of callbacks for a device switch, with the previous kind first.
 */
namespace Orvex.ZInput;

public delegate void DeviceChangedHandler(EInputDeviceType lastDeviceType, EInputDeviceType curDevice);
