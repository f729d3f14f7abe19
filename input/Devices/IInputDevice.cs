namespace Orvex.ZInput;

/// <summary>A source of input. Elements are numbered by its kind.</summary>
public interface IInputDevice
{
    /// <summary>Unique among devices of the kind.</summary>
    int DeviceId { get; }

    string DeviceName { get; }
    EInputDeviceType DeviceType { get; }
    bool IsConnected { get; }
    bool IsEnable { get; }

    void SetEnable(bool enable);

    bool GetButtonDown(int elementId);
    bool GetButtonUp(int elementId);

    /// <summary>Held, or pressed and let go within this frame.</summary>
    bool GetButton(int elementId);

    float GetAxis(int elementId);
    bool HasAnyInput();

    /// <summary>The player used it last.</summary>
    bool IsLastActiveController();
}
