/*
 * Writes buttons, axes and vectors to a device only when three things hold: its kind and id are in
 * the whitelist, the device service finds it, and it is an IWritableInputDevice with
 * AllowExternalWrite on. The setters all go through Find and then return what the device's own Try
 * method says.
 */
namespace Orvex.ZInput;

/// <summary>Lets code outside of the input move devices, but only those that were released for it.</summary>
public sealed class InputWriteInjectionService(IIputDeviceService deviceService)
{
    readonly IIputDeviceService deviceService_ = deviceService ?? throw new ArgumentNullException(nameof(deviceService));
    readonly HashSet<(EInputDeviceType Type, int DeviceId)> whitelist_ = [];

    public void ClearWhitelist() => whitelist_.Clear();
    public void AddToWhitelist(EInputDeviceType type, int deviceId) => whitelist_.Add((type, deviceId));
    public void RemoveFromWhitelist(EInputDeviceType type, int deviceId) => whitelist_.Remove((type, deviceId));
    public bool IsWhitelisted(EInputDeviceType type, int deviceId) => whitelist_.Contains((type, deviceId));

    /// <returns>False when the device may not be moved.</returns>
    public bool SetButton(EInputDeviceType type, int deviceId, int elementId, bool isDown) => Find(type, deviceId)?.TrySetButton(elementId, isDown) ?? false;

    /// <inheritdoc cref="SetButton"/>
    public bool SetAxis(EInputDeviceType type, int deviceId, int elementId, float value) => Find(type, deviceId)?.TrySetAxis(elementId, value) ?? false;

    /// <inheritdoc cref="SetButton"/>
    public bool SetVector2(EInputDeviceType type, int deviceId, int elementId, Vector2 value) => Find(type, deviceId)?.TrySetVector2(elementId, value) ?? false;

    /// <summary>
    /// The whitelist is asked first, and by the id as given: after AddToWhitelist(Joystick, 3) a
    /// write to id 3 goes on, while one to id 4 finds null and so returns false.
    /// </summary>
    IWritableInputDevice? Find(EInputDeviceType type, int deviceId) =>
        IsWhitelisted(type, deviceId) && deviceService_.GetDevice(type, deviceId) is IWritableInputDevice { AllowExternalWrite: true } device ? device : null;
}
