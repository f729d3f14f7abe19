/*
 * Shape of callbacks that receive the device which was connected.
 */
namespace Orvex.ZInput;

public delegate void DeviceConnectedHandler(IInputDevice device);
