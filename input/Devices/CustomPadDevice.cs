/*
 * Stores buttons, axes and two-dimensional values by element id, each in its own dictionary. Code
 * writes through the TrySet methods, which bring values into range and refuse when
 * AllowExternalWrite is off; the getters read the last stored state. Nothing expires, so a writer
 * has to send false or zero on release.
 */
namespace Orvex.ZInput;

/// <summary>A pad without hardware, moved by code such as the controls on the screen: it keeps what was written last.</summary>
public sealed class CustomPadDevice(int deviceId, string name) : IWritableInputDevice
{
    /// <summary>
    /// Smaller movements do not count as input, so tiny remainders near zero leave the pad idle.
    /// </summary>
    const float Nothing = 0.001f;

    readonly Dictionary<int, bool> buttons_ = [];
    readonly Dictionary<int, float> axes_ = [];
    readonly Dictionary<int, Vector2> vec2_ = [];

    public int DeviceId => deviceId;
    public string DeviceName => name;
    public EInputDeviceType DeviceType => EInputDeviceType.CustomDevice;
    public bool IsConnected { get; set; } = true;
    public bool IsEnable { get; private set; } = true;
    public bool AllowExternalWrite { get; set; } = true;

    /// <summary>
    /// Changes the flag alone; stored values stay.
    /// </summary>
    public void SetEnable(bool enable) => IsEnable = enable;

    // Scripts may call it, though nothing changes by itself.
    public void Update(float deltaTime) { }

    public bool GetButton(int elementId) => buttons_.GetValueOrDefault(elementId);
    public bool GetButtonDown(int elementId) => GetButton(elementId);
    public bool GetButtonUp(int elementId) => !GetButton(elementId);

    /// <summary>
    /// A stored axis wins, even at 0; otherwise the length of the vector counts, so (0.3, 0.4)
    /// gives 0.5. An unknown id gives 0.
    /// </summary>
    public float GetAxis(int elementId) => axes_.TryGetValue(elementId, out var value) ? value : vec2_.GetValueOrDefault(elementId).Length;

    public bool HasAnyInput()
    {
        foreach (var (_, isDown) in buttons_)
            if (isDown)
                return true;
        foreach (var (_, value) in axes_)
            if (MathF.Abs(value) > Nothing)
                return true;
        foreach (var (_, value) in vec2_)
            if (value.Length > Nothing)
                return true;
        return false;
    }

    public bool IsLastActiveController() => false;

    /// <returns>False when nobody may write.</returns>
    public bool TrySetButton(int elementId, bool isDown)
    {
        if (AllowExternalWrite)
            buttons_[elementId] = isDown;
        return AllowExternalWrite;
    }

    /// <inheritdoc cref="TrySetButton"/>
    public bool TrySetAxis(int elementId, float value)
    {
        // Limits to the range of a stick: 1.5 is stored as 1.
        if (AllowExternalWrite)
            axes_[elementId] = Math.Clamp(value, -1, 1);
        return AllowExternalWrite;
    }

    /// <inheritdoc cref="TrySetButton"/>
    public bool TrySetVector2(int elementId, Vector2 value)
    {
        // Shortens only vectors longer than 1, keeping their direction: (3, 4) becomes (0.6, 0.8),
        // while (0.3, 0.4) stays.
        if (AllowExternalWrite)
            vec2_[elementId] = value.SquaredLength > 1 ? value.Normalized : value;
        return AllowExternalWrite;
    }
}
