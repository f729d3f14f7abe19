/*
 * Shape of callbacks that receive the device which was disconnected.
 */
namespace Orvex.ZInput;

public delegate void DeviceDisconnectedHandler(IInputDevice device);
